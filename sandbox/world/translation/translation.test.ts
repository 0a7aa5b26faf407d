/*
 * Checks translation jobs, their history and speech, and the advertising events against a sandbox,
 * through the app's own API modules and through raw calls. Each test connects its own sandbox at
 * `TEST_TIME`, so removals and closed languages do not carry over by way of shared variables.
 * Where time matters, the test advances the sandbox clock itself.
 */
import { randomUUID } from 'node:crypto';
import { learningApi } from '../../../src/learning/data/learningApi';
import { membershipApi } from '../../../src/translation/jobs/membershipApi';
import { connectSandbox, TEST_TIME } from '../../testing';
import { PHRASES } from './phraseBook';

const JOBS = '/api/v1/learning/translation-jobs';
const ADS = '/api/v1/advertising';

const setUp = () => connectSandbox({ at: TEST_TIME });
const submit = (text: string) =>
  membershipApi.submitTranslation(text, 'lo', 'rules-1', randomUUID());

test('the translator knows its phrase book both ways, and says when it guesses', () => {
  const { translator } = setUp().sandbox.world;
  for (const { zh, lo } of PHRASES) {
    expect([translator.translate(zh, 'lo').text, translator.translate(lo, 'zh').text]).toEqual([
      lo,
      zh,
    ]);
  }
  // Each sentence is looked up without its punctuation, so the missing full stop after the second
  // does no harm. The space between the two comes from the Lao joining rule.
  expect(translator.translate('你好。太贵了', 'lo')).toEqual({
    text: 'ສະບາຍດີ! ແພງໂພດ!',
    simulated: false,
  });
  // The point splits this into a part ending in "3." and a part "5". No space may appear between
  // them, because the second begins with a digit.
  expect(translator.translate('我想吃 pizza 3.5', 'lo')).toEqual({
    text: 'ຂ້ອຍຢາກກິນ pizza 3.5',
    simulated: true,
  });
});

test.each([
  [{}, ['queued waiting_text', 'running waiting_text', 'succeeded queued', 'succeeded ready']],
  [
    { text: 'failed' },
    ['queued waiting_text', 'running waiting_text', 'failed skipped', 'failed skipped'],
  ],
] as const)('speech stops waiting at the moment the text ends: %o', async (fate, steps) => {
  const { sandbox, call } = setUp();
  sandbox.world.translationJobs.next = fate;
  const { jobId } = await submit('你好');
  const seen: string[] = [];
  // The steps add up to 399, 1399, 1400 and 3400 ms after submission. The single millisecond
  // crosses the end of the text: at 1400 the speech must already be queued, or skipped if the text
  // failed.
  for (const ms of [399, 1000, 1, 2000]) {
    sandbox.clock.advance(ms);
    const job = await membershipApi.translationJob(jobId);
    seen.push(`${job.textStatus} ${job.sourceAudioStatus}`);
  }
  expect(seen).toEqual(steps);
  expect((await membershipApi.activeTranslationJobs()).items).toEqual([]);
  // Another person's job is reported as not found, which does not reveal that it exists.
  expect((await call(`${JOBS}/${jobId}`, undefined, { as: 'xiaoyu' })).code).toBe('NOT_FOUND');
  // A retry is refused in both cases, since the speech is either ready or skipped by now.
  expect((await call(`${JOBS}/${jobId}/audio-retry`, {})).code).toBe('CONFLICT');
});

test.each([
  [{ rulesVersion: 'rules-0' }, 409, 'RULES_CHANGED'],
  [{ text: '好'.repeat(501) }, 422, 'INPUT_TOO_LONG'],
  [{ text: ' ' }, 422, 'VALIDATION_ERROR'],
  [{ targetLanguage: 'zh' }, 503, 'TRANSLATION_UNAVAILABLE'],
])('refusal %#', async (change, status, code) => {
  const { sandbox, call } = setUp();
  // Only the last case asks for Chinese; the others keep Lao, so this closure cannot be what
  // refuses them.
  sandbox.world.translationJobs.closed.add('zh');
  const body = { text: '你好', targetLanguage: 'lo', rulesVersion: 'rules-1', ...change };
  expect(await call(JOBS, body)).toMatchObject({ status, code });
});

test('removals spare the cursor, the other surfaces and the bookmarks', async () => {
  setUp();
  const first = await membershipApi.translationHistory(null, 'conversation');
  const second = await membershipApi.translationHistory(first.nextCursor, 'conversation');
  // Takes the twentieth item of the first page. The second call must fail, and the old cursor must
  // still lead to an identical second page.
  const remove = () =>
    membershipApi.removeTranslationHistory(first.items[19]?.id ?? '', 'conversation');
  await remove();
  await expect(remove()).rejects.toMatchObject({ code: 'NOT_FOUND' });
  expect(await membershipApi.translationHistory(first.nextCursor, 'conversation')).toEqual(second);

  await membershipApi.clearTranslationHistory('conversation');
  expect((await membershipApi.translationHistory()).items).toHaveLength(8);
  // The samples set six favorites for an account, three of them in the conversation. All six must
  // outlive the clearing of that surface.
  expect((await learningApi.translationBookmarks()).items).toHaveLength(6);
  const found = await learningApi.translationBookmarks(undefined, undefined, '糯米');
  expect(found.items).toMatchObject([{ translation: '糯米饭要用手吃。', bookmarkSide: 'source' }]);
});

test('an address runs out after ten minutes, and playback gives a good one', async () => {
  const { sandbox, download } = setUp();
  const [item] = (await membershipApi.translationHistory()).items;
  sandbox.clock.advance(600_000);
  // Asked for after the clock has moved, so the new address counts from the later time while the
  // one in `item` has reached its ten minutes.
  const fresh = await membershipApi.playTranslationSpeech(item?.sourceSpeechId ?? '');
  expect((await download(item?.sourceAudioUrl ?? '')).status).toBe(403);
  expect((await download(fresh.audioUrl ?? '')).status).toBe(200);
});

test.each([
  [{}, null],
  [{ kind: 'glance' }, 'invalid_event'],
  [{ impression_token: 'made up' }, 'invalid_token'],
  [{ kind: 'click' }, 'invalid_token'],
  [{ visit_id: randomUUID() }, 'invalid_context'],
  [{ occurred_at: '2020-01-01T00:00:00.000Z' }, 'event_too_old'],
  [{ occurred_at: '2030-01-01T00:00:00.000Z' }, 'event_in_future'],
  [{ occurred_at: new Date(TEST_TIME - 60_000).toISOString() }, 'outside_window'],
])('an advertising event sent twice, case %#', async (change, reason) => {
  const { sandbox, call } = setUp();
  const visit_id = randomUUID();
  const { data } = await call(`${ADS}/current?locale=lo&platform=android&visit_id=${visit_id}`);
  // `change` comes last and overrides a single field, so each refusal can be traced to that field
  // alone.
  const event = {
    id: randomUUID(),
    visit_id,
    sequence: 1,
    kind: 'impression',
    occurred_at: data.server_time,
    impression_token: data.ad.impression_token,
    ...change,
  };
  // The same event goes twice in one batch. A valid one must be stored once, and its repetition
  // must not be listed as rejected.
  const answer = await call(`${ADS}/events`, { events: [event, event] });
  expect(answer.data.rejected[0]?.reason ?? null).toBe(reason);
  expect(sandbox.world.advertising.events).toHaveLength(reason ? 0 : 1);
});
