import { accountNumberPattern } from './accountNumber';

it.each([
  ['noy_123', true],
  ['_abcde', true],
  ['abcde', false],
  ['a'.repeat(20), true],
  ['a'.repeat(21), false],
  ['123456789', false],
  ['noy 123', false],
  ['noy_123\n', false],
])('%j', (text, choosable) => {
  expect(accountNumberPattern.test(text)).toBe(choosable);
});
