export const REDACTED = '[REDACTED]';

const MAX_DEPTH = 7;
const CREDENTIAL_TEXT = /^(bearer|basic)\s/i;
const SENSITIVE_WORDS = [
  'password',
  'passwd',
  'secret',
  'token',
  'authorization',
  'auth',
  'otp',
  'code',
  'cookie',
  'session',
  'refreshtoken',
  'accesstoken',
  'privatekey',
  'credential',
];

export function isSensitiveKey(key: string): boolean {
  const letters = key.toLowerCase().replace(/[^a-z]/g, '');
  return SENSITIVE_WORDS.some((word) => letters.includes(word));
}

/** A copy of the value without credentials. What lies too deep to be searched is left out whole. */
export function redactValue(value: unknown, depth = 0): unknown {
  if (typeof value === 'string') return CREDENTIAL_TEXT.test(value) ? REDACTED : value;
  if (typeof value !== 'object' || value === null) return value;
  if (depth >= MAX_DEPTH) return REDACTED;
  if (Array.isArray(value)) return value.map((item) => redactValue(item, depth + 1));
  return Object.fromEntries(
    Object.entries(value).map(([key, item]) => [
      key,
      isSensitiveKey(key) ? REDACTED : redactValue(item, depth + 1),
    ]),
  );
}
