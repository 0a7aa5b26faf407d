/*
 * Draws the step in which the user checks an action before it runs. The confirmation supplies a
 * title, text lines and a run callback; the model supplies the copy, the busy flags and the store.
 * What kind of action it is gets read from the title by comparing it with the copy, so both must
 * come from the same language. The reason and the scenario are kept in the store while the page is
 * open and handed to run on submit. A gift the balance cannot cover gets a way to recharge instead
 * of the submit button.
 */
import { View } from 'react-native';
import { AppTextField } from '../../ui/fields/AppTextField';
import {
  Disc,
  Divided,
  Glyph,
  Heading,
  Hint,
  layout,
  WalletButton,
  WalletCard,
  WalletField,
  WalletNotice,
  WalletText,
} from '../kit';
import type { WalletModel } from '../state/useWallet';
import type { WalletConfirmation } from '../state/walletState';
import type { WalletCopy } from '../texts/walletCopy';

/**
 * The first word is the value stored as state.scenario, the second the copy key of its label. They
 * differ for 'processing', which is labelled with copy.progress.
 */
const SCENARIOS = [
  ['success', 'success'],
  ['failure', 'failure'],
  ['processing', 'progress'],
  ['timeout', 'timeout'],
] as const;

/**
 * Splits at the first ': ' only: 'Net: 5.00' has it at 3, so the label is 'Net' and the value,
 * from index 5, is '5.00'. A line without that separator, or starting with it, becomes a large
 * headline. The text is also the React key, so the lines of one confirmation have to differ.
 */
function renderLine(line: string, copy: WalletCopy, isGift: boolean) {
  const colon = line.indexOf(': ');
  if (colon > 0) {
    // Emphasis depends on the line starting with one of these labels exactly as the current copy
    // spells it.
    const strong = [copy.giftCost, copy.net, copy.coinsArrive, copy.cash].some((label) =>
      line.startsWith(label),
    );
    return (
      <WalletField
        key={line}
        label={line.slice(0, colon)}
        value={line.slice(colon + 2)}
        strong={strong}
      />
    );
  }
  return (
    <View key={line} style={layout.row}>
      {isGift && <Glyph name="local_florist" tint="error" size={24} />}
      <WalletText variant="h2" bold style={layout.free}>
        {line}
      </WalletText>
    </View>
  );
}

export function renderConfirmation(model: WalletModel, confirmation: WalletConfirmation) {
  const { copy, state, store, busy, giftIsShort } = model;
  const { title, lines, reason: asksReason } = confirmation;
  // This comparison drives the flower glyph, the disc symbol and both gift notices. Changing the
  // title of a gift confirmation without copy.giftConfirm would drop them all.
  const isGift = title === copy.giftConfirm;
  const unlessGift = asksReason ? 'assignment_return' : 'receipt_long';
  return (
    <>
      {giftIsShort && <WalletNotice tone="warning">{copy.insufficient}</WalletNotice>}
      <WalletCard>
        <Divided>
          <View style={layout.row}>
            <Disc symbol={isGift ? 'redeem' : unlessGift} />
            <Heading>{title}</Heading>
          </View>
          {lines.map((line) => renderLine(line, copy, isGift))}
          {giftIsShort && (
            <WalletField
              label={copy.balance}
              value={model.coins(model.account?.coin_balance ?? '0')}
            />
          )}
        </Divided>
      </WalletCard>
      {asksReason && (
        <>
          <AppTextField
            testID="wallet-refund-reason"
            label={copy.refundReason}
            accessibilityLabel={copy.reason}
            labelPlacement="top"
            multiline
            maxLength={500}
            disabled={busy}
            value={state.reason}
            onChangeText={(reason) => store.update({ reason })}
            inputStyle={{ minHeight: 96, fontSize: 18 }}
          />
          <WalletNotice>{copy.refundHint}</WalletNotice>
          <Hint>{copy.refundSubmitted}</Hint>
        </>
      )}
      {isGift && <WalletNotice>{copy.settleNotice}</WalletNotice>}
      {isGift && <Hint>{copy.noReverse}</Hint>}
      {confirmation.simulation && model.simulated && (
        <WalletCard>
          <Heading>{copy.scenario}</Heading>
          <View style={layout.wrap}>
            {SCENARIOS.map(([scenario, label]) => (
              <WalletButton
                key={scenario}
                fullWidth={false}
                title={copy[label]}
                variant={scenario === state.scenario ? 'primary' : 'secondary'}
                selected={scenario === state.scenario}
                disabled={busy}
                onPress={() => store.update({ scenario })}
              />
            ))}
          </View>
        </WalletCard>
      )}
      {giftIsShort ? rechargeFirst(model) : submitButton(model, confirmation)}
      <WalletButton
        variant="secondary"
        title={copy.dismiss}
        disabled={busy}
        onPress={store.closeConfirmation}
      />
    </>
  );
}

function rechargeFirst({ copy, busy, store, changeView }: WalletModel) {
  return (
    <>
      <Hint>{copy.retainGift}</Hint>
      <WalletButton
        title={copy.recharge}
        disabled={busy}
        onPress={() => {
          // Stored before the view changes, so the flag is already set when the recharge page is
          // drawn.
          store.update({ giftAfterRecharge: true });
          changeView('recharge');
        }}
      />
    </>
  );
}

function submitButton(
  { copy, state, operation, ready, busy, tradingClosed }: WalletModel,
  { title, reason, run }: WalletConfirmation,
) {
  // With an unknown outcome there is nothing to press that would run the action a second time; the
  // dismiss button below stays.
  if (operation.unknown) return null;
  // Calling something off needs neither rules nor a channel.
  const closed =
    title === copy.cancelOrder || title === copy.cancelConfirm ? !ready || busy : tradingClosed;
  // Where a reason is asked for, '   ' trims to nothing and keeps the button disabled. The text
  // handed to run is the untrimmed one.
  return (
    <WalletButton
      testID="wallet-confirm-submit"
      title={title}
      accessibilityLabel={copy.confirm}
      loading={operation.pending}
      disabled={closed || (reason === true && !state.reason.trim())}
      onPress={() => run(state.reason, state.scenario)}
    />
  );
}
