import { accountNumberPattern, readableAccountNumberPattern } from './accountNumber';

it.each([
  ['noy_123', true, true],
  ['_abcde', true, true],
  ['abcde', false, false],
  ['a'.repeat(20), true, true],
  ['a'.repeat(21), false, false],
  ['123456789', false, true],
  ['012345678', false, false],
  ['12345678', false, false],
  ['1abcdefgh', false, false],
  ['noy 123', false, false],
  ['noy_123\n', false, false],
])('%j', (text, choosable, readable) => {
  expect(accountNumberPattern.test(text)).toBe(choosable);
  expect(readableAccountNumberPattern.test(text)).toBe(readable);
});
