import type { Ref } from 'react';
import { useText } from '../../core/i18n/useText';
import type { HtmlViewHandle } from '../../platform/HtmlView';
import { StrokePageHost } from './StrokePageHost';
import { strokeCopy } from './strokeCopy';
import { STROKE_SCRIPTS, type StrokePageState, strokePageState } from './strokeHtml';

interface StrokePageViewProps {
  readonly ref?: Ref<HtmlViewHandle> | undefined;
  readonly character: string;
  /** From `strokeHtml`. */
  readonly html: string;
  readonly size: number;
  /** The page's four words, and "error" when it cannot be shown. Never "loading". */
  readonly onState: (state: StrokePageState) => void;
  readonly testID: string;
}

/** The host of a page made by `strokeHtml`. */
export function StrokePageView({ character, onState, ...page }: StrokePageViewProps) {
  const { pick } = useText();
  return (
    <StrokePageHost
      {...page}
      accessibilityLabel={`${character} ${pick(strokeCopy.demonstration)}`}
      pauseScript={STROKE_SCRIPTS.leave}
      onMessage={(message) => {
        const state = strokePageState(message);
        if (state) onState(state);
      }}
      onFailure={() => onState('error')}
    />
  );
}
