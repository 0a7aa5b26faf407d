/*
 * Tests what the sandbox's routes stand on: the clock, prepared answers, repeated keys, paging,
 * signed addresses, synthetic speech and the check of uploads. Some tests use a class or function
 * directly, others go through a connected sandbox and the app's HTTP client. Time is moved by
 * hand, so limits of minutes are tried to the millisecond.
 */
import { httpClient } from '../src/core/http/httpClient';
import { Failure } from './answers';
import { Clock } from './clock';
import { IdempotentAnswers, Replays } from './idempotency';
import { speechOf } from './media/speech';
import { checkedPicture } from './media/uploads';
import { socialPage } from './paging';
import { connectSandbox, TEST_TIME } from './testing';

const MINUTE = 60_000;

test('a leap of the clock applies what fell due in order, also what that brings about', () => {
  const clock = new Clock(() => 0);
  const seen: string[] = [];
  clock.at(5000, () => seen.push('answered'));
  clock.at(9000, () => seen.push('too late'));
  // The second pair of parentheses calls off the appointment at once.
  clock.at(1000, () => seen.push('called off'))();
  // Makes a new appointment for 3000 while the clock is settling. It still acts within the same
  // leap to 6000, and before the one at 5000, because `settle` looks up the earliest entry anew
  // each time.
  clock.at(2000, (at) => clock.at(at + 1000, (then) => seen.push(`read at ${then}`)));
  clock.advance(6000);
  // Settling again must not repeat anything.
  clock.settle();
  expect(seen).toEqual(['read at 3000', 'answered']);
});

test('the app stays signed in while the clock moves, and answers bear its date', async () => {
  const { call, download, account } = connectSandbox({ at: TEST_TIME });
  await call('/__sandbox/clock', { advanceSeconds: 86_400 });
  await expect(httpClient.get('/api/v1/identity/me')).resolves.toMatchObject({
    data: { user_id: account.id },
  });
  const { headers } = await download('/api/v1/nothing');
  expect(headers.get('date')).toBe('Wed, 15 Apr 2026 09:00:00 GMT');
});

test('a prepared refusal carries its reason, and a lost answer is a failure of the network', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { sandbox, call } = connectSandbox();
  const path = '/api/v1/identity/me';
  const answer = { status: 403, code: 'FORBIDDEN', reason: 'awaiting_reply' };
  // This rule is used up by the first call, so the second call meets the rule that drops its
  // answer.
  sandbox.switches.add({ path, times: 1, answer });
  sandbox.switches.add({ path, drop: 'after' });
  expect(await call(path)).toMatchObject(answer);
  await expect(httpClient.get(path)).rejects.toMatchObject({ kind: 'network' });
  jest.restoreAllMocks();
});

describe('a repeated key', () => {
  test('in the header may try again after a refusal, also from a call that was waiting', async () => {
    const answers = new IdempotentAnswers();
    const statuses = [403, 409, 200, 500];
    const run = async () => Response.json({}, { status: statuses.shift() ?? 0 });
    const send = async () => (await answers.replay({ scope: 'k', body: '', id: '' }, run)).status;
    // All four start together and three wait. After 403 the next one runs and gets 409, the third
    // gets 200, and the fourth is served that success from memory, so 500 is never reached.
    expect(await Promise.all([send(), send(), send(), send()])).toEqual([403, 409, 200, 200]);
  });

  test('in the body gets the first success as it was, and serves no other content', () => {
    const replays = new Replays();
    const record = { version: 1 };
    const save = (expected: number) =>
      replays.once(['me', 'k'], expected, () => {
        if (expected !== record.version) throw new Failure('STALE_VERSION_CONFLICT');
        record.version += 1;
        return record;
      });
    // The version check fails inside the work, so nothing is remembered and the key is still free
    // for `save(1)`.
    expect(() => save(0)).toThrow('STALE_VERSION_CONFLICT');
    save(1);
    // The answer was kept as text, so a later change to the record does not reach the repeat.
    record.version = 7;
    expect(save(1)).toEqual({ version: 2 });
    // 7 is the current version, yet the key already belongs to the content 1, and that is compared
    // before any work.
    expect(() => save(7)).toThrow('another request');
  });
});

test('a cursor outlives a newer item and the removal of its own', () => {
  const newestFirst = (at: number) => [-at];
  const first = socialPage({ limit: 2 }, [1, 2, 3, 4], newestFirst);
  expect(first.items).toEqual([4, 3]);
  const cursor = first.pagination.next_cursor;
  // Item 3, the last one served, is gone, and 5 and 6 are new. Counting two items from the top
  // would start at 4 again; the cursor marks a place in the order and goes on with 2.
  expect(socialPage({ limit: 2, cursor }, [1, 2, 4, 5, 6], newestFirst)).toEqual({
    items: [2, 1],
    pagination: { has_more: false, next_cursor: null },
  });
  expect(() => socialPage({ cursor: 'made up' }, [])).toThrow(
    expect.objectContaining({ code: 'INVALID_ARGUMENT', status: 400 }),
  );
});

test('a signed address stays for five minutes, serves ranges for ten, and can’t be stretched', async () => {
  const { sandbox, download } = connectSandbox({ at: TEST_TIME });
  const link = () => sandbox.media.speech('ສະບາຍດີ', 'lo').url;
  const url = link();
  // One millisecond before half of the ten minutes the address is reused; at exactly half a new
  // one is given.
  sandbox.clock.advance(5 * MINUTE - 1);
  expect(link()).toBe(url);
  sandbox.clock.advance(1);
  expect(link()).not.toBe(url);
  expect(await (await download(url, { range: 'bytes=0-3' })).text()).toBe('RIFF');
  sandbox.clock.advance(5 * MINUTE);
  // At ten minutes the first address has run out. Putting a 9 before its time makes it later, but
  // the signature covers the time and no longer fits.
  const tries = [url, url.replace('expires=', 'expires=9'), link()];
  const statuses = tries.map(async (address) => (await download(address)).status);
  expect(await Promise.all(statuses)).toEqual([403, 403, 200]);
});

/** Of each fiftieth of a second; the waves themselves differ from one saying to the next. */
async function loudness(text: string): Promise<number[]> {
  // Skips the 44 bytes of the WAV header and reads the rest as 16-bit samples.
  const samples = new Int16Array((await speechOf(text, 'zh')).buffer, 44);
  return Array.from({ length: 30 }, (_, at) =>
    Math.hypot(...samples.subarray(at * 441, (at + 1) * 441)),
  );
}

/**
 * If the right side lacks a value, the result is NaN and the comparison below fails.
 */
const distance = (left: number[] = [], right: number[] = []) =>
  Math.hypot(...left.map((value, at) => value - Number(right[at])));

test('a character with two readings is spoken as its word wants it', async () => {
  // 行 is read háng in 银行, like 航 in the second text, while 形 in the third has its other reading,
  // xíng.
  const [bank, same, other] = await Promise.all(['银行', '银航', '银形'].map(loudness));
  expect(distance(bank, same)).toBeLessThan(distance(bank, other) / 2);
});

test.each([
  ['mā', 0],
  ['lǘ', 1],
  ['ma2', 1],
  ['zhuàng', -1],
])('the pitch of %s moves by its tone', async (syllable, direction) => {
  const samples = new Int16Array((await speechOf(syllable, 'zh')).buffer, 44);
  // Counts how often the wave rises through zero, once per cycle, so more crossings in the same
  // time mean a higher pitch.
  const waves = (part: Int16Array) =>
    part.filter((value, at) => value > 0 && Number(part[at - 1]) <= 0).length;
  const half = samples.length >> 1;
  const rise = waves(samples.subarray(half)) - waves(samples.subarray(0, half));
  // A difference of fewer than three cycles between the halves counts as level.
  expect(Math.abs(rise) < 3 ? 0 : Math.sign(rise)).toBe(direction);
});

test.each([
  ['\xff\xd8\xff\xe0', 'image/jpeg'],
  ['\x89PNG\r\n\x1a\n', 'image/png'],
  ['RIFF1234WEBP', 'image/webp'],
  ['RIFF1234WAVE', null],
  ['<svg/>', null],
  ['\xff\xd8\xff and a little too long', null],
])('an upload that begins with %j is %s', (head, type) => {
  // `latin1` turns each character into one byte, so `\xff` arrives as 0xFF. The last sample begins
  // like a JPEG but has 25 bytes, over the limit of 16.
  const check = () => checkedPicture(Buffer.from(head, 'latin1').toString('base64'), 16);
  if (type) expect(check().contentType).toBe(type);
  else expect(check).toThrow(expect.objectContaining({ code: 'VALIDATION_ERROR' }));
});
