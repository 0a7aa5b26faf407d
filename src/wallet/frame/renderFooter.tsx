/*
 * Chooses the main action from the view and whatever is open over it. A confirmation or a row
 * leaves no footer, since those pages cover the form. The buttons only call the model, which
 * carries the action on.
 */
import { isCredited } from '../api/records';
import { Hint, WalletButton } from '../kit';
import { packPrice } from '../money/amounts';
import type { WalletModel } from '../state/useWallet';

/** The button under the three forms; null on every other page. */
export function renderFooter(model: WalletModel) {
  const { copy, order, pack, tradingClosed } = model;
  const { view, confirmation, record, row, quote, quoteLoading, amount } = model.state;
  if (confirmation || row) return null;
  if (view === 'exchange' && !record) {
    // One button serves both steps: without a quote it asks for one, and once state.quote is set
    // it confirms that quote. Losing the quote brings the first step back.
    const step = quote
      ? {
          testID: 'wallet-exchange-confirm',
          title: copy.exchangeConfirm,
          onPress: model.confirmQuote,
        }
      : { testID: 'wallet-quote', title: copy.exchangeQuoteAction, onPress: model.getQuote };
    return (
      <WalletButton
        {...step}
        loading={quoteLoading}
        disabled={tradingClosed || quoteLoading || !amount.trim()}
      />
    );
  }
  if (view === 'refundRequest' && order && isCredited(order) && !model.isRefundRequested(order)) {
    return (
      <WalletButton
        testID="wallet-refund-request-submit"
        title={copy.refundApplyConfirm}
        disabled={tradingClosed}
        onPress={() => model.orderAction(order, 'refund')}
      />
    );
  }
  // On a recharge, an open record is tolerated only once its order is available.
  if (view !== 'recharge' || !pack || (record && !order)) return null;
  return (
    <>
      <WalletButton
        testID="wallet-recharge-submit"
        symbol="account_balance_wallet"
        title={`${copy.rechargeSubmit} ${packPrice(pack)}`}
        disabled={tradingClosed}
        onPress={() => model.choosePack(pack)}
      />
      <Hint center>{copy.rechargeTerms}</Hint>
    </>
  );
}
