import { connectSandbox, TEST_TIME } from '../../../sandbox/testing';
import { IDLE_PLAYBACK_SNAPSHOT, type PlaybackSnapshot } from '../../core/audio/playbackRules';
import { setLogLevel } from '../../core/logging/logger';
import { createPinyinTable, DETAIL_MAX_AGE_MS } from './pinyinTable';
import { pinyinTableApi } from './pinyinTableApi';
import { dataCredit, spellingNotes, tableLayout } from './tableView';

const FINALS = '/api/v1/content/pinyin-table/finals';
const DETAILS = `${FINALS}/*`;

function fakePlayer() {
  let view = { ...IDLE_PLAYBACK_SNAPSHOT, finishedSequence: 0, pauseOnBackground: false };
  const become = (change: Partial<PlaybackSnapshot>) => {
    view = { ...view, ...change };
  };
  return {
    become,
    getSnapshot: () => view,
    load: jest.fn(async (_url: unknown, _start?: number) => become({ state: 'playing' })),
    play: () => become({ state: 'playing' }),
    pause: () => become({ state: 'paused', currentTimeSeconds: 0.2 }),
    release: () => become(IDLE_PLAYBACK_SNAPSHOT),
  };
}

async function opened(prepare?: (connection: ReturnType<typeof connectSandbox>) => void) {
  const connection = connectSandbox({ at: TEST_TIME });
  const { sandbox } = connection;
  prepare?.(connection);
  const player = fakePlayer();
  const table = createPinyinTable({ api: pinyinTableApi, player, now: sandbox.now });
  table.start();
  await table.refresh();
  const syllable = () => {
    const { detail, base } = table.getSnapshot();
    const found = detail?.syllables.find((one) => one.base === base);
    if (!found || !detail) throw new Error(`There is no ${base}.`);
    return { ...found, final: detail.final };
  };
  return {
    sandbox,
    player,
    table,
    syllable,
    material: sandbox.world.content.materials,
    reads: () => sandbox.switches.calls.filter(({ path }) => path.startsWith(`${FINALS}/`)).length,
    choose: (value: string) =>
      table.chooseFinal(
        table.getSnapshot().finals.find((one) => one.value === value)?.contentId ?? '',
      ),
    playTone: (tone: number) => table.play(syllable().tones[tone - 1] ?? 'final'),
  };
}

beforeAll(() => setLogLevel('error'));

test.each([
  ['a', 'a'],
  ['ü', 'yu'],
  ['ong', 'dong'],
  ['ê', 'ê'],
])('the final %s opens on the syllable %s, also after a refresh', async (value, base) => {
  const { table, choose } = await opened();
  await choose(value);
  await table.refresh();
  expect(table.getSnapshot()).toMatchObject({ detail: { final: { value } }, base, loading: false });
});

test.each([
  ['a list without items', FINALS, {}],
  ['a detail without syllables', DETAILS, { final: { value: 'a', label: 'a' } }],
  [
    'a syllable without tones',
    DETAILS,
    { final: { value: 'a', label: 'a' }, syllables: [{ base: 'a' }] },
  ],
])('%s is a failed read', async (_, path, data) => {
  const { table } = await opened(({ sandbox }) => sandbox.switches.add({ path, answer: { data } }));
  expect(table.getSnapshot()).toMatchObject({ error: true, loading: false, detail: null });
});

test('a press pauses, and the next goes on without a request', async () => {
  const { player, playTone, reads, table } = await opened();
  await playTone(3);
  await playTone(3);
  expect(player.getSnapshot().state).toBe('paused');
  await playTone(3);
  expect(player.getSnapshot().state).toBe('playing');
  expect(table.getSnapshot()).toMatchObject({ playing: 'a:3', tone: 3, fetchingAudio: false });
  expect([reads(), player.load.mock.calls.length]).toEqual([1, 1]);
});

test.each([
  ['where it paused', 0, 0.2],
  ['from its start when the final was revised', 1, 0],
])('a sound whose detail has grown old is read again and plays %s', async (_, revisions, start) => {
  const { sandbox, player, table, material } = await opened();
  await table.play('final');
  await table.play('final');
  sandbox.clock.advance(DETAIL_MAX_AGE_MS);
  material.get('zh_pinyin_element', 'a').revision += revisions;
  await table.play('final');
  const [first, second] = player.load.mock.calls;
  expect(second?.[0]).not.toBe(first?.[0]);
  expect(second?.[1]).toBe(start);
});

test('a link about to run out is renewed, and is never played', async () => {
  const { player, playTone, reads, table } = await opened(({ sandbox }) => {
    sandbox.media.forcedSeconds = 4;
  });
  await playTone(1);
  expect(reads()).toBe(2);
  expect(table.getSnapshot()).toMatchObject({ audioIssue: 'missing', playing: null });
  expect(player.load).not.toHaveBeenCalled();
});

test('after a failure of the player or of the renewal, the next press reads again', async () => {
  const { sandbox, player, playTone, reads, table } = await opened();
  player.become({ state: 'error' });
  sandbox.switches.add({ path: DETAILS, times: 1, drop: 'before' });
  await playTone(1);
  expect(table.getSnapshot()).toMatchObject({ audioIssue: 'network', fetchingAudio: false });
  await playTone(1);
  expect([reads(), table.getSnapshot().audioIssue]).toEqual([3, null]);
  expect(player.load).toHaveBeenCalledTimes(1);
});

test('a revised reading is missing at first, and plays at the next press', async () => {
  const { sandbox, player, playTone, table, material } = await opened();
  sandbox.clock.advance(DETAIL_MAX_AGE_MS);
  material.get('zh_syllable', 'á').revision += 1;
  await playTone(2);
  expect(table.getSnapshot().audioIssue).toBe('missing');
  await playTone(2);
  expect(player.load).toHaveBeenCalledTimes(1);
});

test.each(['chooseSyllable', 'stop'] as const)('%s drops a sound being fetched', async (action) => {
  const { sandbox, player, playTone, table } = await opened();
  sandbox.clock.advance(DETAIL_MAX_AGE_MS);
  const pressed = playTone(1);
  table[action]('ba');
  await pressed;
  expect(player.load).not.toHaveBeenCalled();
  expect(table.getSnapshot()).toMatchObject({ playing: null, audioIssue: null });
});

test.each([
  ['yu', 2],
  ['ju', 1],
  ['lü', 0],
])('%s has %i notes on its spelling, and credits its examples once', async (base, notes) => {
  const { table, choose, syllable } = await opened();
  await choose('ü');
  table.chooseSyllable(base);
  expect(spellingNotes(syllable(), syllable().final)).toHaveLength(notes);
  expect(dataCredit(syllable())).toBe('Make Me a Hanzi · 2.0.1 · Arphic Public License');
});

test.each([
  [360, 1, true, 51.6, '23.2%'],
  [349, 1, true, 49.4, '48%'],
  [900, 1.25, false, 144.7, '48%'],
])('%i wide at scale %d', (width, scale, isLao, cellWidth, toneCardWidth) => {
  const layout = tableLayout(width, scale, isLao);
  expect(layout).toMatchObject({ cellWidth: expect.closeTo(cellWidth, 1), toneCardWidth });
});
