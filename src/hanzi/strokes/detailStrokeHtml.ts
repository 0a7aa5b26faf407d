/*
 * Builds the dictionary's stroke page and defines the messages that pass between it and its host.
 * Commands go in as an injected script or as a window message, and the page answers with its state
 * and stroke number. A play makes a new writer and animates the strokes one after another, posting
 * before each; while paused it checks every 50 ms whether to go on. A step draws a still picture
 * instead, without the engine. Both begin by wiping the stage, which raises the generation and so
 * ends a play that is still running.
 */
import { paceOf, strokeDocument } from './strokeDocument';
import { type StrokeGraphics, strokeTransform } from './strokeGraphics';

/**
 * The engine and the still steps both draw with this size and padding, so a stroke keeps its place
 * between them. The scale is (260 − 2 × 26) / 1024 = 0.203125.
 */
export const STAGE_SIZE = 260;
const PADDING = 26;

/**
 * The index of a step counts from 0, while events count from 1. Index 2 draws the first three
 * strokes with the third in the action colour, and the page answers with stroke 3. An index
 * without a stroke is ignored.
 */
export type StrokeCommand =
  | { readonly type: 'play' | 'pause' | 'resume' }
  | { readonly type: 'step'; readonly index: number }
  | { readonly type: 'speed'; readonly slow: boolean };

/**
 * There is no word for loading, because a page that can post has already run its script.
 */
const STATES = ['ready', 'playing', 'paused', 'error'] as const;

export interface StrokeEvent {
  readonly state: (typeof STATES)[number];
  /** The number of the current stroke, from 1; 0 before any. */
  readonly stroke: number;
}

/**
 * Expects an object: where the page posts JSON text, the caller must parse it first, since a
 * string gives null here.
 */
export function parseStrokeEvent(value: unknown): StrokeEvent | null {
  if (typeof value !== 'object' || value === null) return null;
  const { state, stroke } = value as Record<string, unknown>;
  // Turns away fractions, NaN and numbers written as text, such as "1".
  const counts = typeof stroke === 'number' && Number.isInteger(stroke);
  const sound = counts && stroke >= 0 && stroke <= 100 && STATES.some((one) => one === state);
  // The same object comes back, with whatever other fields it carried.
  return sound ? (value as StrokeEvent) : null;
}

/**
 * Until the page has defined its command function the optional call does nothing, so a command
 * sent too early is lost, not queued. A step becomes
 * window.dictionaryCommand?.({"type":"step","index":2});true; with true as the script's value.
 */
export const commandScript = (command: StrokeCommand): string =>
  `window.dictionaryCommand?.(${JSON.stringify(command)});true;`;

// Whatever draws anew raises `generation`; a play that finds it changed ends without a word.
const LOGIC = `
let writer = null;
let state = 'ready';
let stroke = 0;
let slow = false;
let generation = 0;
const pace = () => (slow ? ${JSON.stringify(paceOf(true))} : ${JSON.stringify(paceOf(false))});
const wait = (ms) => new Promise((resolve) => setTimeout(resolve, ms));
function post(next) {
  state = next;
  const event = { state, stroke };
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(JSON.stringify(event));
  else window.parent.postMessage(event, '*');
}
function wipe() {
  generation += 1;
  if (writer) writer.pauseAnimation();
  writer = null;
  host.textContent = '';
}
function rest(next) {
  wipe();
  stroke = 0;
  try {
    writer = HanziWriter.create(host, options.data.character || '', Object.assign({
      width: ${STAGE_SIZE},
      height: ${STAGE_SIZE},
      padding: ${PADDING},
      showCharacter: true,
      showOutline: false,
      strokeColor: options.ink,
      charDataLoader: () => options.data,
      onLoadCharDataError: () => post('error'),
    }, pace()));
    post(next);
  } catch (failure) {
    post('error');
  }
}
async function play() {
  rest('playing');
  if (!writer) return;
  const token = generation;
  const goesOn = async () => {
    while (state === 'paused' && token === generation) await wait(50);
    return token === generation;
  };
  try {
    await writer.hideCharacter({ duration: 0 });
    for (let index = 0; index < options.data.strokes.length; index++) {
      if (!(await goesOn())) return;
      stroke = index + 1;
      post(state);
      await writer.animateStroke(index);
      if (token !== generation) return;
      await wait(pace().delayBetweenStrokes);
    }
    if (await goesOn()) post('ready');
  } catch (failure) {
    if (token === generation) post('error');
  }
}
function draw(parent, name, attributes) {
  const element = document.createElementNS('http://www.w3.org/2000/svg', name);
  for (const key in attributes) element.setAttribute(key, attributes[key]);
  return parent.appendChild(element);
}
function step(last) {
  wipe();
  const svg = draw(host, 'svg', { width: ${STAGE_SIZE}, height: ${STAGE_SIZE} });
  const group = draw(svg, 'g', { transform: '${strokeTransform(STAGE_SIZE, PADDING)}' });
  options.data.strokes.slice(0, last + 1).forEach((d, index) => {
    draw(group, 'path', { d, fill: index === last ? options.action : options.ink });
  });
  stroke = last + 1;
  post('ready');
}
window.dictionaryCommand = (command) => {
  const { type, index } = command || {};
  if (type === 'play') play();
  else if (type === 'pause' && state === 'playing') {
    writer.pauseAnimation();
    post('paused');
  } else if (type === 'resume' && state === 'paused') {
    writer.resumeAnimation();
    post('playing');
  } else if (type === 'step' && Number.isInteger(index) && options.data.strokes[index] !== undefined) {
    step(index);
  } else if (type === 'speed' && typeof command.slow === 'boolean') {
    slow = command.slow;
    rest('ready');
  }
};
window.addEventListener('message', (event) => {
  if (event.source === window.parent) window.dictionaryCommand(event.data);
});
document.addEventListener('visibilitychange', () => {
  if (document.hidden) window.dictionaryCommand({ type: 'pause' });
});
rest('ready');`;

/** The dictionary's page: it counts strokes as it plays, and shows them one by one. */
export const detailStrokeHtml = (data: StrokeGraphics, ink: string, action: string): string =>
  strokeDocument(STAGE_SIZE, { data, ink, action }, LOGIC);
