/*
 * Drives the lesson playback with documents from the sandbox, a store in place of the audio player
 * and fake timers. A test presses through the playback's own methods and lets the store report
 * what a player would, such as an error or a finished line. The expectations then read the
 * playback's snapshot and the player's state together.
 */
import { connectSandbox } from '../../../sandbox/testing';
import { documentOf } from '../../../sandbox/world/content/courses/courseWire';
import type { PlaybackView } from '../../core/audio/playbackController';
import { IDLE_PLAYBACK_SNAPSHOT } from '../../core/audio/playbackRules';
import { markRetainedRead, retainedReadError } from '../../core/network/readErrors';
import { createStore } from '../../core/state/store';
import { betterDocument } from '../scenes/lessonQuery';
import { DialoguePlayback, RENEWAL_MS } from './DialoguePlayback';
import { lessonShape, lineItems } from './dialogueSources';

/**
 * Opens one sandbox lesson as its screen would: it subscribes to the player, then shows the
 * document. Without the first step a finished line would move nothing; without the second there
 * would be no lines to press.
 */
function opened(title: string) {
  const { sandbox } = connectSandbox();
  const course = sandbox.world.content.courses.named('lao-scenes');
  const lesson = course.lessons.find((one) => one.title === title);
  if (!lesson) throw new Error(`No lesson ${title}.`);
  // Built anew at each call, so a test that raises the lesson's revision gets the revised document
  // from the next read.
  const served = () => documentOf(sandbox.media, { course, lesson });
  const audio = createStore<PlaybackView>({
    ...IDLE_PLAYBACK_SNAPSHOT,
    finishedSequence: 0,
    pauseOnBackground: false,
  });
  const stateOf = () => audio.getSnapshot().state;
  // Milliseconds by which this phone's clock runs ahead, which lets addresses expire without any
  // timer firing.
  const phone = { ahead: 0 };
  const read = jest.fn(async () => served());
  jest.useFakeTimers();
  const playback = new DialoguePlayback({
    player: {
      ...audio,
      // Stays at 'loading' until a test moves it on, so a download can be interrupted at will.
      load: async () => audio.update({ state: 'loading' }),
      play: () => audio.update({ state: 'playing' }),
      // A pause during a download ends in 'idle', not 'paused', so the queue has to load its line
      // again.
      pause: () => audio.update({ state: stateOf() === 'loading' ? 'idle' : 'paused' }),
      release: () => audio.update({ state: 'idle' }),
    },
    read,
    isCurrent: () => true,
    now: () => Date.now() + phone.ahead,
  });
  playback.activate();
  playback.show(served());
  // Raising the count is what tells the queue that a line has ended; the state 'idle' alone would
  // not.
  const finish = () =>
    audio.update({ state: 'idle', finishedSequence: audio.getSnapshot().finishedSequence + 1 });
  const now = () => ({ ...playback.getSnapshot(), player: stateOf() });
  const [first = ''] = lessonShape(served(), 'dialogue', 0).sources.map(({ id }) => id);
  return { lesson, served, audio, phone, read, playback, finish, now, first };
}

afterEach(() => jest.useRealTimers());

test('a run waits at what it cannot play, and never skips by itself', async () => {
  const { playback, audio, phone, finish, now } = opened('雨天的电话');
  await playback.playAll();
  audio.update({ state: 'error' });
  expect(now().queue).toEqual({ index: 0, waiting: 'error' });
  await playback.playAll();
  phone.ahead = 3_600_000;
  finish();
  expect(now().queue).toEqual({ index: 1, waiting: 'expired' });
  playback.skipQueue();
  // Reading again cannot help a line without audio, so the queue waits at index 2 as before.
  await playback.playAll();
  expect(now()).toMatchObject({ queue: { index: 2, waiting: 'unavailable' }, player: 'idle' });
});

test('a run that was paused during a download goes on at its line', async () => {
  const { playback, finish, now } = opened('买芒果');
  await playback.playAll();
  finish();
  // This press meets a download and pauses it; the next one finds the player idle and prepares
  // index 1 again.
  await playback.playAll();
  expect(now().player).toBe('idle');
  await playback.playAll();
  expect(now()).toMatchObject({ queue: { index: 1 }, player: 'loading' });
});

test('a press is answered at once, and pressing again while it waits changes nothing', async () => {
  const { playback, read, now, audio, first } = opened('买芒果');
  const waiting = { start: 'preparing', activeId: first };
  for (const [press, expected] of [
    [playback.playAll, { ...waiting, queue: { index: 0 } }],
    [() => playback.play(first), { ...waiting, queue: null }],
  ] as const) {
    // The first round loads the line; the second finds it paused and resumes it, which also costs
    // one read.
    for (const pausedBefore of [false, true]) {
      read.mockClear();
      const presses = [press(), press()];
      expect(now()).toMatchObject(expected);
      await Promise.all(presses);
      expect(read).toHaveBeenCalledTimes(1);
      expect(now()).toMatchObject({ start: null, player: pausedBefore ? 'playing' : 'loading' });
      audio.update({ state: 'paused' });
    }
    playback.resetPlayback();
  }
});

test('nothing starts after a reset, nor from a revised lesson', async () => {
  const { playback, lesson, now, first } = opened('买芒果');
  // The press is left waiting for its read, so that the reset falls in between and voids it.
  const overtaken = playback.play(first);
  playback.resetPlayback();
  await overtaken;
  expect(now().player).toBe('idle');
  lesson.revision += 1;
  await playback.play(first);
  expect(now()).toMatchObject({ player: 'idle', start: null, activeId: undefined });
});

test('one renewal is under way at most, and none after leaving', async () => {
  const { playback, read } = opened('买芒果');
  await playback.playAll();
  await jest.advanceTimersByTimeAsync(2 * RENEWAL_MS);
  // This read never settles. One read for the start and two renewals make three; the fourth hangs,
  // and the later ticks are skipped.
  read.mockReturnValue(new Promise(() => {}));
  await jest.advanceTimersByTimeAsync(5 * RENEWAL_MS);
  expect(read).toHaveBeenCalledTimes(4);
  playback.dispose();
  expect(jest.getTimerCount()).toBe(0);
});

test('a stored copy leaves the addresses of the same revision in place', () => {
  const held = opened('买芒果').served();
  const failure = new Error('lost');
  // Both copies have lost their sections: with the held revision the sections are kept and only
  // the mark of the failed read is taken over, while another revision replaces the document.
  const [same, other] = [held.revisionId, 'other'].map((revisionId) => {
    const stored = { ...held, revisionId, sections: [] };
    markRetainedRead(stored, failure);
    return betterDocument(held, stored);
  });
  expect(same).toEqual(held);
  expect(retainedReadError(same)).toBe(failure);
  expect(other?.revisionId).toBe('other');
});

test.each([
  ['三个人喝茶', false, '小林A 阿诺B> ແມ່C neighbour'],
  ['救急的几句话', false, '句式 句式 句式'],
  ['从一数到五', true, '词汇 词汇 词汇 词汇 词汇'],
  ['出发之前', false, ''],
])('the speakers of %s', (title, expressionView, speakers) => {
  const shape = lessonShape(opened(title).served(), 'dialogue', 0);
  // Writes a speaker as label, marker and '>' for the right side, so 阿诺B> is 阿诺 with marker B on
  // the right.
  const shown = lineItems(shape, 'zh').map(
    ({ roleLabel, roleMarker = '', right }) => `${roleLabel}${roleMarker}${right ? '>' : ''}`,
  );
  expect([shape.expressionView, shown.join(' ')]).toEqual([expressionView, speakers]);
});
