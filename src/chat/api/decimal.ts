/** Whether a value is a version or a sequence: a text of decimal digits. */
export function isDecimal(value: unknown): value is string {
  return typeof value === 'string' && /^\d+$/.test(value);
}

/** `BigInt` alone would also take "", " 1" and "0x1". */
export function parseDecimal(value: unknown): bigint {
  if (!isDecimal(value)) throw new Error('Invalid chat version');
  return BigInt(value);
}

/** Below zero when the first is the lower one. */
export function compareDecimals(one: string, other: string): number {
  const difference = BigInt(one) - BigInt(other);
  return difference === 0n ? 0 : difference < 0n ? -1 : 1;
}
