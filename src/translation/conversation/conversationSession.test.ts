/*
 * Drives a conversation session against a sandboxed server and checks the pairs that come out of
 * it. There is no React here: the helper pairs() plays the part of the hook, reading the history
 * and the tracked jobs, handing both to takeReads and building the pairs from the same answers.
 * The session keeps its state in a store per account, so several tests dispose of one session and
 * look at what the state still holds. The account cleanup after each test keeps the tests apart.
 */
import { QueryObserver } from '@tanstack/react-query';
import { runAccountCleanup } from '../../startup/auth/accountCleanup';
import { membershipApi } from '../jobs/membershipApi';
import { JOBS_PATH, translationGround } from '../jobs/testing';
import { translationKeys } from '../jobs/translationKeys';
import type { ConversationEntry } from './conversationEntry';
import { buildPairs, lookUpJobs } from './conversationPairs';
import { createConversationSession } from './conversationSession';
import { readJob } from './readJob';

afterEach(runAccountCleanup);

async function setUp() {
  const ground = await translationGround();
  const session = createConversationSession(ground.ports);
  /** Gives the server its time, reads as the screen would, and builds the pairs. */
  async function pairs(): Promise<ConversationEntry[]> {
    // The clock is moved before the reads, so that they find the jobs as they stand five seconds
    // later.
    ground.sandbox.clock.advance(5000);
    const { items: history } = await membershipApi.translationHistory(null, 'conversation');
    // A submission without a job id has nothing to read and is dropped here; buildPairs still
    // draws it from its own fields.
    const tracked = session.getSnapshot().submissions.flatMap(({ jobId }) => jobId ?? []);
    const jobs = lookUpJobs(await Promise.all(tracked.map(readJob)));
    session.takeReads(jobs, history);
    // The snapshot is taken again after takeReads, which may just have marked submissions as
    // listed.
    return buildPairs({ ...session.getSnapshot(), history, jobs });
  }
  async function send(text: string): Promise<void> {
    session.type(text);
    await session.send();
  }
  const newest = async () => (await pairs()).at(-1) as ConversationEntry;
  return { ...ground, session, pairs, newest, send };
}

// The middle text is one space and 499 characters: 500 as typed, so it is accepted, and 499 are
// sent. The last one is 501 as typed and is refused, though trimmed it would be 500.
test.each([
  [' \n', []],
  [` ${'好'.repeat(499)}`, ['好'.repeat(499)]],
  [` ${'好'.repeat(500)}`, []],
])('a text is counted as typed and sent trimmed', async (text, sent) => {
  const { jobs, send } = await setUp();
  await send(text);
  expect(jobs.all.map((job) => job.text)).toEqual(sent);
});

type Ground = Awaited<ReturnType<typeof setUp>>;

// The number is how many different idempotency keys the submits of one text carry. It is 1 where
// the outcome was unknown and the same submission is repeated, and 2 where the failure is certain
// and the retry starts with a new key.
test.each<[string, (ground: Ground) => void, number]>([
  ['a lost answer', ({ loseNextSubmit }) => loseNextSubmit(), 1],
  [
    'a submit that never arrived',
    ({ sandbox }) => sandbox.switches.add({ path: JOBS_PATH, times: 1, drop: 'before' }),
    1,
  ],
  ['old rules', ({ jobs }) => jobs.raiseRulesVersion(), 2],
  ['a failed job', ({ jobs }) => Object.assign(jobs.next, { text: 'failed' }), 2],
  [
    'a job that the server forgot',
    ({ jobs, sandbox }) => {
      // The job is held so that it is unfinished when its read is answered with 404, which readJob
      // turns into a failed job.
      jobs.next = { text: 'held' };
      const answer = { status: 404, code: 'NOT_FOUND' };
      sandbox.switches.add({ path: `${JOBS_PATH}/*`, times: 1, answer });
    },
    2,
  ],
])('the retry after %s', async (_, spoil, keys) => {
  const ground = await setUp();
  spoil(ground);
  await ground.send('谢谢');
  const failed = await ground.newest();
  expect(failed.status).toBe('failed');
  // The retry takes its rules version from the query cache, so the raised version has to be read
  // into it first.
  await ground.readRules();
  await ground.session.retry(failed);

  // One pair for the text, whichever way it failed: a retry takes the place of the earlier
  // submission and does not add to it.
  const pairs = (await ground.pairs()).filter(({ source }) => source === '谢谢');
  expect(pairs).toMatchObject([{ status: 'translated', translation: 'ຂອບໃຈ.' }]);
  expect(new Set(ground.submits().map((call) => call.idempotencyKey)).size).toBe(keys);
});

test('a text that was left unsent is there on return, and can be sent again', async () => {
  const { sandbox, session, send, pairs, ports, readRules } = await setUp();
  await send('你好');
  // This read finds the first text in the history and marks it as listed, which is why it is not
  // among the texts left behind below.
  await pairs();
  sandbox.switches.add({ path: JOBS_PATH, times: 1, delayMs: 50, drop: 'before' });
  const sent = send('谢谢');
  session.dispose();
  const later = createConversationSession(ports);
  // With no history and no jobs, the status can come only from the submission itself.
  const texts = () =>
    buildPairs({ ...later.getSnapshot(), history: [], jobs: new Map() }).map(
      ({ source, status }) => `${source} ${status}`,
    );
  expect(texts()).toEqual(['谢谢 pending']);
  // The submit belongs to the session already disposed of, yet its failure reaches the later one
  // through the shared store.
  await sent;
  expect(texts()).toEqual(['谢谢 failed']);
  await readRules();
  const [submission] = later.getSnapshot().submissions;
  // A retry looks at nothing but the key, so the rest of the entry can be left out.
  await later.retry({ retryKey: submission?.key } as ConversationEntry);
  expect(texts()).toEqual(['谢谢 pending']);
  expect(later.getSnapshot().submissions).toMatchObject([{ jobId: expect.any(String) }]);
});

test('what is not in the history yet is there on return: a failed job, a half-typed text', async () => {
  const { jobs, session, send, newest } = await setUp();
  jobs.next = { text: 'failed' };
  await send('谢谢');
  session.type('再');
  session.dispose();
  expect(await newest()).toMatchObject({ source: '谢谢', status: 'failed' });
  expect(session.getSnapshot().draft).toBe('再');
});

// Of 22 texts the loaded page holds the newest 20, so "0" and "1" have dropped off it. They must
// not reappear at the end as if they had just been sent.
test('pairs stay in order when more is sent than a page of history holds', async () => {
  const { send, pairs } = await setUp();
  const texts = Array.from({ length: 22 }, (_, index) => String(index));
  for (const text of texts) {
    await send(text);
    await pairs();
  }
  expect((await pairs()).map(({ source }) => source)).toEqual(texts.slice(2));
});

// Both sides come to the same outcome on the server, but a skipped side is told apart only for the
// source; for the target it reads as unavailable.
test.each([
  ['retryable', 'failed', 'failed'],
  ['failed', 'unavailable', 'unavailable'],
  ['skipped', 'skipped', 'unavailable'],
] as const)('speech that comes to %s', async (outcome, sourceAudioStatus, audioStatus) => {
  const { jobs, send, newest } = await setUp();
  jobs.next = { source: outcome, target: outcome };
  await send('你好');
  expect(await newest()).toMatchObject({ sourceAudioStatus, audioStatus });
});

test('a star has the saved phrases on show read anew; other lists keep their offline copy', async () => {
  const { ports, session, send, newest } = await setUp();
  const { queries } = ports;
  const saved = (section: string) => ['learning', ports.scope.key, 'collections', section];
  const closed = [saved('learning'), translationKeys.history(ports.subject, 'face_to_face')];
  for (const queryKey of closed) queries.setQueryData(queryKey, 'read before');
  const read = jest.fn(async () => 'phrases');
  const onShow = { queryKey: saved('translation'), queryFn: read };
  // An observer makes this query active, which sets off its first read; the two closed ones have
  // none.
  const leave = new QueryObserver(queries, onShow).subscribe(() => {});
  await send('你好');
  await session.favorite(await newest(), 'target');
  // Once when the observer subscribed and once for the star.
  expect(read).toHaveBeenCalledTimes(2);
  // What is invalidated loses its copy.
  expect(closed.filter((key) => queries.getQueryState(key)?.isInvalidated)).toEqual([]);
  leave();
});

test('deleting: a pair already gone counts, failures stay selected, and its sound stops', async () => {
  const { sandbox, session, sound, pairs } = await setUp();
  const history = (await membershipApi.translationHistory(null, 'conversation')).items;
  const chosen = (await pairs()).slice(0, 7);
  const [first, gone, ...rest] = chosen as [
    ConversationEntry,
    ConversationEntry,
    ...ConversationEntry[],
  ];
  // Seven are chosen: two of them are made to fail, and the one removed beforehand counts as
  // deleted, which gives 5 and 2 in the message.
  const stuck = rest.slice(-2).map(({ id }) => id);
  await membershipApi.removeTranslationHistory(gone.id, 'conversation');
  for (const id of stuck) {
    sandbox.switches.add({
      path: `/api/v1/learning/translations/${id}/remove`,
      answer: { status: 500 },
    });
  }
  // The sound is started before anything is selected, because play does nothing during a
  // selection.
  await session.play(first, 'source');
  for (const entry of chosen) session.toggleSelection(entry);

  expect(await session.deleteSelected()).toBe(false);
  const state = session.getSnapshot();
  expect(state.selectedIds).toEqual(stuck);
  expect(state.message?.((zh) => zh)).toBe('已删除 5 条，2 条删除失败，请重试');
  expect(sound.player.getSnapshot().owner).toBeNull();
  // The history is the list read before the deletion. Its 20 items come to 15 pairs only because
  // the removed ids hide the other five.
  expect(buildPairs({ ...state, history, jobs: new Map() })).toHaveLength(15);
});
