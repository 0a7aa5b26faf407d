/*
 * Tests the appeal API against a sandbox whose clock stands still until a test advances it. The
 * helpers build requests with a fresh operation id and name their decision or appeal by a sample
 * name. A table checks the refusals, then two longer tests follow an appeal and a set of measures
 * through time. Each test connects its own sandbox before it makes a request.
 */
import { randomUUID } from 'node:crypto';
import { appealApi } from '../src/notices/appeals/appealApi';
import { connectSandbox, TEST_TIME } from './testing';
import { DAY } from './world/trust/cases';
import { sampleAppealId, sampleDecisionId } from './world/trust/samples';

/**
 * Starts with ff d8 ff, the signature by which a JPEG is told; the rest is no real picture.
 */
const JPEG = Buffer.from('ffd8ff00', 'hex').toString('base64');

const submit = (name: string, reason = '请复核', asset_ids: string[] = []) =>
  appealApi.submit({
    operation_id: randomUUID(),
    decision_id: sampleDecisionId(name),
    reason,
    asset_ids,
  });

/**
 * Asks for an upload slot and fills it only when content is given, so that a slot can also be left
 * empty.
 */
async function slotFor(name: string, content?: string): Promise<string> {
  const { asset_id } = await appealApi.requestUpload({
    operation_id: randomUUID(),
    decision_id: sampleDecisionId(name),
    appeal_id: null,
  });
  if (content) await appealApi.upload(asset_id, content);
  return asset_id;
}

const supplement = (name: string, expected_version: number, text: string | null) =>
  appealApi.supplement(sampleAppealId(name), {
    operation_id: randomUUID(),
    expected_version,
    text,
    asset_ids: [],
  });

// The last entry is a function, because its requests may run only once the test has connected the
// sandbox. `AAAA` is valid base64 for three zero bytes, so it is refused as a picture and not as
// an encoding.
test.each<[string, string, () => Promise<unknown>]>([
  ['a blank reason', 'VALIDATION_ERROR', () => submit('fresh', ' ')],
  ['a long reason', 'VALIDATION_ERROR', () => submit('fresh', '字'.repeat(1001))],
  [
    'an empty slot',
    'VALIDATION_ERROR',
    async () => submit('fresh', '请', [await slotFor('fresh')]),
  ],
  [
    'a slot of another decision',
    'VALIDATION_ERROR',
    async () => submit('fresh', '请', [await slotFor('recent', JPEG)]),
  ],
  ['what is no picture', 'VALIDATION_ERROR', () => slotFor('fresh', 'AAAA')],
  ['an empty supplement', 'VALIDATION_ERROR', () => supplement('open', 4, null)],
  ['an old version', 'STALE_VERSION_CONFLICT', () => supplement('open', 3, '还有')],
  ['a late supplement', 'CONFLICT', () => supplement('late', 2, '还有')],
  ['a second appeal', 'CONFLICT', () => submit('open')],
  ['a late appeal', 'CONFLICT', () => submit('old-0')],
  ['an id with a slash', 'NOT_FOUND', () => appealApi.detail('../decisions')],
])('%s is refused as %s', async (_, code, act) => {
  connectSandbox({ at: TEST_TIME });
  await expect(act()).rejects.toMatchObject({ code });
});

test('an appeal moves on by the clock, and a correction keeps the first conclusion', async () => {
  const { sandbox } = connectSandbox({ at: TEST_TIME });
  const { appeal_id } = await submit('fresh');
  // Steps add up, since each moves the clock on from where it stands: 59 seconds and then 1 more
  // make the minute after which the review begins. A step of 0 only reads the appeal again.
  const after = (ms: number) => {
    sandbox.clock.advance(ms);
    return appealApi.detail(appeal_id);
  };
  expect(await after(59_000)).toMatchObject({ status: 'submitted', version: 1 });
  expect(await after(1000)).toMatchObject({ status: 'under_review', version: 2 });
  expect(await after(8 * DAY)).toMatchObject({ status: 'resolved', resolution: 'denied' });
  // The correction shows in `current_outcome` as the second in sequence, while `resolution` still
  // tells what was decided first.
  sandbox.world.trust.correct(appeal_id, 'granted');
  expect(await after(0)).toMatchObject({
    resolution: 'denied',
    current_outcome: { resolution: 'granted', sequence: '2' },
    actions: [{ local_effect: 'ended', content_restoration: 'not_restored' }, {}],
  });
});

test('measures bar the account until they end or are lifted, and never sign it out', async () => {
  const { sandbox, account } = connectSandbox({ at: TEST_TIME });
  const { trust, social } = sandbox.world;
  // The answers are compared by position, so this test also depends on the order of the keys in
  // `capabilities`.
  const allowed = () => Object.values(trust.capabilities(account.id));
  expect(allowed()).toEqual([true, true, true]);
  const measures = ['account_suspend', 'chat_send_restrict'];
  const { id } = trust.decide(account.id, { measures, seconds: 600 });
  expect(social.eligibility(account.id).reasons).toEqual(['account_unavailable']);
  const body = { operation_id: randomUUID(), decision_id: id, reason: '请复核', asset_ids: [] };
  // Granting in part lifts some of the measures: one capability stays barred.
  trust.conclude((await appealApi.submit(body)).appeal_id, 'partially_granted');
  expect(allowed()).toEqual([true, false, true]);
  // These are the 600 seconds of the decision, in milliseconds; what was still barred ends with
  // them.
  sandbox.clock.advance(600_000);
  expect(allowed()).toEqual([true, true, true]);
});
