import {
  formatDate,
  formatDateTime,
  formatDateTimeWithSeconds,
  isIsoDateTime,
  parseIsoDateTime,
} from './isoDateTime';

test.each<[unknown, string | undefined]>([
  ['2025-03-09T04:05Z', '2025-03-09T04:05:00.000Z'],
  ['2025-03-09T04:05:06.123456789+07:00', '2025-03-08T21:05:06.123Z'],
  ['2025-03-09T04:05:06.5-0730', '2025-03-09T11:35:06.500Z'],
  ['2024-02-29T23:59:59Z', '2024-02-29T23:59:59.000Z'],
  ['0099-01-01T00:00Z', '0099-01-01T00:00:00.000Z'],
  // In the right form, yet no instant.
  ['2025-02-30T00:00Z', undefined],
  ['2025-13-01T00:00Z', undefined],
  ['2025-01-00T00:00Z', undefined],
  ['2025-01-01T24:00Z', undefined],
  ['2025-01-01T00:00:60Z', undefined],
  ['2025-01-01T00:00+24:00', undefined],
])('%s names %s', (text, instant) => {
  expect(isIsoDateTime(text)).toBe(true);
  expect(parseIsoDateTime(text)?.toISOString()).toBe(instant);
  if (!instant) expect(formatDate(text)).toBe('—');
});

test.each<[unknown]>([
  ['2025-03-09 04:05:06Z'],
  ['2025-03-09T04:05:06'],
  ['2025-03-09T04:05:06.Z'],
  ['2025-03-09T04:05.5Z'],
  ['2025-03-09T04:05z'],
  ['2025-03-09T04:05Z\n'],
  ['2025-3-9T04:05Z'],
  ['2025-03-09'],
  [''],
  [null],
  [1741492800000],
])('%j is no date-time', (value) => {
  expect(isIsoDateTime(value)).toBe(false);
  for (const format of [formatDate, formatDateTime, formatDateTimeWithSeconds]) {
    expect(format(value)).toBe('—');
  }
});

test.each([
  ['2025-03-08T20:05:00Z', '2025-03-08 20:05', '2025-03-08 08:05 PM'],
  ['2025-03-09T00:30:00Z', '2025-03-09 00:30', '2025-03-09 12:30 AM'],
  ['2025-03-09T12:05:00Z', '2025-03-09 12:05', '2025-03-09 12:05 PM'],
  ['2025-03-09T06:05:00+07:00', '2025-03-08 23:05', '2025-03-08 11:05 PM'],
])('%s reads %s, or %s', (value, long, short) => {
  expect(formatDateTime(value, { timeZone: 'utc' })).toBe(long);
  expect(formatDateTime(value, { timeZone: 'utc', hour24: false })).toBe(short);
  expect(formatDateTimeWithSeconds(value, { timeZone: 'utc' })).toBe(`${long}:00`);
});

test('without a zone the phone tells the time', () => {
  const instant = new Date(2025, 2, 9, 4, 5, 6);
  expect(formatDateTimeWithSeconds(instant)).toBe('2025-03-09 04:05:06');
  expect(formatDate(new Date(Number.NaN))).toBe('—');
});
