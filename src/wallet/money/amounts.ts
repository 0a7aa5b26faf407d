// For drawing: whatever the server sent, nothing here throws. What cannot be read is "—".
import type { CoinPack, WalletRules } from '../api/records';
import { EMPTY, MINUS, money, units } from './money';

export type Amount = string | bigint | null | undefined;

export function bigOf(amount: Amount): bigint | null {
  const text = String(amount);
  return /^-?(0|[1-9]\d*)$/.test(text) ? BigInt(text) : null;
}

export const isScale = (scale: unknown): scale is number =>
  typeof scale === 'number' && Number.isInteger(scale) && scale >= 0 && scale <= 8;

export const isAboveZero = (amount: Amount): boolean => (bigOf(amount) ?? 0n) > 0n;
export const isBelowZero = (amount: Amount): boolean => (bigOf(amount) ?? 0n) < 0n;

export function negated(amount: Amount): bigint | null {
  const value = bigOf(amount);
  return value === null ? null : -value;
}

export function countText(amount: Amount): string {
  const value = bigOf(amount);
  return value === null ? EMPTY : units(value.toString());
}

type Currency = string | null | undefined;

export function moneyText(amount: Amount, currency: Currency, scale: unknown): string {
  const value = bigOf(amount);
  return value !== null && currency && isScale(scale)
    ? money(value.toString(), currency, scale)
    : EMPTY;
}

export type FormatMoney = (amount: Amount, currency?: Currency, scale?: number) => string;

/** A currency or scale that is left out is that of the rules. */
export const moneyUnder =
  (rules: WalletRules | undefined): FormatMoney =>
  (amount, currency, scale) =>
    moneyText(amount, currency ?? rules?.currency, scale ?? rules?.minor_unit_scale);

/** "CNY 6.00" as "¥6.00" or "¥ 6.00"; other currencies keep their code. */
export const withYuan = (text: string, mark: '¥' | '¥ ' = '¥'): string =>
  text.replace(/^CNY /, mark);

export const currencyMark = (currency: string): string => (currency === 'CNY' ? '¥' : currency);

/** The sign, then the size of the amount as `format` writes it. */
export function signed(amount: Amount, format: (size: Amount) => string, zeroSign = ''): string {
  const value = bigOf(amount);
  if (value === null) return EMPTY;
  if (value < 0n) return MINUS + format(-value);
  return (value > 0n ? '+' : zeroSign) + format(value);
}

/** Coins for one major unit, when that is a whole number. */
export function exactRate(coins: Amount, minor: Amount, scale: number): bigint | null {
  const [count, price] = [bigOf(coins), bigOf(minor)];
  if (count === null || price === null || price <= 0n || !isScale(scale)) return null;
  const scaled = count * BigInt(10 ** scale);
  return scaled % price === 0n ? scaled / price : null;
}

/** `amount × times ÷ by`, rounded down. */
export function converted(amount: Amount, times: Amount, by: Amount): bigint | null {
  const [value, factor, divisor] = [bigOf(amount), bigOf(times), bigOf(by)];
  return value === null || factor === null || !divisor ? null : (value * factor) / divisor;
}

export const packPrice = (pack: CoinPack): string =>
  withYuan(moneyText(pack.amount_minor, pack.currency, 2));

export function packCoins(pack: CoinPack): bigint | null {
  const [coins, bonus] = [bigOf(pack.coin_amount), bigOf(pack.bonus_coin_amount)];
  return coins === null || bonus === null ? null : coins + bonus;
}
