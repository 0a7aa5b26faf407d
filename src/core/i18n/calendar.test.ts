import { calendarFields, followPhoneZone, phoneOffset } from './calendar';
import { conversationDate } from './relativeDate';

const enter = (timeZone: string | undefined) => {
  const options = { ...Intl.DateTimeFormat().resolvedOptions(), timeZone };
  jest
    .spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions')
    .mockReturnValueOnce(options as Intl.ResolvedDateTimeFormatOptions);
  followPhoneZone();
};

test.each([
  // The last half hour before the clocks are changed, and the first after it.
  ['America/New_York', '2026-03-08T06:45Z', [8, 1, 45], '2026-03-08T07:15Z', [8, 3, 15]],
  ['America/New_York', '2026-11-01T05:45Z', [1, 1, 45], '2026-11-01T06:15Z', [1, 1, 15]],
  ['Australia/Lord_Howe', '2026-04-04T14:45Z', [5, 1, 45], '2026-04-04T15:15Z', [5, 1, 45]],
  ['Pacific/Chatham', '2026-09-26T13:45Z', [27, 2, 30], '2026-09-26T14:15Z', [27, 4, 0]],
  ['Asia/Kathmandu', '2026-01-01T18:10Z', [1, 23, 55], '2026-01-01T18:20Z', [2, 0, 5]],
])('%s reads %s as %j and %s as %j', (timeZone, ...times) => {
  const read = (time: unknown) => {
    const fields = calendarFields(Date.parse(String(time)), { timeZone });
    return [fields?.day, fields?.hour, fields?.minute];
  };
  expect([read(times[0]), read(times[2])]).toEqual([times[1], times[3]]);
});

test('a long chat behind a border asks for few of its offsets', () => {
  enter('Asia/Vientiane');
  const asked = jest.spyOn(Intl.DateTimeFormat.prototype, 'formatToParts');
  const now = Date.parse('2026-01-05T00:00Z');
  for (let hours = 0; hours < 24 * 90; hours += 1) calendarFields(now - hours * 3_600_000);
  expect(asked.mock.calls.length).toBeLessThan(20);
  asked.mockRestore();
  enter(undefined);
});

test('behind a border the hours, days and weeks are those of the place', () => {
  // An hour after midnight, where Monday begins first.
  const now = new Date('2026-01-04T11:00:00Z');
  enter('Pacific/Kiritimati');
  expect(calendarFields(now)).toMatchObject({ day: 5, weekday: 1, hour: 1 });
  expect(
    ['2026-01-04T10:05:00Z', '2026-01-04T09:55:00Z', '2025-12-31T10:00:00Z'].map((sent) =>
      conversationDate(sent, 'zh', now),
    ),
  ).toEqual(['00:05', '1/4', '1/1']);

  // A phone that does not tell its zone keeps to its engine's.
  enter(undefined);
  expect(phoneOffset(now)).toBe(-now.getTimezoneOffset() * 60_000);
});
