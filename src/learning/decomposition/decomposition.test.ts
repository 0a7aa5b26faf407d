import { connectSandbox } from '../../../sandbox/testing';
import { createPressTracker } from './pressTracker';
import { readDecomposition } from './readDecomposition';
import { soundState, soundStep } from './sheetSound';

describe('presses', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test.each([
    ['one tap acts after the wait', 'down:a up:a 299 | 1', '| play:a'],
    ['a second touch that begins in time opens', 'down:a up:a 299 down:a 200 up:a 999', 'open:a'],
    ['a late one is a tap of its own', 'down:a up:a 301 down:a up:a 300', 'play:a play:a'],
    ['a tap elsewhere drops the first', 'down:a up:a 100 down:b up:b 999', 'play:b'],
    ['a long press opens once', 'down:a up:a down:a long:a up:a 999', 'open:a'],
    ['a scroll drops the tap', 'down:a up:a cancel 999', ''],
    ['nothing acts while switched off', 'off down:a up:a 999 down:a long:a', ''],
  ])('%s', (_name, script, expected) => {
    const done: string[] = [];
    let enabled = true;
    const tracker = createPressTracker(() => enabled);
    for (const step of script.split(' ')) {
      const [event = '', key = ''] = step.split(':');
      const open = () => done.push(`open:${key}`);
      if (event === 'down') tracker.pressIn(key);
      else if (event === 'up') tracker.press(key, open, () => done.push(`play:${key}`));
      else if (event === 'long') tracker.longPress(open);
      else if (event === 'cancel') tracker.cancel();
      else if (event === 'off') enabled = false;
      else if (event === '|') done.push(event);
      else jest.advanceTimersByTime(Number(event));
    }
    expect(done.join(' ')).toBe(expected);
  });
});

test.each([
  [null, null, 'idle', 'load'],
  ['loading', null, 'loading', 'wait'],
  ['playing', '2000-01-01T00:00:00Z', 'playing', 'stop'],
  ['paused', null, 'paused', 'resume'],
  ['paused', '2000-01-01T00:00:00Z', 'paused', 'renew'],
  ['idle', 'never', 'ended', 'renew'],
  ['error', null, 'error', 'load'],
] as const)(
  'a player %s with a link until %s shows %s; a press: %s',
  (state, expiresAt, shown, step) => {
    const link = { url: 'https://sound.test', expiresAt, contentType: 'audio/wav' };
    const player = state && { state, isBuffering: false, finishedSequence: 1 };
    expect([soundState(link, player), soundStep(link, player)]).toEqual([shown, step]);
  },
);

const [ID, OTHER] = ['1', '2'].map((digit) => `00000000-0000-4000-8000-00000000000${digit}`) as [
  string,
  string,
];
const material = {
  type: 'lo_word',
  language: 'lo',
  display: 'ດີ',
  phonetic: null,
  romanization: null,
  name: null,
  meanings: [],
  audio: { status: 'no_audio' },
};
const ROOT = { id: ID, revisionId: OTHER, material, children: [] };
const part = (position: number) => ({
  position,
  surfaceForm: null,
  node: { ...ROOT, material: null },
});
const SNAKE = { revisionId: undefined, revision_id: OTHER };

test.each([
  ['a part without material', { children: [part(1)] }, undefined, true],
  ['a part at position 0', { children: [part(0)] }, undefined, false],
  ['a root without material', { material: null }, undefined, false],
  ['another item', { id: OTHER }, undefined, false],
  ['snake_case knowledge', SNAKE, undefined, false],
  ['a snake_case daily sentence', SNAKE, OTHER, true],
  ['another revision of the daily sentence', {}, ID, false],
])('a tree: %s', async (_name, change, revisionId, accepted) => {
  const answer = { data: { ...ROOT, ...change } };
  connectSandbox().sandbox.switches.add({ path: '/api/v1/content/*', answer });
  const daily = revisionId ? { daily: { revisionId, date: '2026-04-14' } } : {};
  const outcome = await readDecomposition({ contentId: ID, ...daily }).catch((error) => error);
  expect(outcome).toMatchObject(accepted ? { id: ID } : { code: 'INVALID_RESPONSE_SHAPE' });
});
