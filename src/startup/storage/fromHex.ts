// Two digits at a time, by a table. Without a JIT this takes two thirds of the time of digit by digit,
// and the start of the app, which opens what the last one sealed, waits for it.
import { bytesToHex } from '@noble/ciphers/utils.js';

const NO_BYTE = 256;

/** The byte for each pair of digits, whose two character codes make one number. */
const BYTES = new Uint16Array(65536).fill(NO_BYTE);
const everyByte = Uint8Array.from({ length: 256 }, (_, byte) => byte);
for (const [byte, pair] of pairCodes(bytesToHex(everyByte)).entries()) BYTES[pair] = byte;

function pairCodes(digits: string): Uint16Array {
  const codes = new TextEncoder().encode(digits);
  if (codes.length % 2 !== 0) throw new RangeError('Half a byte');
  return new Uint16Array(codes.buffer, codes.byteOffset, codes.length / 2);
}

/** Reads the lower-case digits that `bytesToHex` writes. */
export function fromHex(digits: string): Uint8Array {
  const pairs = pairCodes(digits);
  const bytes = new Uint8Array(pairs.length);
  let seen = 0;
  for (let at = 0; at < pairs.length; at += 1) {
    const byte = BYTES[pairs[at] as number] as number;
    seen |= byte;
    bytes[at] = byte;
  }
  if (seen >= NO_BYTE) throw new RangeError('Not a hex digit');
  return bytes;
}
