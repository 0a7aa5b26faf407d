import {
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import { useTheme } from '../../design/theme/ThemeProvider';
import { StrokePageView } from '../../hanzi/strokes/StrokePageView';
import { strokeTransform } from '../../hanzi/strokes/strokeGraphics';
import { STROKE_SCRIPTS, type StrokePageState, strokeHtml } from '../../hanzi/strokes/strokeHtml';
import type { HtmlViewHandle } from '../../platform/HtmlView';

export const STROKE_CANVAS_SIZE = 156;
const STROKE_CANVAS_PADDING = 12;
/** Puts still outlines where the canvas will draw them. */
export const STROKE_CANVAS_TRANSFORM = strokeTransform(STROKE_CANVAS_SIZE, STROKE_CANVAS_PADDING);

const PAGE = { size: STROKE_CANVAS_SIZE, padding: STROKE_CANVAS_PADDING, autoPlay: true };

export interface StrokeCanvasHandle {
  /** Pauses, resumes or replays; after a failure it loads the page anew. */
  readonly toggle: () => void;
}

interface StrokeCanvasProps {
  readonly ref?: Ref<StrokeCanvasHandle>;
  readonly character: string;
  readonly onStateChange: (state: StrokePageState) => void;
}

export function StrokeCanvas({ ref, character, onStateChange }: StrokeCanvasProps) {
  const { ink, highest } = useTheme().colors.semantic.hanziCourse;
  const html = useMemo(
    () => strokeHtml(character, ink, highest, false, PAGE),
    [character, ink, highest],
  );
  const [reloads, setReloads] = useState(0);
  const page = useRef<HtmlViewHandle>(null);
  const state = useRef<StrokePageState>('loading');

  function become(next: StrokePageState): void {
    state.current = next;
    onStateChange(next);
  }

  const built = useEffectEvent(() => become('loading'));
  // biome-ignore lint/correctness/useExhaustiveDependencies: every new page begins by loading.
  useEffect(() => built(), [html]);

  useImperativeHandle(ref, () => ({
    toggle() {
      if (state.current === 'error') {
        become('loading');
        setReloads((count) => count + 1);
      } else if (state.current !== 'loading') page.current?.inject(STROKE_SCRIPTS.toggle);
    },
  }));

  return (
    <StrokePageView
      key={`${character}:${reloads}`}
      ref={page}
      character={character}
      html={html}
      size={STROKE_CANVAS_SIZE}
      onState={become}
      testID="hanzi-stroke-canvas"
    />
  );
}
