import { View } from 'react-native';
import { BottomSheet } from '../../ui/overlays/BottomSheet';
import { isCredited } from '../api/records';
import { WalletButton } from '../kit';
import { payButton, renderRechargeOrder } from '../recharge/renderRechargeOrder';
import type { WalletModel } from '../state/useWallet';
import { commandNotices } from './notices';

/** The order that a recharge has just made, over the packs. */
export function OrderSheet({ model, visible }: { model: WalletModel; visible: boolean }) {
  const { copy, order, operation } = model;
  const done = (
    <WalletButton
      title={copy.rechargeDone}
      disabled={operation.pending}
      onPress={() => model.changeView('home')}
    />
  );
  return (
    <BottomSheet
      inline
      testID="wallet-order-sheet"
      visible={visible}
      title={copy.orderDetailTitle}
      backdropLabel={copy.back}
      closeLabel={copy.back}
      onClose={model.closeDetail}
      footer={order && (isCredited(order) ? done : payButton(model, order, 'wallet-recharge-pay'))}
    >
      <View style={{ gap: 12 }}>
        {commandNotices(model)}
        {order && renderRechargeOrder(model, order)}
      </View>
    </BottomSheet>
  );
}
