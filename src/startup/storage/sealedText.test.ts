/*
 * Compares the piecewise sealing with the package's one-call cipher, then checks that damaged
 * texts are refused and that long ones give way often enough. Key and nonce are fixed so that the
 * expected digits can be computed independently.
 */
import { xchacha20poly1305 } from '@noble/ciphers/chacha.js';
import { bytesToHex } from '@noble/ciphers/utils.js';
import { open, seal } from './sealedText';

const key = Uint8Array.from({ length: 32 }, (_, index) => 7 * index);
const nonce = Uint8Array.from({ length: 24 }, (_, index) => 250 - index);

// A decoder drops a byte order mark unless told not to, and some 4096-byte borders in the last
// text cut a three-byte letter in two.
test.each([
  ['', ''],
  ['an ASCII letter', 'a'],
  ['a byte order mark', '\uFEFF{}'],
  ['one piece', 'a'.repeat(4096)],
  ['a letter and an emoji across piece borders', `a${'ສະບາຍດີ 你好 🌏'.repeat(700)}`],
])('%s is sealed as the package would and opens again', async (_, text) => {
  const plain = new TextEncoder().encode(text);
  const sealed = await seal(plain, key, nonce);
  expect(sealed).toBe(bytesToHex(nonce) + bytesToHex(xchacha20poly1305(key, nonce).encrypt(plain)));
  expect(await open(sealed, key)).toBe(text);
});

test('a text that is not exactly as it was sealed does not open', async () => {
  const sealed = await seal(new TextEncoder().encode('a'.repeat(5000)), key, nonce);
  const altered = (at: number) =>
    `${sealed.slice(0, at)}${sealed[at] === '0' ? '1' : '0'}${sealed.slice(at + 1)}`;
  // In order: nonce, first ciphertext byte, second piece, tag, a byte short, half a byte, no hex
  // digit, too short for nonce and tag.
  const broken = [
    altered(0),
    altered(48),
    altered(9000),
    altered(sealed.length - 1),
    sealed.slice(0, -2),
    sealed.slice(0, -1),
    `${sealed.slice(0, -1)}x`,
    'ab',
  ];
  for (const text of broken) await expect(open(text, key)).rejects.toThrow();
  await expect(open(sealed, nonce)).rejects.toThrow();
});

test('sealing and opening offer a turn after every few kilobytes', async () => {
  const pace = jest.fn(async () => {});
  const sealed = await seal(new Uint8Array(1048576), key, nonce, pace);
  // 1048576 bytes make 256 pieces; opening passes over them twice, to authenticate and then to
  // decrypt.
  expect(pace.mock.calls.length).toBeGreaterThanOrEqual(256);
  pace.mockClear();
  await open(sealed, key, pace);
  expect(pace.mock.calls.length).toBeGreaterThanOrEqual(512);
});
