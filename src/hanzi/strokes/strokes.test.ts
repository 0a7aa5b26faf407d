/*
 * Checks the stroke data, the page text, the event parser and the stage that turns events into
 * commands. The stage runs without a page: its commands land in an array and the tests play the
 * page's part.
 */
import { characters, hasStrokeData } from './characters';
import { parseStrokeEvent, type StrokeCommand } from './detailStrokeHtml';
import { strokeData } from './strokeData';
import { strokeHtml } from './strokeHtml';
import { createStrokeStage, stagePlayback } from './strokeStage';

test('each of the 80 characters has as many names as its record has strokes', () => {
  expect(characters).toHaveLength(80);
  for (const { character, strokes } of characters) {
    expect(strokeData[character]?.strokes).toHaveLength(strokes.length);
    expect(strokeData[character]?.medians).toHaveLength(strokes.length);
  }
});

test.each(['爱', '', 'constructor'])('%j has no data and no page', (text) => {
  expect(hasStrokeData(text)).toBe(false);
  expect(() => strokeHtml(text, '#000', '#ccc', false)).toThrow('Missing stroke data');
});

// The one match allowed is the page's own closing tag. The colour's "<" is escaped, and so are
// closing tags inside the engine.
test('no value can close the script', () => {
  expect(strokeHtml('人', '</script><b>', '#ccc', false).match(/<\/script|<b>/gi)).toHaveLength(1);
});

test.each([
  null,
  'ready',
  { stroke: 0 },
  { state: 'loading', stroke: 0 },
  ...[101, -1, 1.5, '1', undefined].map((stroke) => ({ state: 'ready', stroke })),
])('%j is no event', (value) => expect(parseStrokeEvent(value)).toBeNull());

describe('the stage', () => {
  const READY = { state: 'ready', stroke: 0 } as const;
  const SLOW = { type: 'speed', slow: true };
  function setUp() {
    const sent: StrokeCommand[] = [];
    const stage = createStrokeStage((command) => sent.push(command));
    return { stage, sent, playback: () => stagePlayback(stage.getSnapshot()) };
  }

  // The step marks the stage as shown, but the first event clears that, so playback is "ready" and
  // not "ended". The second event sends nothing more, as the page has been heard.
  test('tells a page that was still loading, and a retried one, to be slow', () => {
    const { stage, sent, playback } = setUp();
    stage.setSlow(true);
    stage.step(1);
    // Drops the two commands sent while loading, so that what follows shows the speed being sent
    // again.
    sent.length = 0;
    stage.take(READY);
    stage.take(READY);
    expect([sent, playback()]).toEqual([[SLOW], 'ready']);

    stage.play();
    stage.take({ state: 'error', stroke: 0 });
    // On a failed page that the user had started, play is the retry: it sends no command and waits
    // for a new first event.
    stage.play();
    expect(playback()).toBe('loading');
    stage.take(READY);
    expect(sent).toEqual([SLOW, { type: 'play' }, SLOW]);
  });

  test('keeps the retry when the speed of a failed page is changed', () => {
    const { stage, playback } = setUp();
    stage.take(READY);
    stage.play();
    stage.take({ state: 'error', stroke: 0 });
    stage.setSlow(true);
    expect(playback()).toBe('error');
  });
});
