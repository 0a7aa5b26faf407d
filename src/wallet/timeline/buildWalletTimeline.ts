// One list of everything that moved: the business records, and those ledger entries that none of
// them stands for.
import { calendarFields, dayNumber } from '../../core/i18n/calendar';
import { parseIsoDateTime } from '../../core/i18n/isoDateTime';
import { orderStatus, type WalletRow } from '../api/records';
import {
  type Amount,
  bigOf,
  isAboveZero,
  isBelowZero,
  negated,
  signed,
  withYuan,
} from '../money/amounts';
import type { TimelineSources } from '../state/useWalletReads';
import type { WalletRecordRef } from '../state/walletState';
import {
  newestFirst,
  type RecordView,
  recordTitle,
  type StatusTone,
  shortTime,
  statusTone,
  type Wording,
} from '../texts/recordText';

export interface WalletTimelineEntry {
  key: string;
  category: 'coins' | 'earnings' | 'both';
  icon: 'order' | 'gift' | 'gift-income' | 'exchange' | 'withdrawal' | 'ledger' | 'refund';
  title: string;
  date: string;
  amount: string;
  secondaryAmount?: string;
  status?: string;
  tone?: StatusTone;
  positive: boolean;
  createdAt: string;
  source: RecordView;
  row: WalletRow;
  target?: WalletRecordRef;
}

const EXPLAINED = {
  coinLedger: ['order_fulfillment', 'gift_send', 'earnings_exchange'],
  earnings: [
    'gift_income',
    'exchange',
    'withdrawal_freeze',
    'withdrawal_release',
    'withdrawal_payout',
  ],
};

export function buildWalletTimeline(
  sources: TimelineSources,
  wording: Wording,
  today: Date,
): WalletTimelineEntry[] {
  const { copy, isLao } = wording;
  const coins = (amount: Amount = '0') => signed(amount, wording.coins);
  const cash = (row: WalletRow, amount: Amount = '0') =>
    signed(amount, (size) => withYuan(wording.cash(size, row)));
  const statusOf = (status: unknown) => ({
    status: wording.walletStatusText(status),
    tone: statusTone(status),
  });
  const typeTitle = (business_type: string) =>
    recordTitle({ business_type }, 'earnings', isLao, copy);

  const dayNames = [copy.timelineToday, copy.timelineYesterday];
  const todaysNumber = dayNumber(calendarFields(today));

  function dateOf(time: unknown): string {
    const day = calendarFields(parseIsoDateTime(time) ?? Number.NaN);
    const name = dayNames[todaysNumber - dayNumber(day)];
    const date = shortTime(time);
    return name ? date.replace(/\S+/, name) : date;
  }

  const from = (
    row: WalletRow,
    source: RecordView,
    prefix: string,
    kind?: WalletRecordRef['kind'],
  ) => ({
    key: `${prefix}:${row.id}`,
    row,
    source,
    createdAt: row.created_at ?? '',
    date: dateOf(row.created_at),
    ...(kind && { target: { kind, id: String(row.id) } }),
  });

  /** Ledger entries never change, so what became of an income is told by the later ones. */
  function incomeStatus(gift: WalletRow) {
    const entry = (type: string) =>
      sources.earningsLedger.find(
        (row) => row.business_type === type && row.business_id === gift.id,
      );
    if (entry('gift_reversal')) return statusOf(gift.status);
    if (entry('settlement')) return statusOf('settled');
    const income = entry('gift_income');
    if (isAboveZero(income?.pending_delta))
      return { status: copy.timelinePending, tone: 'warning' as const };
    return {
      ...statusOf(isAboveZero(income?.available_delta) ? 'settled' : gift.status),
      tone: statusTone(gift.status),
    };
  }

  function ledger(
    rows: readonly WalletRow[],
    source: 'coinLedger' | 'earnings',
  ): WalletTimelineEntry[] {
    const isCoin = source === 'coinLedger';
    return rows
      .filter(
        (row) =>
          !EXPLAINED[source].includes(row.business_type ?? '') && bigOf(row.amount ?? '0') !== 0n,
      )
      .map((row) => ({
        ...from(row, source, isCoin ? 'ledger:coin' : 'ledger:earnings'),
        ...(row.business_type === 'settlement' && statusOf('settled')),
        category: isCoin ? 'coins' : 'earnings',
        icon: row.business_type === 'refund_recovery' ? 'refund' : 'ledger',
        title: recordTitle(row, source, isLao, copy),
        amount: isCoin ? coins(row.amount) : cash(row, row.amount),
        positive: !isBelowZero(row.amount),
      }));
  }

  const entries = [
    ...sources.orders.map(
      (row): WalletTimelineEntry => ({
        ...from(row, 'orders', 'order', 'order'),
        ...statusOf(orderStatus(row)),
        category: 'coins',
        icon: 'order',
        title: copy.recharge,
        amount: coins(row.coin_amount ?? row.snapshot?.coin_amount),
        positive: true,
      }),
    ),
    ...sources.sent.map(
      (row): WalletTimelineEntry => ({
        ...from(row, 'sent', 'gift-sent', 'gift'),
        ...statusOf(row.status),
        category: 'coins',
        icon: 'gift',
        title: typeTitle('gift_send'),
        amount: coins(negated(row.total_coin_cost)),
        positive: false,
      }),
    ),
    ...sources.received.map(
      (row): WalletTimelineEntry => ({
        ...from(row, 'received', 'gift-received', 'gift'),
        ...incomeStatus(row),
        category: 'earnings',
        icon: 'gift-income',
        title: typeTitle('gift_income'),
        amount: cash(row, row.receiver_income_minor),
        positive: !isBelowZero(row.receiver_income_minor),
      }),
    ),
    ...sources.exchanges.map(
      (row): WalletTimelineEntry => ({
        ...from(row, 'exchanges', 'exchange'),
        category: 'both',
        icon: 'exchange',
        title: typeTitle('exchange'),
        amount: coins(row.coin_amount),
        secondaryAmount: cash(row, negated(row.amount_minor)),
        positive: true,
      }),
    ),
    ...sources.withdrawals.map(
      (row): WalletTimelineEntry => ({
        ...from(row, 'withdrawals', 'withdrawal', 'withdrawal'),
        ...statusOf(row.status),
        category: 'earnings',
        icon: 'withdrawal',
        title: copy.withdrawShort,
        amount: cash(row, negated(row.gross_minor)),
        positive: false,
      }),
    ),
    ...ledger(sources.coinLedger, 'coinLedger'),
    ...ledger(sources.earningsLedger, 'earnings'),
  ];
  return newestFirst(entries, (entry) => entry.createdAt);
}
