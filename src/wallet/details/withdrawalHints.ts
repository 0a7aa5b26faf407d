import type { WalletCopy } from '../texts/walletCopy';

export const isFinal = (status: string): boolean =>
  ['succeeded', 'failed', 'rejected', 'cancelled'].includes(status);

export function reviewHint(status: string): keyof WalletCopy {
  if (status === 'pending_review') return 'withdrawReviewHint';
  return status === 'rejected' || status === 'cancelled' ? 'withdrawReleased' : 'reviewed';
}

/** What has become of the frozen sum. */
export function frozenHint(status: string): keyof WalletCopy {
  if (status === 'unknown' || status === 'processing') return 'withdrawUnknown';
  if (status === 'pending_review') return 'withdrawPending';
  if (status === 'succeeded') return 'withdrawPaid';
  return isFinal(status) ? 'withdrawReleased' : 'withdrawalHint';
}
