import { View } from 'react-native';
import { Hint, layout, Summary, WalletButton, WalletNotice } from '../kit';
import type { WalletCopy } from '../texts/walletCopy';

export function WalletRefundUnavailable({
  copy,
  onOpenOrders,
}: {
  copy: WalletCopy;
  onOpenOrders: () => void;
}) {
  return (
    <View testID="wallet-refund-unavailable" style={layout.column}>
      <WalletNotice>{copy.refundRecordsUnavailable}</WalletNotice>
      <Summary symbol="receipt_long" title={copy.notOpen}>
        <Hint center>{copy.refundRecordsUnavailable}</Hint>
      </Summary>
      <WalletButton variant="secondary" title={copy.orders} onPress={onOpenOrders} />
    </View>
  );
}
