import type { WalletOrder } from '../api/records';
import { moneyText } from '../money/amounts';
import { labelOf, statusCopy } from '../texts/labels';

export function pendingType(
  action: string | undefined = '',
): 'gift' | 'exchange' | 'withdraw' | 'referral' | 'refund' | 'recharge' {
  if (action === 'gift' || action === 'exchange') return action;
  // Whoever asks for money back must not be told that a purchase is sent again.
  if (/^order-.+-refund$/.test(action)) return 'refund';
  if (action.startsWith('referral-')) return 'referral';
  return /^((manual-)?withdraw$|(earnings-)?withdrawal-|usd-)/.test(action)
    ? 'withdraw'
    : 'recharge';
}

export function orderPrice(order: WalletOrder, walletScale: number | undefined): string {
  const own = order.snapshot?.minor_unit_scale;
  return moneyText(order.total_minor, order.currency, typeof own === 'number' ? own : walletScale);
}

export const paymentLabel = (order: WalletOrder, isLao: boolean) =>
  labelOf(statusCopy, order.payment_status || order.status, isLao);
