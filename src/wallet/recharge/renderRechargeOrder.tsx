import { useEffect, useEffectEvent, useState } from 'react';
import { isCredited, type WalletOrder } from '../api/records';
import { Hint, Summary, WalletButton, WalletCard, WalletDivider, WalletField } from '../kit';
import { scalar } from '../money/money';
import type { WalletModel } from '../state/useWallet';

export function orderHeading(model: WalletModel, order: WalletOrder): string {
  const { copy, walletStatusText } = model;
  if (isCredited(order)) return copy.rechargeSuccess;
  if (order.status !== 'pending_payment') return walletStatusText(order.status);
  return model.isConfirming(order) ? walletStatusText('unknown') : copy.rechargePending;
}

/** Pays an order; asks after one that may be paid, unless its command is still to be recovered. */
export function payButton(model: WalletModel, order: WalletOrder, testID?: string) {
  if (model.isConfirming(order)) {
    return model.operation.unknown ? null : (
      <WalletButton
        title={model.copy.query}
        disabled={model.busy}
        onPress={() => model.orderAction(order, 'refresh')}
      />
    );
  }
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
  const { copy, otherCopy, coins, cash } = model;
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
          tint={done ? 'action' : undefined}
          label={copy.rechargeAdded}
          value={`+${coins(order.coin_amount)}`}
        />
        <WalletField label={copy.cash} value={cash(order.total_minor, order)} />
        {done && <LatestBalance model={model} />}
        <WalletDivider />
        <WalletField quiet label={copy.rechargeOrderNumber} value={scalar(order.order_no)} />
      </WalletCard>
      {nextGiftButton(model)}
    </>
  );
}

/** Appears with the coins. Only a balance that is read from then on holds them. */
function LatestBalance({ model }: { model: WalletModel }) {
  const { copy, coins, account } = model;
  const { wallet } = model.reads;
  const [appearedAt] = useState(Date.now);
  const isOld = wallet.dataUpdatedAt <= appearedAt;
  const readAgain = useEffectEvent(() => void wallet.refetch());
  useEffect(() => readAgain(), []);
  return (
    <WalletField
      label={copy.rechargeLatestBalance}
      value={isOld ? copy.emptyValue : coins(account?.coin_balance)}
    />
  );
}
