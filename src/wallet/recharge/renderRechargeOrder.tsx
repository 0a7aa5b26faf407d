import { isCredited, type WalletOrder } from '../api/records';
import { Hint, Summary } from '../kit/parts';
import { WalletButton, WalletCard, WalletDivider, WalletField } from '../kit/pieces';
import { scalar } from '../money/money';
import type { WalletModel } from '../state/useWallet';

export function orderHeading({ copy, walletStatusText }: WalletModel, order: WalletOrder): string {
  if (isCredited(order)) return copy.rechargeSuccess;
  return order.status === 'pending_payment' ? copy.rechargePending : walletStatusText(order.status);
}

export function payButton(model: WalletModel, order: WalletOrder, testID?: string) {
  if (order.status !== 'pending_payment') return null;
  const title = model.isSimulated(order) ? model.copy.simulatedPay : model.copy.pay;
  return (
    <WalletButton
      testID={testID}
      symbol="schedule"
      title={title}
      disabled={model.tradingClosed}
      onPress={() => model.orderAction(order, 'simulate')}
    />
  );
}

/** The way back for somebody who came here because a gift cost more coins than they had. */
export function nextGiftButton({ state, copy, busy, returnToGift }: WalletModel) {
  return (
    state.giftAfterRecharge && (
      <WalletButton
        variant="secondary"
        title={copy.nextGift}
        disabled={busy}
        onPress={returnToGift}
      />
    )
  );
}

export function renderRechargeOrder(model: WalletModel, order: WalletOrder) {
  const { copy, otherCopy, coins, cash, account } = model;
  const done = isCredited(order);
  return (
    <>
      <Summary
        symbol={done ? 'check' : 'schedule'}
        tint={done ? 'success' : 'warning'}
        title={orderHeading(model, order)}
      >
        <Hint center>{done ? otherCopy.rechargeCompleteHint : copy.orderHint}</Hint>
      </Summary>
      <WalletCard>
        <WalletField
          strong={done}
          label={copy.rechargeAdded}
          value={`+${coins(order.coin_amount)}`}
        />
        <WalletField label={copy.cash} value={cash(order.total_minor, order)} />
        {done && (
          <WalletField label={copy.rechargeLatestBalance} value={coins(account?.coin_balance)} />
        )}
        <WalletDivider />
        <WalletField label={copy.rechargeOrderNumber} value={scalar(order.order_no)} />
      </WalletCard>
      {nextGiftButton(model)}
    </>
  );
}
