import { connectSandbox } from '../../../sandbox/testing';
import { NetworkError, NotFoundError } from '../../core/errors/appError';
import { markRetainedRead } from '../../core/network/readErrors';
import { later } from '../../learning/data/testing';
import { lookupHanzi } from '../data/hanziApi';
import type { HanziEntry } from '../data/hanziRecords';
import { createCharacterDetail } from './characterDetail';
import { entryView, sharedText } from './entryView';

beforeEach(() => void connectSandbox());

test.each([
  ['好', null, { labels: ['hǎo', 'hào'], label: null, tone: null }],
  ['中', 'zhòng', { reading: null, tone: 4 }],
  ['吗', 'ma', { tone: 5 }],
  ['爱', null, { label: 'ài', meanings: ['ຮັກ', 'ມັກ'], graphics: { character: '爱' } }],
  ['〇', null, { graphics: undefined }],
  ['院', null, { reading: { audio: { status: 'no_audio' } } }],
  ['𠳐', null, { label: 'bāng', meanings: [] }],
])('%s with the reading %s', async (character, chosen, expected) => {
  expect(entryView(await lookupHanzi(character), chosen)).toMatchObject(expected);
});

test('what is shared leaves out blank meanings', async () => {
  const meanings = [' ', 'ສູນ'].map((definition, senseOrder) => ({ definition, senseOrder }));
  expect(sharedText({ ...(await lookupHanzi('〇')), meanings })).toBe(
    '〇\nlíng\nສູນ\nzero, in years and numbers\nMake Me a Hanzi',
  );
});

test('a failure to share is told until sharing works', async () => {
  const share = jest.fn().mockRejectedValueOnce(new Error('No share sheet'));
  const player = { load() {}, pause() {}, release() {}, getSnapshot: () => ({ state: 'idle' }) };
  const detail = createCharacterDetail('大', {
    lookup: lookupHanzi,
    player,
    copy: async () => true,
    share,
  });
  await detail.load();
  for (const actionError of ['share', null]) {
    await detail.share();
    expect(detail.getSnapshot()).toMatchObject({ actionError });
  }
});

test('a stored copy is read again, and stays on show meanwhile', async () => {
  const entry = await lookupHanzi('大');
  const stored = { ...entry, readings: [] };
  markRetainedRead(stored, new NetworkError());
  const fresh = later<HanziEntry>();
  const detail = createCharacterDetail('大', {
    lookup: jest.fn().mockResolvedValueOnce(stored).mockReturnValue(fresh.promise),
    player: { load() {}, pause() {}, release() {}, getSnapshot: () => ({ state: 'idle' }) },
    copy: async () => true,
    share: async () => {},
  });
  await detail.load();
  expect(detail.getSnapshot().readError).toBeInstanceOf(NetworkError);
  detail.show('practice');
  const read = detail.read();
  expect(detail.getSnapshot()).toMatchObject({ entry: stored, panel: 'practice' });
  fresh.resolve(entry);
  await read;
  expect(detail.getSnapshot()).toMatchObject({ entry, readError: null, panel: 'practice' });
});

describe('a press of the sound', () => {
  async function setUp() {
    const entry = await lookupHanzi('大');
    const fresh = later<HanziEntry>();
    const load = jest.fn();
    const detail = createCharacterDetail('大', {
      lookup: jest.fn().mockResolvedValueOnce(entry).mockReturnValue(fresh.promise),
      player: { load, pause() {}, release() {}, getSnapshot: () => ({ state: 'idle' }) },
      copy: async () => false,
      share: async () => {},
    });
    await detail.load();
    return { entry, fresh, load, detail, played: detail.play(entry.readings[0]!) };
  }

  test('answered by the stored copy has failed, and can be repeated', async () => {
    const { entry, fresh, detail, played } = await setUp();
    const stored = { ...entry, readings: [] };
    markRetainedRead(stored, new NetworkError());
    fresh.resolve(stored);
    await played;
    expect(detail.getSnapshot()).toMatchObject({ entry, audioFailed: true, fetchingAudio: false });
  });

  test('learns that the character is gone', async () => {
    const { fresh, detail, played } = await setUp();
    fresh.reject(new NotFoundError());
    await played;
    expect(detail.getSnapshot()).toMatchObject({ entry: null, failure: 'missing' });
  });

  test.each(['leaving', 'practising'])('stays silent after %s', async (what) => {
    const { entry, fresh, load, detail, played } = await setUp();
    if (what === 'leaving') detail.leave();
    else detail.show('practice');
    fresh.resolve(entry);
    await played;
    expect(load).not.toHaveBeenCalled();
  });
});
