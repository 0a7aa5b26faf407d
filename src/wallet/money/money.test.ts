/*
 * Pins down how amounts are written, how typed ones are read, and that the drawing functions
 * answer with a dash or null where the strict ones throw.
 */
import { exactRate, moneyText, signed } from './amounts';
import { decimalAmountToMinor, money } from './money';

// The last amount lies beyond what a number holds exactly, so a detour through a float would
// change its final digits.
test.each([
  ['123456', 'CNY', 2, 'CNY 1,234.56'],
  ['5', 'CNY', 2, 'CNY 0.05'],
  ['-5000', 'LAK', 0, 'LAK −5,000'],
  ['900719925474099312', 'CNY', 2, 'CNY 9,007,199,254,740,993.12'],
])('%s %s at scale %d is %s', (amount, currency, scale, text) => {
  expect(money(amount, currency, scale)).toBe(text);
});

// Full-width digits and inner spaces are accepted. The last row is exactly the largest input
// allowed.
test.each([
  ['12.5', '1250'],
  [' 0.05 ', '5'],
  ['１ ０００.5', '100050'],
  ['10000000000', '1000000000000'],
])('%j is typed as %s minor units', (typed, minor) => {
  expect(decimalAmountToMinor(typed, 2)).toBe(minor);
});

// The last entry is one minor unit above that limit.
test.each(['', '0', '0.00', '012', '.5', '12.', '1.234', '1,000', '-1', '10000000000.01'])(
  '%j is no amount',
  (typed) => {
    expect(() => decimalAmountToMinor(typed, 2)).toThrow('INVALID_AMOUNT');
  },
);

test('what cannot be read is drawn as a dash', () => {
  expect([
    moneyText('1.5', 'CNY', 2),
    moneyText('1', '', 2),
    moneyText('1', 'CNY', 9),
    signed('x', String),
  ]).toEqual(['—', '—', '—', '—']);
  // 60 coins for 600 minor units at scale 2 give 6000 / 600 = 10 for each major unit; 10000 / 300
  // leaves a remainder, and a price of zero has no rate.
  expect([exactRate('60', '600', 2), exactRate('100', '300', 2), exactRate('1', '0', 2)]).toEqual([
    10n,
    null,
    null,
  ]);
});
