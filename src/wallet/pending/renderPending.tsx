import { View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { FeedbackBanner } from '../../ui/states/InlineFeedback';
import { StateView } from '../../ui/states/StateView';
import { isPendingOrder, type WalletOrder } from '../api/records';
import { ListRow, RowCard } from '../kit/ListRow';
import { Disc, Figure, Hint, layout, Section, Summary } from '../kit/parts';
import { WalletButton, WalletCard, WalletField, WalletNotice } from '../kit/pieces';
import { useTint } from '../kit/tints';
import { countText } from '../money/amounts';
import { scalar } from '../money/money';
import type { WalletModel } from '../state/useWallet';
import { recordTime } from '../texts/recordText';
import { pendingCopy as words } from './pendingCopy';
import { orderPrice, paymentLabel, pendingType } from './pendingText';

export function renderPendingTransaction({ copy, reads, rules, operation, store }: WalletModel) {
  const pages = reads.pendingOrders;
  return (
    <>
      <WalletPendingList
        minorUnitScale={rules?.minor_unit_scale}
        orders={pages.data?.pages.flatMap((page) => page.items) ?? []}
        unresolved={operation.unknown}
        loading={pages.isPending}
        error={pages.error}
        onOpen={(id) => store.update({ pendingOrderId: id, view: 'pendingConfirmation' })}
      />
      {pages.hasNextPage && (
        <WalletButton
          variant="secondary"
          title={copy.next}
          loading={pages.isFetchingNextPage}
          onPress={() => void pages.fetchNextPage()}
        />
      )}
    </>
  );
}

export function renderPendingConfirmation({
  copy,
  reads,
  rules,
  operation,
  state,
  canSend,
  changeView,
}: WalletModel) {
  const read = state.pendingOrderId === null ? null : reads.pendingOrder;
  if (!read && !operation.unknown) {
    return (
      <>
        <StateView kind="empty" title={operation.complete ? copy.accepted : copy.empty} />
        <WalletButton
          variant="secondary"
          title={copy.backToWallet}
          disabled={operation.pending}
          onPress={() => changeView('home')}
        />
      </>
    );
  }
  return (
    <WalletPendingDetail
      minorUnitScale={rules?.minor_unit_scale}
      order={read?.error ? undefined : read?.data}
      intent={read ? null : operation.unresolvedIntent}
      loading={read?.isPending ?? false}
      error={read?.error}
      busy={operation.pending}
      canSend={canSend}
      onQuery={() => void read?.refetch()}
      onRecover={operation.recover}
    />
  );
}

interface ReadProps {
  loading: boolean;
  error: unknown;
  minorUnitScale: number | undefined;
}

function ReadState({ loading, error }: Omit<ReadProps, 'minorUnitScale'>) {
  const { pick } = useText();
  if (loading) return <StateView kind="loading" />;
  return error ? <StateView kind="error" title={pick(words.failed)} /> : null;
}

interface ListProps extends ReadProps {
  orders: readonly WalletOrder[];
  unresolved: boolean;
  /** Null opens the command whose outcome is unknown. */
  onOpen: (id: string | null) => void;
}

function WalletPendingList({
  orders,
  unresolved,
  loading,
  error,
  minorUnitScale,
  onOpen,
}: ListProps) {
  const { pick, isLao } = useText();
  const { container } = useTint('warning');
  // A new order between two reads pushes an old one onto the next page as well.
  const pending = orders.filter(
    (order, index) =>
      isPendingOrder(order) && orders.findIndex(({ id }) => id === order.id) === index,
  );
  const first = unresolved ? null : pending[0]?.id;
  const isRead = !loading && !error;
  return (
    <View testID="wallet-pending-list" style={layout.column}>
      <WalletCard style={{ padding: 12, backgroundColor: container }}>
        <FeedbackBanner
          tone="warn"
          isLao={isLao}
          message={pick(words.notice)}
          action={
            first === undefined
              ? undefined
              : { label: pick(words.query), onPress: () => onOpen(first) }
          }
        />
      </WalletCard>
      <ReadState loading={loading} error={error} />
      <RowCard>
        {unresolved && (
          <ListRow
            chevron
            testID="wallet-pending-original"
            label={pick(words.unknown)}
            title={pick(words.unknown)}
            leading={<Disc symbol="hourglass_top" tint="warning" />}
            onPress={() => onOpen(null)}
          />
        )}
        {isRead &&
          pending.map((order) => (
            <ListRow
              key={order.id}
              chevron
              testID={`wallet-pending-order-${order.id}`}
              label={`${pick(words.recharge)} ${order.order_no}`}
              leading={<Disc symbol="schedule" tint="warning" />}
              title={pick(words.recharge)}
              lines={[recordTime(order.created_at)]}
              amount={`${countText(order.coin_amount)} Coins`}
              chip={{ text: paymentLabel(order, isLao) ?? pick(words.pending), tint: 'warning' }}
              note={orderPrice(order, minorUnitScale)}
              onPress={() => onOpen(order.id)}
            />
          ))}
      </RowCard>
      {isRead && first === undefined && <StateView kind="empty" title={pick(words.empty)} />}
      <Hint center>{pick(words.footer)}</Hint>
    </View>
  );
}

interface DetailProps extends ReadProps {
  order: WalletOrder | undefined;
  intent: { action: string } | null;
  busy: boolean;
  canSend: boolean;
  onQuery: () => void;
  onRecover: () => void;
}

function WalletPendingDetail({
  order,
  intent,
  loading,
  error,
  busy,
  canSend,
  minorUnitScale,
  onQuery,
  onRecover,
}: DetailProps) {
  const { pick, isLao } = useText();
  const resolved = order !== undefined && !isPendingOrder(order);
  const field = (label: keyof typeof words, value: string) => (
    <WalletField key={label} label={pick(words[label])} value={value} />
  );
  return (
    <View testID="wallet-pending-detail" style={layout.column}>
      <ReadState loading={loading} error={error} />
      {!loading && !error && (
        <>
          <Summary
            symbol={resolved ? 'receipt_long' : 'hourglass_top'}
            tint={resolved ? 'action' : 'warning'}
            title={pick(resolved ? words.resolved : words.pending)}
          >
            {order && <Figure text={`${countText(order.coin_amount)} Coins`} />}
            {order && <Hint>{orderPrice(order, minorUnitScale)}</Hint>}
          </Summary>
          <Section title={pick(words.details)}>
            {field('type', pick(words[pendingType(intent?.action)]))}
            {order ? (
              [
                field('amount', orderPrice(order, minorUnitScale)),
                field('coins', countText(order.coin_amount)),
                field('date', recordTime(order.created_at)),
                field('number', scalar(order.order_no)),
                field('state', paymentLabel(order, isLao) ?? scalar(order.status)),
              ]
            ) : (
              <Hint>{pick(words.unavailable)}</Hint>
            )}
          </Section>
        </>
      )}
      {!resolved && (
        <WalletNotice tone="warning">{pick(intent ? words.warning : words.notice)}</WalletNotice>
      )}
      {intent ? (
        <WalletButton
          testID="wallet-pending-recover"
          title={pick(words.recover)}
          loading={busy}
          disabled={busy || !canSend}
          onPress={onRecover}
        />
      ) : (
        <WalletButton
          testID="wallet-pending-query"
          title={pick(words.query)}
          loading={loading}
          disabled={loading || busy}
          onPress={onQuery}
        />
      )}
    </View>
  );
}
