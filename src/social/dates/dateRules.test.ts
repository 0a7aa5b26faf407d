/*
 * Holds the rules around a date to tables of cases: which filters pass, how typed time ranges and
 * conditions are judged, and how times, people and conversations are worded. The functions are
 * called directly, without a server or a sandbox. Expected times are written for +07:00, so the
 * results do not hang on the zone of the machine.
 */
import { dateConversationText } from './dateConversation';
import { relativeDateRevision } from './dateDays';
import {
  createEmptyDraft,
  type DateDraft,
  exampleLaoTimeRange,
  meetsPairRule,
  timeRange,
  validateConditions,
} from './dateDraft';
import { datePersonSummary } from './dateLabels';
import { dateSettingsSchema } from './dateSettings';
import { dateScheduleText } from './dateTimes';

// A key the schema does not know, and choices such as "holidays" or "karaoke", pass. 2028 is a
// leap year and 2026 is not, so 29 February is a day only in the first. Bounds come in pairs:
// age_min without age_max fails, and so do range dates beside "today".
test.each<[object, boolean]>([
  [{ further: 1, when: 'holidays', activities: ['karaoke'] }, true],
  [{ when: 'range', date_from: '2028-02-29', date_to: '2028-02-29' }, true],
  [{ when: 'range', date_from: '2026-02-29', date_to: '2026-03-01' }, false],
  [{ when: 'range', date_from: '2026-03-01', date_to: '2026-02-28' }, false],
  [{ when: 'today', date_from: '2026-03-01' }, false],
  [{ age_min: 20 }, false],
  [{ age_min: 30, age_max: 25 }, false],
  [{ region: { country: 'LA', city: 'x' } }, false],
  [{ max_distance_km: 2.5 }, false],
  [{ activities: [] }, false],
  [{ gender: null }, false],
])('the filters %j pass: %s', (filters, passes) => {
  // The sort is fixed to a good value, so a failure can only come from the filters.
  expect(dateSettingsSchema.safeParse({ sort: 'nearest', filters }).success).toBe(passes);
});

// An end without a date of its own falls on the day of the start, so 23:00–01:00 fails until the
// next day is written out. Spaces around the text and a plain hyphen are accepted, 24:00 and a
// one-digit hour are not. The rows lie in 2090 because a range in the past is refused.
test.each<[string, string | undefined]>([
  [' 2090-05-01 19:00 - 21:00 ', '2090-05-01T21:00:00+07:00'],
  ['2090-05-01 23:00–2090-05-02 01:00', '2090-05-02T01:00:00+07:00'],
  ['2090-05-01 23:00–01:00', undefined],
  ['2090-05-01 19:00–19:00', undefined],
  ['2090-02-29 19:00–21:00', undefined],
  ['2090-05-01 19:00–24:00', undefined],
  ['2090-05-01 9:00–21:00', undefined],
  ['2020-05-01 19:00–21:00', undefined],
])('the range "%s" ends at %s', (text, end) => {
  expect(timeRange(text)?.end_at).toBe(end);
});

// A guest age of 3 raises no objection while the format is left as the empty draft has it. With
// 2v2 the guest needs a gender and an age of at least 18.
test.each<[Partial<DateDraft>, string | undefined]>([
  [{ maxAgeText: ' 100 ', guestAgeText: '3' }, undefined],
  [{ minAgeText: '' }, '申请者'],
  [{ minAgeText: '20.5' }, '申请者'],
  [{ minAgeText: '31' }, '申请者'],
  [{ format: '2v2', guestAgeText: '18' }, '2v2'],
  [{ format: '2v2', guestGender: 'male', guestAgeText: '17' }, '2v2'],
  [{ format: '2v2', guestGender: 'male', guestAgeText: '18' }, undefined],
])('the conditions %j', (change, beginning) => {
  // Only the first three characters are compared, which tell whose condition is refused and leave
  // the rest of the wording free.
  expect(validateConditions({ ...createEmptyDraft('d'), ...change })?.slice(0, 3)).toBe(beginning);
});

// The limits 18 and 30 include their ends, so 18 fits and 31 does not. An unknown age does not fit
// even where the rule is "any".
test.each([
  ['mixed', 'female', 25, true],
  ['mixed', 'female', 31, false],
  ['mixed', 'other', 25, false],
  ['twoMen', 'male', 18, true],
  ['any', 'male', null, false],
] as const)('a man and his friend for %s: %s, %s', (rule, gender, age, fits) => {
  expect(meetsPairRule({ gender: 'male', age: 25 }, { gender, age }, rule, 18, 30)).toBe(fits);
});

test('days turn by the zone, not by UTC', () => {
  // 20:00 UTC on 31 January is already 03:00 on 1 February at +07:00. The example names the day
  // after that, 2 February; counted by UTC it would be a day too early.
  expect(exampleLaoTimeRange(Date.parse('2026-01-31T20:00:00Z'))).toBe('2026-02-02 19:00–21:00');
  const at = (time: string) => relativeDateRevision(Date.parse(`2026-01-05T${time}Z`));
  // 17:00 UTC is midnight at +07:00: the revision changes there and is still the same almost
  // fifteen minutes later.
  expect(at('17:00:00')).toBe(at('17:14:59'));
  expect(at('17:00:00')).not.toBe(at('16:59:59'));
});

// The clock cuts off seconds while the duration rounds: 59.5 minutes from 00:30 end at 01:29:30,
// shown as 01:29, yet count as about one hour.
test.each([
  ['2026-01-05T19:00', 150, true, '05/01 ວັນຈັນ 19:00 – 21:30', '2 ຊົ່ວໂມງ 30 ນາທີ'],
  ['2026-01-04T00:30', 59.5, true, '04/01 ວັນອາທິດ 00:30 – 01:29', 'ປະມານ 1 ຊົ່ວໂມງ'],
  ['2026-01-05T23:00', 90.5, false, '1/5周一 23:00 – 1/6周二 00:30', '约1小时31分钟'],
  ['2025-12-31T23:30', 45, false, '2025/12/31周三 23:30 – 2026/1/1周四 00:15', '45分钟'],
  ['2026-01-05T19:00', 0.4, false, '1/5周一 19:00 – 19:00', ''],
  ['2026-01-05T19:00', Number.NaN, false, '1/5周一 19:00 – —', ''],
])('from %s for %d minutes', (start, minutes, lao, range, duration) => {
  const startAt = Date.parse(`${start}:00+07:00`);
  const date = { startAt, endAt: startAt + minutes * 60_000, timeZone: 'Asia/Vientiane' };
  expect(dateScheduleText(date, lao)).toEqual({ range, duration });
});

test.each([
  ['male', 25, false, '阿明 男25'],
  ['male', 25, true, '阿明 ຊາຍ 25 ປີ'],
  [null, 25, true, '阿明 25 ປີ'],
  [null, null, false, '阿明'],
])('a person of %s and %s', (gender, age, lao, line) => {
  expect(datePersonSummary({ name: '阿明', gender, age }, lao)).toBe(line);
});

// Two rows are worded as read-only although the flag is false, so the statuses alone can close a
// conversation too.
test.each([
  ['cancelled', 'confirm_expired', false, '确认超时 · 历史消息只读'],
  ['confirmed', 'confirmed', false, '已确认 · 双方可完整沟通'],
  ['confirmed', 'confirmed', true, '已确认 · 历史消息只读'],
  ['open', 'applied', false, '已申请 · 简短文字问答'],
  ['awaiting_confirm', 'confirmed', false, '约会沟通 · 历史消息只读'],
])('the conversation of a date that is %s, applied for as %s', (date, own, readOnly, subtitle) => {
  expect(dateConversationText(date, own, readOnly, false).subtitle).toBe(subtitle);
});
