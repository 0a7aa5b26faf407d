/*
 * Pins down which values pass as a public id and which as a row number. Ids must match whole,
 * without blanks or a line break at the ends, while row numbers are trimmed first and may have at
 * most 19 digits.
 */
import { looksLikeInternalId, parseRouteId, publicIdsEqual, requireRouteId } from './routeIds';

/**
 * In capitals, so that the comparison with its lower-case form shows that case is ignored.
 */
const ID = '0F8FAD5B-D9CB-469F-A165-70867728950E';

test.each([
  [ID, ID],
  [` ${ID} `, null],
  [`${ID}\n`, null],
  [`${ID}/../x`, null],
  [7, null],
  [null, null],
])('a route parameter %p gives the id %p', (value, expected) => {
  expect(parseRouteId(value)).toBe(expected);
});

test('says which id was wrong', () => {
  expect(() => requireRouteId('12', 'round')).toThrow('Invalid UUID: round: 12');
});

test.each([
  [0, true],
  [-1, false],
  [1.5, false],
  [' 123 ', true],
  ['1'.repeat(20), false],
  ['', false],
  [ID, false],
])('%p looks like a row number: %p', (value, expected) => {
  expect(looksLikeInternalId(value)).toBe(expected);
});

test.each([
  [null, null, true],
  [null, ID, false],
  [ID, ID.toLowerCase(), true],
])('%p and %p are the same id: %p', (a, b, expected) => {
  expect(publicIdsEqual(a, b)).toBe(expected);
});
