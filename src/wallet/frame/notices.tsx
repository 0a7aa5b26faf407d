import { useEffect, useState } from 'react';
import { Animated, Easing, View } from 'react-native';
import { isNetworkReadError } from '../../core/network/readErrors';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { channelNotice } from '../home/WalletHomeServices';
import {
  Glyph,
  Hint,
  layout,
  useTint,
  WalletButton,
  WalletCard,
  WalletNotice,
  WalletText,
} from '../kit';
import type { WalletModel } from '../state/useWallet';
import { walletErrorMessage } from '../texts/walletErrorMessage';

/** What stands above every page. While the order sheet is open, it tells of the command itself. */
export function renderNotices(model: WalletModel, sheetIsOpen: boolean) {
  const { copy, text, state, operation } = model;
  const { view, record, row } = state;
  const { wallet, catalog, capabilities } = model.reads;
  const isWithdrawing = view === 'withdraw' || record?.kind === 'withdrawal';
  const needsChannel =
    (wallet.data || catalog.data) &&
    !record &&
    !row &&
    (view === 'send' || view === 'notifications');
  // A record shows what a command has come to; a payment that was called off is no success.
  // Only of its refund an order knows nothing yet.
  const showsOwnResult =
    isWithdrawing ||
    view === 'exchanges' ||
    (record !== null && !state.refundsRequested.includes(record.id));
  // A lost connection is no news by itself, but the balance may be from before the last payment.
  const isStale =
    wallet.isPaused || isNetworkReadError(wallet.error)
      ? view === 'home' || view === 'recharge'
      : wallet.error !== null;
  return (
    <>
      {needsChannel && !model.cardChannel && channelNotice(model, model.simulated)}
      {model.restricted && <WalletNotice tone="error">{copy.restricted}</WalletNotice>}
      {wallet.data && (
        // Over the page: in the column it would move the buttons under a finger at every re-read.
        <View style={{ position: 'absolute', top: 14, right: 0 }}>
          <ReadFeedback
            hasContent
            fetching={wallet.isFetching}
            pending={wallet.isFetching || wallet.isPaused}
            error={wallet.error}
          />
        </View>
      )}
      {wallet.data && isStale && <WalletNotice tone="warning">{copy.staleData}</WalletNotice>}
      {capabilities.data?.environment === 'test' && !isWithdrawing && (
        <WalletNotice>
          {text('Stripe 测试模式，不产生真实收款。', 'Stripe ແບບທົດສອບ ບໍ່ເກັບເງິນຈິງ.')}
        </WalletNotice>
      )}
      {!sheetIsOpen && commandNotices(model)}
      {operation.complete && !operation.refreshFailed && !showsOwnResult && (
        <WalletNotice tone="success">{copy.accepted}</WalletNotice>
      )}
      {state.configurationChanged && (
        <>
          <WalletNotice tone="warning">{copy.configuration}</WalletNotice>
          <Hint>{copy.noAutoSubmit}</Hint>
        </>
      )}
      {state.formError && (
        <WalletNotice tone="error">
          {state.formError === 'tooSmall'
            ? text('金额太小，换不到金币。', 'ຈຳນວນນ້ອຍເກີນໄປ ແລກເປັນຫຼຽນບໍ່ໄດ້.')
            : copy[state.formError]}
        </WalletNotice>
      )}
    </>
  );
}

const asksToRecover = ({ operation, state }: WalletModel) =>
  operation.unknown && !['home', 'pendingTransaction', 'pendingConfirmation'].includes(state.view);

const showsError = ({ operation, giftIsShort, state }: WalletModel) =>
  Boolean(operation.error) && !operation.unknown && !giftIsShort && !state.configurationChanged;

/** Changes when there is new bad news at the top of the page; empty while there is none. */
export const badNews = (model: WalletModel): string =>
  [
    asksToRecover(model) && 'unknown',
    showsError(model) && 'error',
    model.state.configurationChanged && 'configuration',
    model.state.formError && `form ${model.state.refusals}`,
  ]
    .filter(Boolean)
    .join();

export function commandNotices(model: WalletModel) {
  const { copy, operation } = model;
  return (
    <>
      {operation.pending && (
        <WalletText aria-live="polite" center medium>
          {copy.processing}
        </WalletText>
      )}
      {operation.unknown && model.state.view === 'home' && <PendingStrip model={model} />}
      {asksToRecover(model) && (
        <>
          <WalletNotice tone="warning">{copy.unknown}</WalletNotice>
          <WalletButton
            testID="wallet-recover"
            title={copy.recover}
            loading={operation.pending}
            disabled={!model.canSend}
            onPress={operation.recover}
          />
        </>
      )}
      {showsError(model) && (
        <WalletNotice tone="error">{walletErrorMessage(operation.error, model.isLao)}</WalletNotice>
      )}
      {operation.refreshFailed && <WalletNotice tone="warning">{copy.refreshFailed}</WalletNotice>}
    </>
  );
}

function PendingStrip({ model: { copy, changeView } }: { model: WalletModel }) {
  const { container, text: color } = useTint('warning');
  const [opacity] = useState(() => new Animated.Value(1));
  useEffect(() => {
    const fade = (toValue: number) =>
      Animated.timing(opacity, {
        toValue,
        duration: 1000,
        easing: Easing.bezier(0.4, 0, 0.6, 1),
        isInteraction: false,
        useNativeDriver: true,
      });
    const pulse = Animated.loop(Animated.sequence([fade(0.5), fade(1)]));
    pulse.start();
    return () => pulse.stop();
  }, [opacity]);
  return (
    <WalletCard
      style={[
        layout.row,
        { paddingVertical: 2, paddingHorizontal: 14, backgroundColor: container },
      ]}
    >
      <Animated.View testID="wallet-pending-pulse" style={{ opacity }}>
        <Glyph name="hourglass_top" tint="warning" />
      </Animated.View>
      <WalletText variant="bodySmall" style={[layout.free, { color }]}>
        {copy.pendingTransaction}
      </WalletText>
      <AppPressable
        role="button"
        testID="wallet-pending-transaction-view"
        accessibilityLabel={copy.pendingTransactionView}
        onPress={() => changeView('pendingTransaction')}
        style={[layout.target, { flexDirection: 'row' }]}
      >
        <WalletText variant="bodySmall" bold style={{ color }}>
          {copy.pendingTransactionView}
        </WalletText>
        <Glyph name="chevron_right" tint="warning" />
      </AppPressable>
    </WalletCard>
  );
}
