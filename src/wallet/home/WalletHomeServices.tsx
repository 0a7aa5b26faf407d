/*
 * Fills the bottom sheet that explains the wallet's assets and leads to its other pages. Whether
 * it is open is decided by servicesOpen in the store, which closing the sheet sets back to false.
 * The content depends on the account having been read: before that there is only a hint,
 * afterwards the earnings card and grouped service rows. Rows and buttons navigate through the
 * model's changeView.
 */
import { View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { BottomSheet } from '../../ui/overlays/BottomSheet';
import { AppPressable } from '../../ui/pressable/AppPressable';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import type { WalletEarnings } from '../api/records';
import {
  Cells,
  Disc,
  Figure,
  Glyph,
  Heading,
  Hint,
  layout,
  RowCard,
  SymbolHint,
  type Tint,
  WalletButton,
  WalletCard,
  WalletDivider,
  WalletNotice,
  WalletText,
} from '../kit';
import { currencyMark, withYuan } from '../money/amounts';
import type { WalletModel } from '../state/useWallet';
import type { WalletView } from '../state/walletState';

/** The sheet with the earnings and every service of the wallet. */
export function WalletHomeServices({ model }: { model: WalletModel }) {
  const { text, state, store } = model;
  return (
    <BottomSheet
      testID="wallet-home-services"
      visible={state.servicesOpen}
      title={text('资产与服务', 'ຊັບສິນ ແລະບໍລິການ')}
      backdropLabel={text('关闭钱包说明', 'ປິດ')}
      onClose={() => store.update({ servicesOpen: false })}
    >
      {renderHomeAssets(model)}
    </BottomSheet>
  );
}

/**
 * The flag decides between a neutral note about the simulation and a warning that the channel is
 * unavailable. Callers work out the flag themselves.
 */
export function channelNotice({ copy }: WalletModel, isSimulated: boolean) {
  return isSimulated ? (
    <WalletNotice>{copy.simulation}</WalletNotice>
  ) : (
    <WalletNotice tone="warning">{copy.unavailable}</WalletNotice>
  );
}

const homePair = (label: string) => (
  <WalletText variant="bodySmall" medium style={layout.shrink}>
    {label}
  </WalletText>
);

/**
 * Without an account there are no earnings to show, so a single hint stands in for the whole
 * content: loadHint if the wallet read failed, loading otherwise.
 */
function renderHomeAssets(model: WalletModel) {
  const { copy, text, account } = model;
  if (!account)
    return <Hint center>{model.reads.wallet.error ? copy.loadHint : copy.loading}</Hint>;
  // Builds one row that opens a view. The title is also the accessibility label, so a caption such
  // as the refund progress is seen but is not part of that label.
  const service = (
    title: string,
    symbol: MaterialSymbolName,
    view: WalletView,
    tint: Tint = 'muted',
    caption?: string,
  ) => (
    <AppPressable
      role="button"
      accessibilityLabel={title}
      onPress={() => model.changeView(view)}
      style={[layout.row, { minHeight: 60 }]}
    >
      <Disc symbol={symbol} tint={tint} />
      <View style={[layout.free, layout.spread]}>
        {homePair(title)}
        {caption !== undefined && <Hint>{caption}</Hint>}
      </View>
      <Glyph name="chevron_right" />
    </AppPressable>
  );
  // The channel notice appears only without a card channel. It speaks of a simulation if the model
  // is simulated and the rules have been read; until the rules are there, the warning is shown
  // instead.
  return (
    // The sheet's scroll view would cut the top marks of a Lao first line.
    <View style={{ gap: 12, paddingTop: 2 }}>
      <Hint>
        {text(
          '金币用于消费及赠礼，不能直接提现。提现使用独立的可用收益。',
          'ຫຼຽນຮ້ານຄ້າໃຊ້ຊື້ຂອງຂວັນ ແລະຖອນບໍ່ໄດ້. ຖອນໄດ້ຈາກລາຍຮັບທີ່ໃຊ້ໄດ້.',
        )}
      </Hint>
      {!model.cardChannel && channelNotice(model, model.simulated && model.rules !== undefined)}
      <EarningsCard model={model} earnings={account.earnings} />
      <Hint>{copy.transactionCategory}</Hint>
      <RowCard>
        {service(copy.orders, 'receipt_long', 'orders', 'success')}
        {service(copy.giftRecords, 'redeem', 'sent', 'error')}
        {service(copy.exchanges, 'currency_exchange', 'exchanges', 'action')}
        {service(copy.withdrawals, 'payments', 'withdrawals', 'warning')}
      </RowCard>
      <Hint>{copy.fundsCategory}</Hint>
      <RowCard>
        {service(copy.coinLedger, 'toll', 'coinLedger')}
        {service(copy.rewards, 'redeem', 'rewards')}
        {service(copy.earnings, 'account_balance_wallet', 'earnings')}
      </RowCard>
      <Hint>{copy.otherServices}</Hint>
      <RowCard>
        {service(text('待确认交易', 'ທຸລະກຳລໍຢືນຢັນ'), 'hourglass_top', 'pendingTransaction')}
        {service(copy.rechargeRefund, 'assignment_return', 'refunds', 'muted', copy.refundProgress)}
      </RowCard>
      <SymbolHint symbol="verified_user">{copy.securityNote}</SymbolHint>
    </View>
  );
}

function EarningsCard({ model, earnings }: { model: WalletModel; earnings: WalletEarnings }) {
  const { copy, cash, changeView } = model;
  const { colors } = useTheme();
  // The earnings' own currency comes first, then the one from the rules, then CNY, so the heading
  // and the mark have a code even when both are missing.
  const currency = earnings.currency ?? model.rules?.currency ?? 'CNY';
  // The name picks both the label and the amount: 'held' reads copy.held and earnings.held_minor.
  // The narrow union lets the compiler check that each such field exists. A new bucket therefore
  // needs an entry in the copy as well as a matching _minor field.
  const bucket = (name: 'pending' | 'frozen' | 'held') => ({
    label: copy[name],
    value: withYuan(cash(earnings[`${name}_minor`], earnings), '¥ '),
  });
  // The currency mark is drawn as a separate, smaller text, so the code is taken out of the
  // figure: 'CNY 12.50' becomes '12.50'. A text without that code and space stays as it is. The
  // two buttons follow different rules: exchanging depends on tradingClosed, while opening the
  // withdrawal page depends only on busy.
  return (
    <WalletCard testID="wallet-earnings">
      <Heading>{copy.myEarnings}</Heading>
      <View>
        <Hint>{`${copy.available} (${currency})`}</Hint>
        <View style={[layout.wrap, { alignItems: 'baseline', gap: 4 }]}>
          <WalletText variant="h3" bold>
            {currencyMark(currency)}
          </WalletText>
          <Figure text={cash(earnings.available_minor, earnings).replace(`${currency} `, '')} />
        </View>
      </View>
      <View style={layout.wrap}>
        <WalletButton
          fullWidth={false}
          symbol="sync_alt"
          title={copy.exchangeShort}
          disabled={model.tradingClosed}
          onPress={() => changeView('exchange')}
        />
        <WalletButton
          fullWidth={false}
          variant="secondary"
          symbol="account_balance"
          title={copy.withdrawShort}
          disabled={model.busy}
          onPress={() => changeView('withdraw')}
        />
      </View>
      <WalletDivider />
      <Cells
        cells={[
          bucket('pending'),
          { ...bucket('frozen'), color: colors.secondary },
          { ...bucket('held'), color: colors.tertiary, light: true },
        ]}
      />
    </WalletCard>
  );
}
