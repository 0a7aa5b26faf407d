// Browsers and Node bring WebCrypto; the phone's script engine has none, so there the native
// module does the work. It is loaded on first use, which keeps everything that needs an id or a
// digest free of React Native in tests.
const web: Partial<Crypto> = globalThis.crypto ?? {};

function native(): typeof import('expo-crypto') {
  return require('expo-crypto');
}

/** Cryptographically strong random bytes. */
export function randomBytes(count: number): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(count);
  return web.getRandomValues ? web.getRandomValues(bytes) : native().getRandomValues(bytes);
}

/** A random UUID, version 4, in lower case. */
export function randomUuid(): string {
  return web.randomUUID ? web.randomUUID() : native().randomUUID();
}

/** The SHA-256 digest of a text's UTF-8 bytes, as 64 lower-case hex digits. */
export function sha256OfText(text: string): Promise<string> {
  return sha256OfBytes(new TextEncoder().encode(text));
}

/** The SHA-256 digest of some bytes, as 64 lower-case hex digits. */
export async function sha256OfBytes(bytes: Uint8Array<ArrayBuffer>): Promise<string> {
  const digest = web.subtle
    ? await web.subtle.digest('SHA-256', bytes)
    : await native().digest(native().CryptoDigestAlgorithm.SHA256, bytes);
  return toHex(new Uint8Array(digest));
}

function toHex(bytes: Uint8Array): string {
  let text = '';
  for (const byte of bytes) text += byte.toString(16).padStart(2, '0');
  return text;
}
