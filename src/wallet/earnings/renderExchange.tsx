import { StyleSheet, TextInput, View } from 'react-native';
import { fmt } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../../ui/pressable/AppPressable';
import type { WalletRow } from '../api/records';
import {
  Cells,
  Chip,
  Figure,
  Glyph,
  Heading,
  Hint,
  layout,
  RecordId,
  Section,
  Summary,
  SymbolHint,
  WalletButton,
  WalletCard,
  WalletDivider,
  WalletField,
  WalletText,
} from '../kit';
import {
  type Amount,
  bigOf,
  converted,
  countText,
  currencyMark,
  exactRate,
  isScale,
  moneyText,
  withYuan,
} from '../money/amounts';
import type { WalletModel } from '../state/useWallet';
import { recordTime } from '../texts/recordText';
import type { WalletCopy } from '../texts/walletCopy';

const PRESETS = [5000n, 10000n];

const rateText = (copy: WalletCopy, currency: string, coins: Amount) =>
  fmt(copy.exchangeRateValue, { currency, coins: countText(coins), coin: copy.coin });

export function renderExchange(model: WalletModel) {
  const { copy, rules, coins, busy, store } = model;
  const { quote } = model.state;
  const earnings = model.account?.earnings;
  const currency = earnings?.currency ?? rules?.currency ?? 'CNY';
  const scale = [earnings?.minor_unit_scale, rules?.minor_unit_scale].find(isScale) ?? 2;
  const available = bigOf(earnings?.available_minor) ?? 0n;
  const label = (amount: Amount) => withYuan(moneyText(amount, currency, scale), '¥ ');
  const coinsFor = (amount: Amount) =>
    converted(amount, rules?.exchange_coin_units, rules?.exchange_minor_units);
  const rate = rateText(copy, currency, coinsFor(BigInt(10 ** scale)));
  const spent = bigOf(quote?.amount_minor);

  const preset = (amount: bigint, title: string) => (
    <WalletButton
      key={title}
      variant="secondary"
      fullWidth={false}
      title={title}
      disabled={busy || amount <= 0n}
      onPress={() => store.setAmount(moneyText(amount, currency, scale).replace(/^\S+ |,/g, ''))}
    />
  );
  const policy = <SymbolHint symbol="help_outline">{copy.exchangePolicyHint}</SymbolHint>;
  return (
    <>
      <WalletCard>
        <Cells
          cells={[
            { label: copy.exchangeBalance, value: label(available) },
            { label: copy.exchangeAvailableCoins, value: coins(coinsFor(available) ?? 0n) },
          ]}
        />
      </WalletCard>
      <WalletCard>
        <View style={layout.spread}>
          <View style={layout.shrink}>
            <Heading>{copy.exchangeInputTitle}</Heading>
            <Hint>{`${copy.amount} (${currency})`}</Hint>
          </View>
          <Chip tint="action" text={rate} />
        </View>
        <AmountField model={model} mark={currencyMark(currency)} placeholder={(0).toFixed(scale)} />
        <WalletDivider />
        <View style={layout.wrap}>
          {PRESETS.filter((amount) => scale >= 2 && amount <= available).map((amount) =>
            preset(amount, label(amount)),
          )}
          {preset(available, `${copy.exchangeAll} ${label(available)}`)}
        </View>
      </WalletCard>
      {quote?.kind === 'exchange' && (
        <Section
          mark="check_circle"
          title={copy.exchangeQuoteReview}
          aside={<Chip tint="success" text={rate} />}
        >
          <View>
            <Hint>{copy.coinsArrive}</Hint>
            <Figure tint="action" text={`+${coins(quote.coin_amount ?? '0')}`} />
            <Hint>{`${copy.exchangeSpentIncome} ${label(spent)}`}</Hint>
          </View>
          <WalletField
            label={copy.exchangeBalanceAfter}
            value={label(spent === null ? null : available - spent)}
          />
          {policy}
        </Section>
      )}
      {quote?.kind !== 'exchange' && policy}
    </>
  );
}

function AmountField({
  model,
  mark,
  placeholder,
}: {
  model: WalletModel;
  mark: string;
  placeholder: string;
}) {
  const { copy, state, store, busy } = model;
  const { onSurface, semantic } = useTheme().colors;
  return (
    <View style={layout.row}>
      <WalletText variant="h1" bold maxFontSizeMultiplier={1.3}>
        {mark}
      </WalletText>
      <TextInput
        testID="wallet-amount"
        accessibilityLabel={copy.amount}
        keyboardType="decimal-pad"
        maxLength={24}
        maxFontSizeMultiplier={1.3}
        editable={!busy}
        placeholder={placeholder}
        placeholderTextColor={semantic.placeholder}
        value={state.amount}
        onChangeText={store.setAmount}
        style={[layout.free, styles.amount, { color: onSurface }]}
      />
      {state.amount !== '' && (
        <AppPressable
          role="button"
          accessibilityLabel={copy.clear}
          disabled={busy}
          onPress={() => store.setAmount('')}
          style={layout.target}
        >
          <Glyph name="close" size={20} />
        </AppPressable>
      )}
    </View>
  );
}

export function renderExchangeDetail(model: WalletModel, row: WalletRow) {
  const { copy, rules, coins } = model;
  const copyExchangeId = () => model.copyId(row.id);
  const currency = row.currency ?? rules?.currency ?? 'CNY';
  const scale = row.minor_unit_scale ?? rules?.minor_unit_scale ?? 0;
  const { amount_minor: amount = '0', coin_amount: count = '0' } = row;
  const spent = withYuan(moneyText(amount, currency, scale));
  return (
    <>
      <Summary symbol="check" tint="success" title={copy.exchangeSuccess}>
        <Figure tint="action" text={`+${coins(count)}`} />
        <Chip tint="muted" text={`${copy.exchangeSpentIncome} ${spent}`} />
      </Summary>
      <Section
        title={copy.transactionDetailsTitle}
        aside={<Chip tint="success" symbol="check_circle" text={copy.exchangeComplete} />}
      >
        <WalletField label={copy.exchangeSpentIncome} value={spent} />
        <WalletField strong label={copy.coinsArrive} value={coins(count)} />
        <WalletField
          label={copy.exchangeRate}
          value={rateText(copy, currency, exactRate(count, amount, scale))}
        />
        <RecordId label={copy.exchangeRecordId} id={row.id} copy={copy} onCopy={copyExchangeId} />
        <WalletField label={copy.created} value={recordTime(row.created_at)} />
      </Section>
      <SymbolHint symbol="help_outline">{copy.exchangePolicyHint}</SymbolHint>
    </>
  );
}

const styles = StyleSheet.create({
  amount: { minHeight: 52, padding: 0, fontSize: 28, fontWeight: '600' },
});
