import { parseIsoDateTime } from '../../ui/dateTime';
import type { WalletRow } from '../api/records';
import type { Amount } from '../money/amounts';
import { scalar } from '../money/money';
import { ledgerLabels } from '../texts/labels';
import { type RecordView, recordTime, referenceOf, type Wording } from '../texts/recordText';

type Field = { label: string; value: string; strong?: boolean };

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
export function recordFields(
  row: WalletRow,
  view: RecordView,
  detail: boolean,
  wording: Wording,
): Field[] {
  const { copy, isLao, walletStatusText: status } = wording;
  const snapshot = row.rule_snapshot ?? row.snapshot;
  const cash = (amount: Amount) => wording.cash(amount, row);
  const coins = (amount: Amount) => wording.coins(amount ?? '0');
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
    if (detail) fields.push(...giftTerms(row, wording));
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

function giftTerms(row: WalletRow, { copy, cash }: Wording): Field[] {
  const { platform_share_minor: share, settlement_delay_seconds: delay } =
    row.rule_snapshot ?? row.snapshot ?? {};
  const settlesAt = Number(parseIsoDateTime(row.created_at)) + Number(delay ?? Number.NaN) * 1000;
  return [
    ...(isPresent(share) ? [{ label: copy.share, value: cash(share, row) }] : []),
    { label: copy.recipientName, value: scalar(row.receiver_user_id) },
    ...(Number.isFinite(settlesAt)
      ? [{ label: copy.estimatedSettlement, value: recordTime(new Date(settlesAt)) }]
      : []),
  ];
}
