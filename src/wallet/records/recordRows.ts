// What each list shows of a record, and the sums above the lists.
import { calendarFields } from '../../core/i18n/calendar';
import { formatDateTime, parseIsoDateTime } from '../../core/i18n/isoDateTime';
import { fmt } from '../../core/i18n/languageProfile';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import {
  isCredited,
  isPendingOrder,
  orderStatus,
  type WalletRecipient,
  type WalletRow,
} from '../api/records';
import type { ListRowProps, Tint } from '../kit';
import { type Amount, bigOf, isBelowZero, signed, withYuan } from '../money/amounts';
import { MINUS, scalar } from '../money/money';
import {
  bucketChange,
  coinChange,
  initialOf,
  recordTitle,
  shortTime,
  statusTone,
  typeOf,
  type Wording,
} from '../texts/recordText';

export interface RowLook extends Omit<ListRowProps, 'leading' | 'label' | 'onPress'> {
  symbol: MaterialSymbolName;
  tint: Tint;
  letter?: string | undefined;
}

type Symbols = readonly (readonly [RegExp, MaterialSymbolName])[];
const COIN_SYMBOLS: Symbols = [
  [/order/, 'toll'],
  [/gift/, 'redeem'],
  [/exchange/, 'sync_alt'],
  [/refund|reversal/, 'receipt_long'],
];
const EARNINGS_SYMBOLS: Symbols = [
  ...COIN_SYMBOLS.slice(1, 3),
  [/withdrawal/, 'account_balance'],
  [/settlement/, 'check'],
  ...COIN_SYMBOLS.slice(3),
];

export function orderRow(
  order: WalletRow,
  { copy, cash, coins, walletStatusText }: Wording,
): RowLook {
  const tint = statusTone(order.status);
  const isVoid = ['cancelled', 'expired', 'failed'].includes(String(order.status));
  return {
    symbol: 'credit_card',
    tint,
    title: copy.rechargeProduct,
    lines: [`${cash(order.total_minor, order)} · ${shortTime(order.created_at)}`],
    amount: isVoid ? coins('0') : `+${coins(order.coin_amount)}`,
    amountTint: isVoid ? 'muted' : 'success',
    struck: order.status === 'refunded',
    chip: {
      text: isCredited(order) ? copy.coinsCredited : walletStatusText(orderStatus(order)),
      tint,
    },
  };
}

export function giftRow(
  gift: WalletRow,
  view: 'sent' | 'received',
  wording: Wording,
  people: readonly WalletRecipient[],
): RowLook {
  const { copy, isLao, cash, coins, walletStatusText } = wording;
  const isSent = view === 'sent';
  const name = people.find(
    ({ user_id }) => user_id === (isSent ? gift.receiver_user_id : gift.sender_user_id),
  )?.display_name;
  return {
    symbol: 'redeem',
    tint: 'action',
    letter: name ? initialOf(name) : undefined,
    title: name || copy.unknownCounterparty,
    titleLines: 1,
    lines: [
      [copy[view], 'local_florist', recordTitle(gift, view, isLao, copy)],
      formatDateTime(gift.created_at),
    ],
    amount: isSent
      ? MINUS + coins(gift.total_coin_cost)
      : `+${withYuan(cash(gift.receiver_income_minor, gift))}`,
    amountTint: isSent ? undefined : 'success',
    chip: { text: walletStatusText(gift.status), tint: statusTone(gift.status) },
  };
}

export function exchangeRow(exchange: WalletRow, { copy, cash, coins }: Wording): RowLook {
  return {
    symbol: 'sync_alt',
    tint: 'success',
    title: copy.exchange,
    lines: [formatDateTime(exchange.created_at)],
    amount: `+${coins(exchange.coin_amount ?? '0')}`,
    amountTint: 'action',
    chip: { text: copy.exchangeComplete, tint: 'success' },
    note: MINUS + withYuan(cash(exchange.amount_minor, exchange)),
  };
}

function withdrawalLine(row: WalletRow, { copy, cash, walletStatusText }: Wording): string {
  const amount = withYuan(cash(row.net_minor, row));
  if (row.status === 'succeeded') return fmt(copy.withdrawActualArrival, { amount });
  if (row.status === 'pending_review' || row.status === 'processing')
    return fmt(copy.withdrawEstimatedArrival, { amount });
  return row.status === 'cancelled'
    ? copy.withdrawReleasedRow
    : scalar(row.review_reason || walletStatusText(row.status));
}

export function withdrawalRow(row: WalletRow, wording: Wording): RowLook {
  const tint = row.status === 'cancelled' ? 'muted' : statusTone(row.status);
  const line = withdrawalLine(row, wording);
  const time = shortTime(row.created_at);
  return {
    symbol: 'account_balance',
    tint,
    title: wording.copy.withdrawShort,
    ...(row.status === 'failed' || row.status === 'rejected'
      ? { problem: line, lines: [time] }
      : { lines: [line, time] }),
    amount: withYuan(wording.cash(row.gross_minor, row)),
    amountTint: tint === 'muted' ? tint : undefined,
    chip: { text: wording.walletStatusText(row.status), tint },
  };
}

export function ledgerRow(
  row: WalletRow,
  view: 'coinLedger' | 'earnings',
  { copy, isLao, cash, coins }: Wording,
): RowLook {
  const isCoin = view === 'coinLedger';
  const { bucket, change, after } = isCoin ? coinChange(row) : bucketChange(row);
  const format = (amount: Amount) => (isCoin ? coins(amount) : withYuan(cash(amount, row)));
  const isCredit = !isBelowZero(change);
  return {
    symbol:
      (isCoin ? COIN_SYMBOLS : EARNINGS_SYMBOLS).find(([word]) => word.test(typeOf(row)))?.[1] ??
      'help_outline',
    tint: isCredit ? 'success' : 'muted',
    title: recordTitle(row, view, isLao, copy),
    titleLines: 1,
    lines: [shortTime(row.created_at)],
    amount: signed(change, format, '+'),
    amountTint: isCredit ? 'success' : undefined,
    note: after === undefined || after === null ? undefined : `${copy[bucket]} ${format(after)}`,
  };
}

/** Wider than `isPendingOrder`: money that was taken counts, whatever the order's status. */
export const awaitsCoins = (order: WalletRow): boolean =>
  isPendingOrder(order) ||
  (order.payment_status === 'succeeded' && order.fulfillment_status !== 'succeeded');

/** The month of the first row, and what the rows of that month add up to. */
export function monthTotal(rows: readonly WalletRow[]) {
  const monthOf = (row: WalletRow | undefined) => {
    const fields = calendarFields(parseIsoDateTime(row?.created_at) ?? Number.NaN);
    return fields && { year: fields.year, month: fields.month };
  };
  const first = monthOf(rows[0]);
  const sum = rows.reduce((total, row) => {
    const own = monthOf(row);
    return first && own?.year === first.year && own.month === first.month
      ? total + (bigOf(row.gross_minor) ?? 0n)
      : total;
  }, 0n);
  return { month: first, sum };
}
