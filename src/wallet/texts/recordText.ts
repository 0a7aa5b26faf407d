import { formatDateTime, parseIsoDateTime } from '../../core/i18n/isoDateTime';
import {
  BUCKETS,
  type Bucket,
  type CoinPack,
  type GiftItem,
  type WalletRecipient,
  type WalletRow,
  type WalletRules,
} from '../api/records';
import { type Amount, bigOf, countText, type FormatMoney, moneyUnder } from '../money/amounts';
import { EMPTY, scalar } from '../money/money';
import { businessCopy, labelOf, statusCopy, statusLabel } from './labels';
import { type WalletCopy, walletCopy } from './walletCopy';

export type StatusTone = 'success' | 'warning' | 'error';

export const RECORD_VIEWS = [
  'sent',
  'received',
  'earnings',
  'coinLedger',
  'orders',
  'exchanges',
  'withdrawals',
  'notifications',
] as const;
export type RecordView = (typeof RECORD_VIEWS)[number];

/** 2025/03/07 08:05 */
export const recordTime = (value: unknown): string => formatDateTime(value).replaceAll('-', '/');

/** 03-07 08:05 */
export const shortTime = (value: unknown): string => formatDateTime(value).replace(/^\d+-/, '');

/** Equal times keep their order; those that cannot be read come last. */
export function newestFirst<Item>(items: readonly Item[], timeOf: (item: Item) => unknown): Item[] {
  return items
    .map((item) => ({
      item,
      at: parseIsoDateTime(timeOf(item))?.getTime() ?? Number.MIN_SAFE_INTEGER,
    }))
    .sort((one, other) => other.at - one.at)
    .map(({ item }) => item);
}

export function statusTone(status: unknown): StatusTone {
  if (['succeeded', 'paid', 'settled', 'available'].includes(String(status))) return 'success';
  return ['failed', 'rejected', 'reversed', 'held'].includes(String(status)) ? 'error' : 'warning';
}

const unlessBlank = (value: unknown) => (typeof value === 'string' && value.trim() ? value : null);

export const savedGiftName = (gift: WalletRow, isLao: boolean): string =>
  (isLao && unlessBlank(gift.rule_snapshot?.gift_name_lo)) || scalar(gift.gift_name_snapshot);

export const giftDescription = (gift: GiftItem, isLao: boolean): string | null =>
  unlessBlank(isLao ? gift.description_lo : gift.description);

export const catalogName = (item: CoinPack | GiftItem, isLao: boolean): string =>
  (isLao && item.name_lo) || item.name || EMPTY;

export const typeOf = (row: WalletRow): string =>
  String(row.business_type ?? row.entry_type ?? row.kind ?? row.event_type ?? '');

export const referenceOf = (row: WalletRow) =>
  row.business_id ?? row.reference_id ?? row.gift_send_id;

export function recordTitle(
  row: WalletRow,
  view: RecordView,
  isLao: boolean,
  copy: WalletCopy,
): string {
  if (view === 'sent' || view === 'received')
    return `${savedGiftName(row, isLao)} × ${scalar(row.quantity)}`;
  if (view === 'orders') return scalar(row.order_no ?? copy.orders);
  return labelOf(businessCopy, typeOf(row), isLao) ?? copy[view];
}

/** The first bucket that an earnings entry has moved, by how much, and what it then held. */
export function bucketChange(row: WalletRow): {
  bucket: Bucket;
  change: string;
  after: string | undefined;
} {
  const bucket = BUCKETS.find((name) => bigOf(row[`${name}_delta`])) ?? 'available';
  return {
    bucket,
    change: row[`${bucket}_delta`] ?? row.amount ?? '0',
    after: row[`${bucket}_after`],
  };
}

/** An amount in the currency and scale of its record. */
export function cashOf(row: WalletRow, formatMoney: FormatMoney): (amount: Amount) => string {
  const snapshot = row.rule_snapshot ?? row.snapshot;
  return (amount) =>
    formatMoney(
      amount,
      row.currency ?? snapshot?.currency,
      row.minor_unit_scale ?? snapshot?.minor_unit_scale,
    );
}

export const coinText = (amount: Amount, copy: WalletCopy): string =>
  bigOf(amount) === null ? EMPTY : `${countText(amount)} ${copy.coin}`;

/** How the wallet words things in one language, under the rules that it knows. */
export interface Wording {
  readonly isLao: boolean;
  readonly copy: WalletCopy;
  /** The other language's table, for the small second lines. */
  readonly otherCopy: WalletCopy;
  readonly formatWalletAmount: FormatMoney;
  readonly walletStatusText: (status: unknown) => string;
  readonly coins: (amount: Amount) => string;
  readonly cash: (amount: Amount, row: WalletRow) => string;
}

export function wordingFor(isLao: boolean, rules?: WalletRules): Wording {
  const copy = walletCopy[isLao ? 'lo' : 'zh'];
  const formatWalletAmount = moneyUnder(rules);
  return {
    isLao,
    copy,
    otherCopy: walletCopy[isLao ? 'zh' : 'lo'],
    formatWalletAmount,
    walletStatusText: (status) => statusLabel(statusCopy, status, isLao),
    coins: (amount) => coinText(amount, copy),
    cash: (amount, row) => cashOf(row, formatWalletAmount)(amount),
  };
}

export const manualTransferText = (isLao: boolean): string =>
  isLao ? 'ໂອນໂດຍພະນັກງານ' : '人工转账';

export const personName = (person: WalletRecipient | undefined, copy: WalletCopy): string =>
  person?.display_name || copy.unknownCounterparty;

/** A whole code point, so that an emoji stays one. */
export const initialOf = (name: string): string => [...name][0] ?? '';

export const coinChange = (row: WalletRow) =>
  ({ bucket: 'balanceAfter', change: row.amount ?? '0', after: row.balance_after }) as const;
