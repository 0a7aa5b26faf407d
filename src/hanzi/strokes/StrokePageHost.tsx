import { useEffect, useImperativeHandle, useRef } from 'react';
import { onAppStateChange } from '../../platform/appState';
import { HtmlView, type HtmlViewHandle, type HtmlViewProps } from '../../platform/HtmlView';

interface StrokePageHostProps extends Omit<HtmlViewProps, 'style'> {
  readonly size: number;
  /** Injected when the app leaves the foreground. */
  readonly pauseScript: string;
}

/** Shows a stroke page. Another `html` or `key` is another page, and the old one is not heard. */
export function StrokePageHost({ ref, size, pauseScript, ...page }: StrokePageHostProps) {
  const view = useRef<HtmlViewHandle>(null);
  useImperativeHandle(ref, () => ({ inject: (script) => view.current?.inject(script) }), []);
  useEffect(
    () =>
      onAppStateChange((phase) => {
        if (phase !== 'active') view.current?.inject(pauseScript);
      }),
    [pauseScript],
  );
  return (
    <HtmlView
      {...page}
      ref={view}
      style={{ width: size, height: size, alignSelf: 'center', pointerEvents: 'none' }}
    />
  );
}
