// A frame without an origin of its own stands in for the web view; messages carry both directions.
import { useImperativeHandle, useLayoutEffect, useMemo, useRef } from 'react';
import { View } from 'react-native';
import type { HtmlViewHandle, HtmlViewProps } from './htmlViewTypes';

export type { HtmlViewHandle, HtmlViewProps };

// The page's policy forbids `eval`, so what is injected runs as an inline script.
const BRIDGE = `<script>
window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(String(text), '*') };
addEventListener('message', ({ source, data }) => {
  if (source !== parent || typeof data !== 'string') return;
  const script = Object.assign(document.createElement('script'), { textContent: data });
  document.documentElement.appendChild(script).remove();
});
</script>`;

const withBridge = (html: string) =>
  html.replace(/^(\s*<!doctype[^>]*>)?/i, (doctype) => doctype + BRIDGE);

function Page({
  ref,
  html,
  onMessage,
  onFailure,
  style,
  testID,
  accessibilityLabel,
}: HtmlViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const loads = useRef(0);
  const page = useMemo(() => withBridge(html), [html]);

  useImperativeHandle(
    ref,
    () => ({ inject: (script) => frame.current?.contentWindow?.postMessage(script, '*') }),
    [],
  );

  useLayoutEffect(() => {
    const hear = ({ source, data }: MessageEvent) => {
      const own = source === frame.current?.contentWindow && loads.current <= 1;
      if (own && typeof data === 'string') onMessage(data);
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, [onMessage]);

  return (
    <View style={style}>
      <iframe
        ref={frame}
        title={accessibilityLabel}
        data-testid={testID}
        sandbox="allow-scripts"
        srcDoc={page}
        scrolling="no"
        style={FILL}
        // A frame can't be kept from leaving its page; what it loads then is not ours.
        onLoad={() => {
          loads.current += 1;
          if (loads.current === 2) onFailure();
        }}
      />
    </View>
  );
}

export const HtmlView = (props: HtmlViewProps) => <Page key={props.html} {...props} />;

const FILL = { position: 'absolute', width: '100%', height: '100%', border: 0 } as const;
