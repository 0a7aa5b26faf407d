import { calendarFields, followPhoneZone, phoneOffset } from './calendar';
import { conversationDate } from './relativeDate';

const enter = (timeZone: string | undefined) => {
  const options = { ...Intl.DateTimeFormat().resolvedOptions(), timeZone };
  jest
    .spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions')
    .mockReturnValueOnce(options as Intl.ResolvedDateTimeFormatOptions);
  followPhoneZone();
};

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
