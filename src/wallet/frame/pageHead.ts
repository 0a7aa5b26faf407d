// What the top bar shows for each state of the wallet. In every function the first match wins.
import type { TextChooser } from '../../core/i18n/useText';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { isPlainHome, type WalletState, type WalletView } from '../state/walletState';
import type { WalletCopy } from '../texts/walletCopy';

type Key = keyof WalletCopy;

/** These keep their title over an open record. */
const OVER_RECORDS: Partial<Record<WalletView, Key>> = {
  withdraw: 'withdrawTitle',
  exchange: 'exchangeTitle',
  refundRequest: 'requestRefund',
  refunds: 'rechargeRefund',
};
/** These keep their title over a confirmation. */
const OVER_CONFIRMATIONS: Partial<Record<WalletView, Key>> = {
  home: 'title',
  timeline: 'timelineTitle',
  recharge: 'rechargeTitle',
  orders: 'orders',
  exchanges: 'exchanges',
  withdrawals: 'withdrawals',
  sent: 'giftRecords',
  received: 'giftRecords',
  coinLedger: 'coinLedger',
  earnings: 'earnings',
};
/**
 * These are looked up last, so an open confirmation replaces their title with its own: 'send'
 * shows the send title until a confirmation opens. A view found in no table ends at
 * 'notifications'.
 */
const OTHERS: Partial<Record<WalletView, Key>> = {
  contacts: 'recipient',
  send: 'send',
  rewards: 'rewards',
};
const RECORD_TITLES = {
  order: 'orderDetailTitle',
  gift: 'giftDetail',
  withdrawal: 'withdrawalDetail',
} as const;
/**
 * Keyed by the ledger a row was opened from, not by the page beneath it. Sources left out here get
 * 'ledgerDetail'.
 */
const ROW_TITLES: Partial<Record<WalletView, Key>> = {
  coinLedger: 'coinDetail',
  exchanges: 'exchangeDetailTitle',
};

/** A recharge shows its order in a sheet, and stays beneath it. */
export const hasOrderSheet = ({ view, record }: WalletState): boolean =>
  view === 'recharge' && record?.kind === 'order';

/**
 * An open row is settled before anything else, and there a confirmation's title beats the row's.
 * Otherwise the tables decide: 'orders' with an order record gives orderDetailTitle, 'withdraw'
 * with the same record keeps withdrawTitle, and 'recharge' keeps rechargeTitle because its order
 * sits in a sheet.
 */
export function pageTitle(state: WalletState, copy: WalletCopy, text: TextChooser): string {
  const { view, row, record, confirmation } = state;
  if (row) return confirmation?.title ?? copy[ROW_TITLES[row.source] ?? 'ledgerDetail'];
  if (view === 'pendingConfirmation') return text('交易确认详情', 'ລາຍລະອຽດຢືນຢັນທຸລະກຳ');
  if (view === 'pendingTransaction') return text('待确认交易', 'ທຸລະກຳລໍຢືນຢັນ');
  const recordTitle = record && !hasOrderSheet(state) ? RECORD_TITLES[record.kind] : undefined;
  const own = OVER_RECORDS[view] ?? recordTitle ?? OVER_CONFIRMATIONS[view];
  return own ? copy[own] : (confirmation?.title ?? copy[OTHERS[view] ?? 'notifications']);
}

type History = { view: 'withdrawals' | 'exchanges' | 'orders'; symbol: MaterialSymbolName };

/**
 * The three forms are tested before the record, so each keeps its link to past entries even while
 * a record is open over it.
 */
export function barAction(state: WalletState): 'services' | 'refresh' | History | null {
  const { view, row, record } = state;
  if (isPlainHome(state)) return 'services';
  if (view === 'withdraw') return { view: 'withdrawals', symbol: 'receipt_long' };
  if (view === 'exchange') return { view: 'exchanges', symbol: 'schedule' };
  if (view === 'recharge') return { view: 'orders', symbol: 'receipt_long' };
  if (
    record ||
    row?.source === 'exchanges' ||
    ['timeline', 'orders', 'exchanges', 'refunds', 'withdrawals'].includes(view)
  )
    return null;
  // A row opened from a list such as coinLedger offers a refresh, while the bare list offers
  // nothing. Rows from 'exchanges' have already returned null above.
  return !row && ['sent', 'received', 'coinLedger', 'earnings'].includes(view) ? null : 'refresh';
}

/**
 * Unlike the title, this names a recharge's open order: the result is 'order' although the bar
 * still says recharge. A confirmation outranks everything, and a refund request hides the kind of
 * its record.
 */
export function pageName({ view, confirmation, record, row }: WalletState): string {
  if (confirmation) return 'confirmation';
  if (view === 'refundRequest') return 'refund-request';
  return record?.kind ?? (row ? 'ledger-detail' : view);
}
