import { View } from 'react-native';
import { isCredited, type WalletOrder } from '../api/records';
import {
  CardGlow,
  Chip,
  Figure,
  Glyph,
  Heading,
  Hint,
  layout,
  Section,
  Summary,
  SupportLink,
  useTint,
  WalletButton,
  WalletCard,
  WalletField,
  WalletNotice,
} from '../kit';
import { withYuan } from '../money/amounts';
import { scalar } from '../money/money';
import { nextGiftButton, orderHeading, payButton } from '../recharge/renderRechargeOrder';
import type { WalletModel } from '../state/useWallet';
import { recordTime, statusTone } from '../texts/recordText';

export function renderOrderDetail(model: WalletModel, order: WalletOrder) {
  const { copy, busy, walletStatusText, orderAction } = model;
  const done = isCredited(order);
  const isUnpaid = order.status === 'pending_payment';
  const mayEnd = isUnpaid && !model.isConfirming(order);
  const refundRequested = model.isRefundRequested(order);
  const price = model.cash(order.total_minor, order);
  const coins = model.coins(order.coin_amount);
  const unlessDone = isUnpaid ? 'schedule' : 'help_outline';
  return (
    <>
      <Summary
        symbol={done ? 'check' : unlessDone}
        tint={statusTone(order.status)}
        title={orderHeading(model, order)}
      >
        <Figure text={`+${coins}`} />
        <Hint center>{`${copy.cash} ${price}`}</Hint>
      </Summary>
      {done && refundRequested && <WalletNotice>{copy.refundSubmitted}</WalletNotice>}
      <Section title={copy.transactionDetailsTitle}>
        <WalletField label={copy.cash} value={price} />
        <WalletField strong={done} label={copy.coinsArrive} value={coins} />
        <WalletField label={copy.orderNumber} value={scalar(order.order_no || null)} />
        <WalletField label={copy.created} value={recordTime(order.created_at)} />
        {!done && <WalletField label={copy.expiry} value={recordTime(order.expires_at)} />}
        <WalletField label={copy.payment} value={walletStatusText(order.payment_status || null)} />
        <WalletField
          label={copy.fulfillment}
          value={walletStatusText(order.fulfillment_status || null)}
        />
      </Section>
      {payButton(model, order)}
      {mayEnd && (
        <WalletButton
          variant="secondary"
          title={copy.cancelOrder}
          disabled={busy}
          onPress={() => orderAction(order, 'cancel')}
        />
      )}
      {done && !refundRequested && (
        <WalletButton
          variant="secondary"
          title={copy.requestRefund}
          disabled={model.tradingClosed}
          onPress={() => model.store.update({ view: 'refundRequest' })}
        />
      )}
      {mayEnd && (
        <WalletButton
          variant="ghost"
          title={copy.query}
          disabled={busy}
          onPress={() => orderAction(order, 'refresh')}
        />
      )}
      <SupportLink copy={copy} />
      {nextGiftButton(model)}
    </>
  );
}

export function renderRefundRequest(model: WalletModel, order: WalletOrder) {
  const { copy } = model;
  const amount = withYuan(model.cash(order.total_minor, order), '¥ ');
  const coins = model.coins(order.coin_amount);
  return (
    <>
      <WalletCard style={layout.centred}>
        <CardGlow />
        <Hint>{copy.refundAmountLabel}</Hint>
        <Figure text={amount} />
        <Chip tint="success" symbol="check_circle" text={copy.refundOriginalOrder} />
      </WalletCard>
      <Section title={copy.refundOrderDetails}>
        <WalletField label={copy.cash} value={amount} />
        <WalletField label={copy.coinsArrive} value={coins} />
        <Recovery label={copy.refundRecovery} value={`-${coins}`} />
        <WalletField strong label={copy.refundAmountLabel} value={amount} />
        <WalletField label={copy.refundChannel} value={copy.refundOriginalChannel} />
        <WalletField label={copy.refundArrival} value={copy.refundTiming} />
      </Section>
      <RefundRules title={copy.refundRuleTitle} rules={copy.refundHint} />
      {model.isRefundRequested(order) && <WalletNotice>{copy.refundSubmitted}</WalletNotice>}
    </>
  );
}

function Recovery(field: { label: string; value: string }) {
  const { container } = useTint('error');
  return (
    <View style={[layout.row, { padding: 12, borderRadius: 12, backgroundColor: container }]}>
      <Glyph name="help_outline" tint="error" />
      <View style={layout.free}>
        <WalletField {...field} tint="error" />
      </View>
    </View>
  );
}

function RefundRules({ title, rules }: { title: string; rules: string }) {
  return (
    <WalletCard style={{ gap: 6, backgroundColor: useTint('warning').container }}>
      <View style={layout.row}>
        <Glyph name="help_outline" tint="warning" />
        <Heading>{title}</Heading>
      </View>
      <Hint>{rules}</Hint>
    </WalletCard>
  );
}
