// Amounts travel as integer texts and are reckoned in big integers; none ever becomes a float.
import { isAppError } from '../../core/errors/appError';
import { isOutcomeUnknown } from '../../core/errors/outcome';
import { plainNumber } from '../../core/i18n/typedSigns';

export const EMPTY = '—';
export const MINUS = '−';
const LARGEST_INPUT = 1_000_000_000_000n;

export function integer(text: string, signed = false): string {
  if (!(signed ? /^-?[1-9]\d*$/ : /^(0|[1-9]\d*)$/).test(text)) throw new Error('INVALID_INTEGER');
  return text;
}

function split(amount: string): [sign: string, digits: string] {
  return amount.startsWith('-') ? [MINUS, integer(amount.slice(1))] : ['', integer(amount)];
}

function checkScale(scale: number): void {
  if (!Number.isInteger(scale) || scale < 0 || scale > 8) throw new Error('INVALID_SCALE');
}

export function units(amount: string): string {
  const [sign, digits] = split(amount);
  return sign + digits.replace(/\B(?=(\d{3})+$)/g, ',');
}

export function money(amount: string, currency: string, scale: number): string {
  checkScale(scale);
  const [sign, digits] = split(amount);
  const padded = digits.padStart(scale + 1, '0');
  const point = padded.length - scale;
  const fraction = scale > 0 ? `.${padded.slice(point)}` : '';
  return `${currency} ${sign}${units(padded.slice(0, point))}${fraction}`;
}

export function minorInput(text: string): string {
  const trimmed = integer(text.trim());
  if (trimmed === '0' || BigInt(trimmed) > LARGEST_INPUT) throw new Error('INVALID_AMOUNT');
  return trimmed;
}

export function decimalAmountToMinor(text: string, scale: number): string {
  checkScale(scale);
  const [, whole, fraction = ''] = /^(0|[1-9]\d*)(?:\.(\d+))?$/.exec(plainNumber(text)) ?? [];
  if (whole === undefined || fraction.length > scale) throw new Error('INVALID_AMOUNT');
  return minorInput(BigInt(whole + fraction.padEnd(scale, '0')).toString());
}

export function scalar(value: unknown): string {
  if (value === null || value === undefined) return EMPTY;
  return typeof value === 'object' ? JSON.stringify(value) : String(value);
}

/** With these the payment side itself says that it does not know. */
const UNSETTLED_CODES = ['COMMERCE_RESULT_UNKNOWN', 'TIMEOUT', 'NETWORK_ERROR'];

/** Whether a command that failed so may have been carried out all the same. */
export function unknownResult(error: unknown): boolean {
  if (isAppError(error)) {
    return isOutcomeUnknown(error) || UNSETTLED_CODES.includes(error.code ?? '');
  }
  // What fails in the app's own code or storage has sent nothing, but for a request cut short.
  return error instanceof Error && ['TimeoutError', 'TypeError'].includes(error.name);
}
