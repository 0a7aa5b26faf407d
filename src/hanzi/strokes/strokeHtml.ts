import { strokeData } from './strokeData';
import { paceOf, strokeDocument } from './strokeDocument';

interface StrokeLayout {
  readonly size: number;
  readonly padding: number;
  readonly autoPlay: boolean;
}

export const DEFAULT_STROKE_LAYOUT: StrokeLayout = { size: 240, padding: 24, autoPlay: false };

/** "loading" is the host's own word, until the page's first message. */
export type StrokePageState = 'loading' | 'ready' | 'playing' | 'paused' | 'error';

const POSTED = ['ready', 'playing', 'paused', 'error'] as const;

/** The state that a message of the page tells; null for any other text. */
export const strokePageState = (message: string): StrokePageState | null =>
  POSTED.find((state) => state === message) ?? null;

/** What hosts inject. Those with an optional call are safe while the page is still loading. */
export const STROKE_SCRIPTS = {
  play: (index: number | null) => `window.hanziPlay(${index});true;`,
  pause: 'window.hanziPause();true;',
  resume: 'window.hanziResume();true;',
  toggle: 'window.hanziToggle?.();true;',
  leave: 'window.hanziPause?.();true;',
} as const;

// Only the latest play tells of its end: the engine also settles an animation that it has cancelled.
const logic = (slow: boolean) => `
let state = 'loading';
let plays = 0;
function post(next) {
  state = next;
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(next);
}
try {
  const writer = HanziWriter.create(host, options.character, Object.assign({
    width: options.size,
    height: options.size,
    padding: options.padding,
    showCharacter: !options.autoPlay,
    showOutline: true,
    strokeColor: options.color,
    outlineColor: options.outline,
    charDataLoader: () => options.data,
    onLoadCharDataSuccess: () => { if (state === 'loading') post('ready'); },
    onLoadCharDataError: () => post('error'),
  }, ${JSON.stringify(paceOf(slow))}));
  window.hanziPlay = async (index) => {
    const play = ++plays;
    post('playing');
    try {
      if (index === null) await writer.animateCharacter();
      else {
        await writer.hideCharacter({ duration: 0 });
        await writer.animateStroke(index);
      }
      if (play === plays) post('ready');
    } catch (failure) {
      if (play === plays) post('error');
    }
  };
  window.hanziPause = () => {
    if (state !== 'playing') return;
    writer.pauseAnimation();
    post('paused');
  };
  window.hanziResume = () => {
    if (state !== 'paused') return;
    writer.resumeAnimation();
    post('playing');
  };
  window.hanziToggle = () => {
    if (state === 'playing') window.hanziPause();
    else if (state === 'paused') window.hanziResume();
    else if (state === 'ready') window.hanziPlay(null);
  };
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) window.hanziPause();
  });
  if (options.autoPlay) window.hanziPlay(null);
} catch (failure) {
  post('error');
}`;

/** The page that animates a character of `strokeData`. It holds the whole engine: build it once. */
export function strokeHtml(
  character: string,
  color: string,
  outline: string,
  slow: boolean,
  { size, padding, autoPlay }: StrokeLayout = DEFAULT_STROKE_LAYOUT,
): string {
  const data = strokeData[character];
  if (!data) throw new Error('Missing stroke data');
  const options = { character, color, outline, slow, size, padding, autoPlay, data };
  return strokeDocument(size, options, logic(slow));
}
