import { parseIsoDateTime } from '../../core/i18n/isoDateTime';
import type { WalletRow } from '../api/records';
import type { Amount, FormatMoney } from '../money/amounts';
import { scalar } from '../money/money';
import { ledgerLabels } from '../texts/labels';
import { cashOf, coinText, type RecordView, recordTime, referenceOf } from '../texts/recordText';
import type { WalletCopy } from '../texts/walletCopy';

type Field = { label: string; value: string; strong?: boolean };

export interface ListedRecord {
  row: WalletRow;
  view: RecordView;
  copy: WalletCopy;
  isLao: boolean;
  /** The label of a status. */
  status: (code: unknown) => string;
  formatMoney: FormatMoney;
  /** Everything that the record holds, instead of what a list shows. */
  detail?: boolean;
}

const isPresent = (value: unknown) => value !== undefined && value !== null;

function ledgerFields(
  row: WalletRow,
  detail: boolean,
  isLao: boolean,
  format: (amount: Amount) => string,
): Field[] {
  return Object.entries(ledgerLabels).flatMap(([name, labels]) => {
    const value = row[name as keyof typeof ledgerLabels];
    const isChange =
      name === 'amount' || (name.endsWith('_delta') && !/^-?0+$/.test(String(value)));
    return isPresent(value) && (detail || isChange)
      ? [{ label: labels[isLao ? 1 : 0], value: format(value) }]
      : [];
  });
}

/** The lines of a record's card. A list shows what changed; the detail also what was before and after. */
export function recordFields(record: ListedRecord): Field[] {
  const { row, view, copy, isLao, status, detail = false } = record;
  const snapshot = row.rule_snapshot ?? row.snapshot;
  const cash = cashOf(row, record.formatMoney);
  const coins = (amount: Amount) => coinText(amount ?? '0', copy);
  const fields: Field[] = [];
  const add = (label: string, value: string, strong = false) =>
    fields.push({ label, value, strong });

  if (view === 'orders') {
    if (!detail) add(copy.cash, cash(row.total_minor));
    add(copy.coinsArrive, coins(row.coin_amount));
    add(copy.orderStatus, status(row.status));
    add(copy.payment, status(row.payment_status));
    add(copy.fulfillment, status(row.fulfillment_status));
    if (detail) add(copy.expiry, recordTime(row.expires_at));
    if (detail) add(copy.orderNumber, scalar(row.order_no));
  } else if (view === 'withdrawals') {
    add(copy.total, cash(row.gross_minor));
    add(copy.fee, cash(row.fee_minor));
    add(copy.net, cash(row.net_minor), true);
  } else if (view === 'sent' || view === 'received') {
    if (view === 'sent' || detail) add(copy.giftCost, coins(row.total_coin_cost));
    add(copy.giftIncome, cash(row.receiver_income_minor), view === 'received');
    if (detail) fields.push(...giftTerms(row, copy, cash));
  } else if (view === 'exchanges') {
    add(copy.total, cash(row.amount_minor));
    add(copy.coinsArrive, coins(row.coin_amount));
  } else if (view !== 'notifications') {
    fields.push(...ledgerFields(row, detail, isLao, view === 'coinLedger' ? coins : cash));
  }

  const version = snapshot?.version ?? snapshot?.rule_version;
  if (detail && isPresent(version)) add(copy.rules, scalar(version));
  if (detail && row.review_reason) add(copy.reason, scalar(row.review_reason));
  add(copy.created, recordTime(row.created_at));
  if (detail) add(copy.business, scalar(referenceOf(row) ?? row.id));
  return fields;
}

function giftTerms(row: WalletRow, copy: WalletCopy, cash: (amount: Amount) => string): Field[] {
  const { platform_share_minor: share, settlement_delay_seconds: delay } =
    row.rule_snapshot ?? row.snapshot ?? {};
  const settlesAt = Number(parseIsoDateTime(row.created_at)) + Number(delay ?? Number.NaN) * 1000;
  return [
    ...(isPresent(share) ? [{ label: copy.share, value: cash(share) }] : []),
    { label: copy.recipientName, value: scalar(row.receiver_user_id) },
    ...(Number.isFinite(settlesAt)
      ? [{ label: copy.estimatedSettlement, value: recordTime(new Date(settlesAt)) }]
      : []),
  ];
}
