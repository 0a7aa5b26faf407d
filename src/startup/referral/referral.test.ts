/*
 * Tests the two halves of an invitation together: the source that came with the app and the
 * confirmation a person gave for it. The helper wires a real source into a real referral store
 * with a fixed clock, so a dismissal through one shows in the other and in the list of saved ids.
 */
import { createInstalledSource } from './installedSource';
import { createReferralSource, type ReferralConfirmation } from './referralSource';

/**
 * Both just fit the parser: 'A-b_' padded to 22 characters, and 'a1' repeated 32 times for 64 hex
 * digits. One character less, or capitals in the id, is enough to be turned down.
 */
const SOURCE = { code: 'A-b_'.padEnd(22, '0'), id: 'a1'.repeat(32) };
const confirmation = (token: string, expires_at = '2026-01-02T00:00:00Z') =>
  ({ token, expires_at }) as ReferralConfirmation;
const now = () => Date.parse('2026-01-01T00:00:00Z');

function start(source: unknown = null, saves = true) {
  const saved: string[] = [];
  const installed = createInstalledSource(
    () => source,
    (id) => saves && saved.push(id) > 0,
  );
  return { installed, referral: createReferralSource(installed, now), saved };
}

it.each([
  ['well formed', { ...SOURCE, more: 1 }, SOURCE],
  ['a short code', { ...SOURCE, code: SOURCE.code.slice(1) }, null],
  ['capitals in the id', { ...SOURCE, id: SOURCE.id.toUpperCase() }, null],
  ['no record', 'text', null],
  ['nothing', undefined, null],
])('an install source: %s', (_, answer, expected) => {
  expect(start(answer).installed.get()).toEqual(expected);
});

it('asks a phone that fails only once, and does without', () => {
  const read = jest.fn(() => {
    throw new Error('no module');
  });
  const installed = createInstalledSource(read);
  expect([installed.get(), installed.get()]).toEqual([null, null]);
  installed.dismiss();
  // The source becomes null before the read is tried, so the second get and the dismissal already
  // find an answer.
  expect(read).toHaveBeenCalledTimes(1);
});

// A confirmation that ends at exactly the clock's time already counts as over. An end that cannot
// be parsed gives NaN, which is never at or before now, so that token is still sent.
it.each([
  ['nothing', null, null, {}],
  ['an open invitation', SOURCE, null, 'REFERRAL_CONFIRMATION_REQUIRED'],
  ['an accepted one', SOURCE, confirmation('t'), { referral_confirmation_token: 't' }],
  [
    'one that has just run out',
    SOURCE,
    confirmation('t', '2026-01-01T00:00:00Z'),
    'REFERRAL_UNAVAILABLE',
  ],
  [
    'one without a readable end',
    null,
    confirmation('t', 'soon'),
    { referral_confirmation_token: 't' },
  ],
])('what a sign-up sends with %s', (_, source, held, expected) => {
  const { referral } = start(source);
  if (held) referral.set(held);
  let result: unknown;
  try {
    result = referral.requestFields();
  } catch (error) {
    result = (error as { code: string }).code;
  }
  expect(result).toEqual(expected);
});

it('uses up only the invitation that was sent', () => {
  const { installed, referral, saved } = start(SOURCE);
  const held = confirmation('new');
  referral.set(held);
  referral.consume('old');
  referral.consume(undefined);
  expect([referral.get(), installed.get()]).toEqual([held, SOURCE]);
  referral.consume('new');
  expect([referral.get(), installed.get(), saved]).toEqual([null, null, [SOURCE.id]]);
});

it('keeps everything when the phone cannot save the choice', () => {
  const { installed, referral } = start(SOURCE, false);
  const held = confirmation('t');
  referral.set(held);
  expect(() => referral.set(null)).toThrow('Cannot save installation source choice');
  expect([referral.get(), installed.get()]).toEqual([held, SOURCE]);
  // Here the failed save is swallowed and the confirmation let go, while set(null) above threw
  // before it changed anything.
  referral.consume('t');
  expect(referral.get()).toBeNull();
});

it.each([
  ['is offered', false, SOURCE, []],
  ['stays away from somebody who has decided meanwhile', true, null, [SOURCE.id]],
])('an invitation that arrives after the start %s', async (_, decided, offered, dismissed) => {
  let answer: unknown = null;
  const saved: string[] = [];
  const installed = createInstalledSource(
    () => answer,
    (id) => saved.push(id) > 0,
    async () => {
      await Promise.resolve();
      answer = SOURCE;
    },
  );
  // Subscribed before the first get, because that get starts the wait for the arrival.
  const heard = new Promise<void>((resolve) => installed.subscribe(resolve));
  expect(installed.get()).toBeNull();
  // With nothing known yet there is no id to save; the choice is remembered, and the id is saved
  // once the invitation arrives.
  if (decided) installed.dismiss();
  await heard;
  expect([installed.get(), saved]).toEqual([offered, dismissed]);
});
