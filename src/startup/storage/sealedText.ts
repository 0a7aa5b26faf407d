// XChaCha20-Poly1305 as the package's one-call function computes it, but piece by piece: on the
// phone one call takes more than half a second for a megabyte.
import { poly1305 } from '@noble/ciphers/_poly1305.js';
import { xchacha20 } from '@noble/ciphers/chacha.js';
import { bytesToHex, equalBytes } from '@noble/ciphers/utils.js';
import { fromHex } from './fromHex';
import { createPace, type Pace } from './pace';

export const NONCE_BYTES = 24;
export const KEY_BYTES = 32;
const TAG_BYTES = 16;
const BLOCK_BYTES = 64;
/** Whole cipher blocks, a few milliseconds of work on a phone. */
const PIECE_BYTES = 64 * BLOCK_BYTES;

export const SEAL_OVERHEAD_BYTES = NONCE_BYTES + TAG_BYTES;

type Authenticator = ReturnType<typeof poly1305.create>;

/** Block 0 of the key stream makes the authentication key; the text begins at block 1. */
function authenticator(key: Uint8Array, nonce: Uint8Array): Authenticator {
  return poly1305.create(xchacha20(key, nonce, new Uint8Array(32)));
}

function crypt(key: Uint8Array, nonce: Uint8Array, bytes: Uint8Array, start: number): Uint8Array {
  const piece = bytes.subarray(start, start + PIECE_BYTES);
  return xchacha20(key, nonce, piece, undefined, 1 + start / BLOCK_BYTES);
}

function authenticationTag(mac: Authenticator, length: number): Uint8Array {
  const lengths = new Uint8Array(16);
  new DataView(lengths.buffer).setUint32(8, length, true);
  return mac
    .update(new Uint8Array(-length & 15))
    .update(lengths)
    .digest();
}

/** Gives nonce, ciphertext and authentication tag as one text of lower-case hex digits. */
export async function seal(
  plain: Uint8Array,
  key: Uint8Array,
  nonce: Uint8Array,
  pace: Pace = createPace(),
): Promise<string> {
  const mac = authenticator(key, nonce);
  const parts = [bytesToHex(nonce)];
  for (let start = 0; start < plain.length; start += PIECE_BYTES) {
    await pace();
    const piece = crypt(key, nonce, plain, start);
    mac.update(piece);
    parts.push(bytesToHex(piece));
  }
  parts.push(bytesToHex(authenticationTag(mac, plain.length)));
  return parts.join('');
}

/** Gives the UTF-8 text that was sealed; fails when a single digit is not as it was written. */
export async function open(
  sealed: string,
  key: Uint8Array,
  pace: Pace = createPace(),
): Promise<string> {
  const length = sealed.length / 2 - SEAL_OVERHEAD_BYTES;
  if (length < 0 || !Number.isInteger(length)) throw new Error('Not a sealed text');
  const nonce = fromHex(sealed.slice(0, 2 * NONCE_BYTES));
  const mac = authenticator(key, nonce);
  const secret = new Uint8Array(length);
  for (let start = 0; start < length; start += PIECE_BYTES) {
    await pace();
    const end = Math.min(start + PIECE_BYTES, length);
    const piece = fromHex(sealed.slice(2 * (NONCE_BYTES + start), 2 * (NONCE_BYTES + end)));
    mac.update(piece);
    secret.set(piece, start);
  }
  const tag = fromHex(sealed.slice(-2 * TAG_BYTES));
  if (!equalBytes(tag, authenticationTag(mac, length))) throw new Error('Sealed text was altered');

  // Only now that all of it has proved genuine is any of it decrypted.
  const decoder = new TextDecoder('utf-8', { ignoreBOM: true });
  const parts: string[] = [];
  for (let start = 0; start < length; start += PIECE_BYTES) {
    await pace();
    parts.push(decoder.decode(crypt(key, nonce, secret, start), { stream: true }));
  }
  parts.push(decoder.decode());
  return parts.join('');
}
