/*
 * Sends calls of the API client through a sandbox whose answer each test chooses, and follows the
 * data into listings, wording and drafts. Some tests hand a wire date straight to listingOf
 * instead. Much of it concerns damaged answers: what is dropped, what gets a default and what
 * makes the whole call fail.
 */
import { connectSandbox } from '../../../sandbox/testing';
import { canFinallyConfirm, confirmationPhase } from './confirmation';
import type { WireDate } from './dateAnswers';
import { draftFromCancelledDate, validateDraft } from './dateDraft';
import { listingOf } from './dateMapping';
import { defaultDateSettings } from './dateSettings';
import { datesApi } from './datesApi';
import { dateScheduleText } from './dateTimes';

const NOW = '2026-01-05T10:00:00Z';
/**
 * The avatar 7 and the count -1 are unusable values, so a host read from this date has neither
 * field. The start, 19:00 at +07:00, is two hours after NOW.
 */
const DATE: WireDate = {
  id: 'd',
  title: '咖啡',
  format: '2v2',
  status: 'awaiting_confirm',
  start_at: '2026-01-05T19:00:00+07:00',
  end_at: '2026-01-05T21:30:00+07:00',
  time_zone: 'Asia/Vientiane',
  venue: '占芭咖啡馆',
  bill: 'host_pays',
  host: { name: '玉罕', gender: 'female', age: 23, avatar_url: 7, completed: 2, no_show: -1 },
  host_guest: { gender: 'male', age: 30 },
  required_gender: 'any',
  required_pair_gender: 'mixed',
  min_age: 20,
  max_age: 35,
  application_id: 'a',
  application_status: 'accepted',
};
/**
 * The three values have to agree: the deadline is 3600 seconds after the acceptance.
 */
const WINDOW = {
  accepted_at: NOW,
  deadline_at: '2026-01-05T11:00:00Z',
  window_seconds: 3600,
  policy_version: '12',
};
const RULE = { source: 'current_policy', policy_version: '3', window_seconds: 60 };

/**
 * Connects a new sandbox and gives the same data to every request under the dates path. Call it
 * before the request it should answer; the returned sandbox also records the calls.
 */
function answering(data: unknown) {
  const { sandbox } = connectSandbox();
  sandbox.switches.add({ path: '/api/v1/social/dates*', answer: { data } });
  return sandbox;
}

test('a list with a malformed time and an unknown zone is read and worded', async () => {
  // One good date, one with an unreadable start and one in an unknown zone. The last two must come
  // out as a dash without costing the first its place.
  const items = [DATE, { ...DATE, start_at: 'soon' }, { ...DATE, time_zone: 'Mars/Olympus' }];
  const page = { items, next_cursor: '', location_status: 'available' };
  const sandbox = answering(page);
  const dates = (await datesApi.discoverPage(defaultDateSettings())).items;
  // %7B%7D is the encoded {} of the empty filters. No cursor was given, so none is in the query.
  expect(sandbox.switches.calls[0]?.query).toBe('?limit=20&filters=%7B%7D&sort=upcoming');
  expect(dates[0]?.host).toEqual({ name: '玉罕', gender: 'female', age: 23, completed: 2 });
  expect(dates.map((date) => dateScheduleText(date, false))).toEqual([
    { range: '1/5周一 19:00 – 21:30', duration: '2小时30分钟' },
    { range: '—', duration: '' },
    { range: '—', duration: '' },
  ]);
});

// Missing pieces get defaults: an empty name, no age, the limits 18 and 100, and 1v1 without a
// format. A guest without an age is dropped, even from a 2v2 date.
test('a date of which little is known still reads well', async () => {
  const guest = { gender: 'male' };
  const little = { id: 'd', title: '咖啡', venue: '', host: { age: '?' }, host_guest: guest };
  answering({ items: [{ ...little, format: '2v2' }, little] });
  const [pair, date] = await datesApi.discover();
  expect([pair?.format, pair?.hostGuest, date?.format]).toEqual(['2v2', undefined, '1v1']);
  expect(date).toMatchObject({ host: { name: '', age: null }, minAge: 18, maxAge: 100 });
  expect(date && dateScheduleText(date, true)).toEqual({ range: '—', duration: '' });
});

test('the only hosted date hides no applied one when it cannot be read', async () => {
  // A title of null makes the date unreadable. Beside a readable applied date it is just left out;
  // when it is the only entry in both lists the call fails, so that broken data is not shown as
  // having no dates.
  const odd = { ...DATE, title: null };
  answering({ hosted: [odd], applied: [DATE] });
  await expect(datesApi.mine()).resolves.toMatchObject({ hosted: [], applied: [{ id: 'd' }] });
  answering({ hosted: [odd], applied: [] });
  await expect(datesApi.mine()).rejects.toMatchObject({ code: 'INVALID_RESPONSE_SHAPE' });
});

// null is kept as null. A version with a leading zero, a window of zero seconds and a list in
// place of a record each give undefined.
test.each([
  [null, null],
  [RULE, { source: 'current_policy', policyVersion: '3', windowSeconds: 60 }],
  [{ ...RULE, policy_version: '03' }, undefined],
  [{ ...RULE, window_seconds: 0 }, undefined],
  [[RULE], undefined],
])('the late-cancel rule %j', (late_cancel_rule, rule) => {
  expect(listingOf({ ...DATE, late_cancel_rule }).lateCancelRule).toEqual(rule);
});

// The deadline is 3600 seconds after NOW, and the rows lie one second on either side of it. With a
// confirmation of null, confirming stays possible until the date starts: 7,201 seconds later is
// one second too late. Without a confirmation, or without a readable server time, the phase is
// unknown.
test.each<[Partial<WireDate>, number, string, boolean]>([
  [{ confirmation: WINDOW }, 3_599_000, 'pending', true],
  [{ confirmation: WINDOW }, 3_601_000, 'expired', false],
  [{ confirmation: { ...WINDOW, window_seconds: 3599 } }, 0, 'unknown', false],
  [{ confirmation: null }, 0, 'legacy', true],
  [{ confirmation: null }, 7_201_000, 'legacy', false],
  [{ confirmation: null, server_now: '' }, 0, 'unknown', false],
  [{}, 0, 'unknown', false],
])('%j, %i ms later by the server, is %s', (wire, later, phase, mayConfirm) => {
  // The listing's offset is NOW minus the phone's clock, so this moment reads as NOW plus "later"
  // by the server, whatever day the test runs. Reading the clock twice costs a few milliseconds,
  // which the margins of a second absorb.
  const now = Date.now() + later;
  // The row is spread last so that it can replace server_now.
  const listing = listingOf({ ...DATE, server_now: NOW, ...wire });
  expect(confirmationPhase(listing, now)).toBe(phase);
  expect(canFinallyConfirm(listing, false, now)).toBe(mayConfirm);
  // With the second argument true, nothing can be confirmed in any phase.
  expect(canFinallyConfirm(listing, true, now)).toBe(false);
});

// The old conditions and the guest are carried over, and the bill is reworded from the host's
// side.
test('a cancelled date becomes a draft that needs its time and its place again', () => {
  const draft = draftFromCancelledDate(listingOf(DATE), 'local');
  expect(draft).toMatchObject({ bill: '我请客', guestGender: 'male', guestAgeText: '30' });
  expect(validateDraft(draft)).toBe('请输入约会时间。');
  // "x" is no valid time, yet the missing place is reported first: the form of the time is looked
  // at later than the place.
  expect(validateDraft({ ...draft, timeText: 'x' })).toBe('请在地图上选择公共地点。');
});

/**
 * The resource_id has to be the date that the cancellation was asked for, here "d".
 */
const RECEIPT = {
  operation_id: 'o',
  resource_id: 'd',
  applied: true,
  replayed: false,
  cancellation: { kind: 'late_cancel', cancelled_at: NOW },
};
const save = () => datesApi.saveSettings({ ...defaultDateSettings(), expected_version: 0 }, 'k');
const cancel = () => datesApi.cancelAfterConfirm('d', 'k');

// Each row gives a sound answer and one change that spoils it. An extra field such as "more" does
// no harm and is handed back, but a version of 0 after saving, another date's id or the text
// "true" for a boolean is refused.
test.each<[string, () => Promise<unknown>, object, object]>([
  [
    '筛选设置暂不可用，请重试。',
    datesApi.settings,
    { version: 0, settings: defaultDateSettings(), more: 1 },
    { settings: {} },
  ],
  ['保存结果尚未确认，请重试。', save, { version: 1, resource_id: 'r' }, { version: 0 }],
  ['取消结果暂不可确认，请使用原请求重试。', cancel, RECEIPT, { resource_id: 'other' }],
  ['取消结果暂不可确认，请使用原请求重试。', cancel, RECEIPT, { applied: 'true' }],
])('%s is said of an answer that cannot be trusted', async (message, call, sound, fault) => {
  // The sound answer goes first, which shows that the refusal below is due to the one changed
  // field.
  answering(sound);
  await expect(call()).resolves.toEqual(sound);
  answering({ ...sound, ...fault });
  await expect(call()).rejects.toMatchObject({ kind: 'unknown', message });
});

test('a notification that cannot be read hides no other', async () => {
  const item = {
    id: 'n',
    event_type: 'accepted',
    date_id: 'd',
    occurred_at: NOW,
    confirmation_deadline_at: null,
    read_at: null,
  };
  // Without a date_id the entry is dropped and the other one still arrives, its time turned into
  // milliseconds. If no entry can be read, the call fails with a message instead of showing an
  // empty list.
  const odd = { ...item, date_id: null };
  answering({ items: [odd, item], unread_count: 1, next_cursor: null });
  await expect(datesApi.notifications()).resolves.toMatchObject({
    items: [{ occurredAt: Date.parse(NOW), readAt: null }],
  });
  answering({ items: [odd], unread_count: 1, next_cursor: null });
  await expect(datesApi.notifications()).rejects.toThrow('通知数据暂不可用，请重新加载。');
});
