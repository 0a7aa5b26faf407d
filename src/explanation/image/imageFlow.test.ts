import { createHash } from 'node:crypto';
import { samplePhoto } from '../../../sandbox/world/explanation/samplePhotos';
import { createInMemoryPreferencesStorage, preferencesStorage } from '../../core/storage';
import { runAccountCleanup } from '../../startup/auth/accountCleanup';
import { translationGround, until } from '../../translation/jobs/testing';
import { createHistoryRemoval } from './historyRemoval';
import { imageFlows, openImageFlow } from './imageFlow';
import { readImageTranslationJob } from './imagePreferences';
import { imageKeys, type PrivateImageState } from './imageRecords';
import { imageTranslationApi as api } from './imageTranslationApi';
import { watchPrivatePhoto } from './privatePhoto';
import { createResultActions } from './resultActions';

beforeEach(() => {
  const kept = createInMemoryPreferencesStorage();
  jest.spyOn(preferencesStorage, 'getJson').mockImplementation(kept.getJson);
  jest.spyOn(preferencesStorage, 'setJson').mockImplementation(kept.setJson);
});

afterEach(runAccountCleanup);

const LEARNING = '/api/v1/learning';
const keys = imageKeys('owner');
const bytes = samplePhoto('menu').png();
const photo = (uri: string) => ({
  uri,
  width: 960,
  height: 540,
  base64: async () => Buffer.from(bytes).toString('base64'),
  image_sha256: createHash('sha256').update(bytes).digest('hex'),
  byte_length: bytes.length,
  content_type: 'image/png',
});

async function begin() {
  const { sandbox, ports } = await translationGround();
  const { queries } = ports;
  queries.setQueryData(keys.rules, await api.rules());
  const discarded: string[] = [];
  async function open(jobId: string | null = null) {
    const photos = {
      pick: async () => photo('picked'),
      read: async (uri: string) => photo(uri),
      reopen: async ({ uri }: { uri: string }) => (discarded.includes(uri) ? null : photo(uri)),
      discard: (uri: string) => void discarded.push(uri),
    };
    const scope = { ...ports.scope, key: 'owner' };
    const flow = openImageFlow(
      { scope, queries, photos },
      { jobId, resultId: null, sourceLanguage: 'lo' },
    );
    flow.activate();
    await until(() => flow.getSnapshot().hydrated);
    return flow;
  }
  const flow = await open();
  await flow.select('library');
  return { sandbox, ports, images: sandbox.world.imageTranslations, flow, open, discarded };
}

test('the bytes go once they are uploaded, and every file once it is not needed', async () => {
  const { flow, discarded } = await begin();
  await flow.edited('masked');
  await flow.submit();
  expect(flow.getSnapshot()).toMatchObject({ image: null, intent: null, error: null });
  expect(discarded).toEqual(['picked']);
  await expect(flow.edited('late')).rejects.toThrow('Image editing is unavailable');
  flow.dispose();
  expect(discarded).toEqual(['picked', 'masked']);
});

describe('a photo whose screen was left while it is sent', () => {
  async function leaveWhileSending() {
    const ground = await begin();
    const { sandbox, flow, images } = ground;
    sandbox.switches.add({ path: `${LEARNING}/image-translation-jobs/*`, times: 1, delayMs: 50 });
    const sent = flow.submit();
    await until(() => flow.getSnapshot().jobId);
    flow.dispose();
    return { ...ground, sent, hasArrived: () => images.all.at(-1)?.upload !== undefined };
  }

  test('arrives, and its file goes', async () => {
    const { sent, hasArrived, discarded } = await leaveWhileSending();
    expect(discarded).toEqual([]);
    await sent;
    expect([hasArrived(), discarded, imageFlows.size]).toEqual([true, ['picked'], 0]);
  });

  test('is there again for who returns to it', async () => {
    const { flow, open, sent } = await leaveWhileSending();
    const { jobId } = flow.getSnapshot();
    for (const id of [null, jobId]) {
      expect((await open(id)).getSnapshot()).toMatchObject({ jobId, working: true });
    }
    await sent;
  });

  test('is given up with the account', async () => {
    const { sent, hasArrived, discarded } = await leaveWhileSending();
    runAccountCleanup();
    await sent;
    expect([hasArrived(), discarded]).toEqual([false, ['picked']]);
  });
});

test('a photo that the end of the app cut off is sent from its file', async () => {
  const { sandbox, flow, open, images, ports } = await begin();
  sandbox.switches.add({
    path: `${LEARNING}/image-translation-jobs/*`,
    times: 1,
    drop: 'before',
  });
  await flow.submit();
  imageFlows.clear();
  ports.queries.removeQueries({ queryKey: keys.job(flow.getSnapshot().jobId) });
  const jobs = images.all.length;
  const later = await open();
  expect(later).not.toBe(flow);
  await later.submit();
  expect(images.all).toHaveLength(jobs);
  expect(images.all.at(-1)?.upload).toBeDefined();
});

test.each([
  ['disabled', false],
  ['not_configured', false],
  ['provider_unavailable', true],
])('refused as %s, the submission is kept: %s', async (reason, kept) => {
  const { flow, images } = await begin();
  images.off = reason;
  await flow.submit();
  expect(flow.getSnapshot().error).toBeTruthy();
  expect(flow.getSnapshot().intent !== null).toBe(kept);
});

test('a saved job that is gone is forgotten; one that the route names is not', async () => {
  const { flow, open, ports } = await begin();
  await flow.submit();
  const { jobId } = flow.getSnapshot();
  const named = await open(jobId);
  named.takeGone();
  expect(named.getSnapshot().jobId).toBe(jobId);
  const resumed = await open();
  expect(resumed.getSnapshot().jobId).toBe(jobId);
  resumed.takeGone();
  expect(resumed.getSnapshot().jobId).toBeNull();
  expect(await readImageTranslationJob(ports.subject)).toBeNull();
});

test('speech is there as soon as its job tells of it', async () => {
  const { sandbox, flow, images, ports } = await begin();
  await flow.submit();
  sandbox.clock.advance(3000);
  const record = await api.result(images.all.at(-1)?.upload?.id ?? '');
  expect(record.target_audio?.status).toBe('queued');
  ports.queries.setQueryData(keys.result(record.id), record);
  sandbox.clock.advance(1200);
  flow.takeSpeech(await api.job(record.job_id), record);
  expect(ports.queries.getQueryData(keys.result(record.id))).toMatchObject({
    source_audio: { status: 'ready' },
    target_audio: { status: 'ready', speech_id: expect.any(String) },
  });
});

test('a speech retry and a bookmark both outlast a lost answer', async () => {
  const { sandbox, flow, images, ports } = await begin();
  images.next = { target: 'retryable' };
  await flow.submit();
  sandbox.clock.advance(5000);
  const record = await api.result(images.all.at(-1)?.upload?.id ?? '');
  ports.queries.setQueryData(keys.result(record.id), record);
  const actions = createResultActions(record.id, { ...ports, flow, owner: 'owner' });
  const loseNextAnswer = () =>
    sandbox.switches.add({ path: `${LEARNING}/*`, times: 1, drop: 'after' });

  loseNextAnswer();
  await expect(actions.pressAudio('target')).rejects.toMatchObject({ kind: 'network' });
  await actions.pressAudio('target');
  loseNextAnswer();
  await actions.toggleBookmark('source', record.regions[0]?.id ?? '');
  expect(ports.queries.getQueryData(keys.result(record.id))).toMatchObject({
    target_audio: { status: 'queued' },
    regions: [{ source_bookmark_id: expect.any(String), target_bookmark_id: null }, {}, {}, {}],
  });
});

test('a removal whose answer was lost succeeds when it is confirmed again', async () => {
  const { sandbox, ports } = await begin();
  const removal = createHistoryRemoval('owner', ports.queries);
  removal.ask((await api.history()).items[0] ?? null);
  sandbox.switches.add({ path: `${LEARNING}/*`, times: 1, drop: 'after' });
  await removal.confirm();
  expect(removal.getSnapshot().error).toBeTruthy();
  await removal.confirm();
  expect(removal.getSnapshot()).toEqual({ target: null, busy: false, error: null });
});

test.each([
  [3, 'available', undefined, ['loading', 'expired']],
  [4, 'available', undefined, ['loading', 'unavailable']],
  [0, 'available', '2001-01-01T00:00:00Z', ['expired']],
  [0, 'unavailable', undefined, ['unavailable']],
] as const)(
  'stored photo %i, listed as %s until %s: %j',
  async (place, status, expiresAt, told) => {
    await begin();
    const id = (await api.history()).items[place]?.id ?? '';
    const shown: PrivateImageState[] = [];
    const { signal } = new AbortController();
    await watchPrivatePhoto(
      { id, status, expiresAt },
      signal,
      (state) => shown.push(state),
      () => {},
    );
    expect(shown.map((state) => state.status)).toEqual(told);
  },
);
