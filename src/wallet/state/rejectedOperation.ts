import { walletApi } from '../api/walletApi';
import { minorInput } from '../money/money';
import { readCommandBody } from '../operation/commandBody';
import { errorCode } from '../texts/walletErrorMessage';
import { refundedOrder, type WalletStore } from './walletState';

/** After a refusal that is certain. A new quote is only shown, never sent by itself. */
export function rejectedOperation(store: WalletStore) {
  return async (error: unknown, action: string, body: unknown): Promise<void> => {
    const code = errorCode(error);
    const isOutdated = code === 'STALE_VERSION_CONFLICT';
    if (isOutdated || code === 'CONFLICT' || code === 'GIFT_NOT_ELIGIBLE')
      store.closeConfirmation();
    const refunded = refundedOrder(action);
    // It was asked for before a restart.
    if (refunded && code === 'CONFLICT') store.refundRequested(refunded);
    if (!isOutdated) return;
    store.dropQuote();
    store.update({ configurationChanged: true });
    if (action === 'exchange' && store.getSnapshot().view === 'exchange') {
      const { amount_minor = '' } = readCommandBody(body);
      await store.loadQuote(() => walletApi.quote('exchange', minorInput(amount_minor)));
    }
  };
}
