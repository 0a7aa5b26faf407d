import { AppPressable } from '../../ui/pressable/AppPressable';
import type { WalletRow } from '../api/records';
import { Glyph, layout, useTint, WalletText } from '../kit';
import type { WalletModel } from '../state/useWallet';

/** Says how many recharges are still to be confirmed, and opens the first. */
export function PendingOrders({
  model: { copy, selectRecord },
  orders,
}: {
  model: WalletModel;
  orders: readonly WalletRow[];
}) {
  const { container, text: color } = useTint('warning');
  const [first] = orders;
  if (!first) return null;
  const text = `${orders.length} ${copy.rechargePendingCount}`;
  return (
    <AppPressable
      role="button"
      testID="wallet-pending-orders"
      accessibilityLabel={text}
      onPress={() => selectRecord(first, 'orders')}
      style={[layout.row, { padding: 14, borderRadius: 16, backgroundColor: container }]}
    >
      <Glyph name="schedule" tint="warning" size={20} />
      <WalletText variant="bodySmall" style={[layout.free, { color }]}>
        {text}
      </WalletText>
      <WalletText variant="bodySmall" bold style={{ color }}>
        {copy.openPendingOrder}
      </WalletText>
      <Glyph name="chevron_right" tint="warning" />
    </AppPressable>
  );
}
