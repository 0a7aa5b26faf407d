/*
 * Lets the user pick one gift and its quantity for the recipient chosen earlier. The choice lives
 * in the store as giftId and quantity; the cards write to it and read the result back through the
 * model, so they hold no state of their own. Only the chosen card shows the quantity row. The next
 * button passes the gift to model.chooseGift, and the other button returns to the contacts.
 */
import { StyleSheet, TextInput, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DISABLED_STATE } from '../../design/tokens';
import { AppPressable } from '../../ui/pressable/AppPressable';
import type { GiftItem } from '../api/records';
import {
  Disc,
  Glyph,
  Hint,
  layout,
  readStateView,
  Tile,
  WalletButton,
  WalletCard,
  WalletDivider,
  WalletField,
  WalletText,
} from '../kit';
import { canChooseGift } from '../state/facts';
import type { WalletModel } from '../state/useWallet';
import { catalogName, giftDescription, personName } from '../texts/recordText';

export function renderGiftSelection(model: WalletModel) {
  const { copy, recipient, gift } = model;
  const { catalog } = model.reads;
  // A catalog that is not read yet counts as an empty list. The read's pending flag and error go
  // to readStateView along with the emptiness, so that it can tell loading, failure and a truly
  // empty catalog apart.
  const gifts = catalog.data?.gifts ?? [];
  return (
    <>
      <WalletCard>
        <WalletField
          label={copy.recipientName}
          value={recipient ? personName(recipient, copy) : copy.emptyValue}
        />
        <WalletField label={copy.balance} value={model.coins(model.account?.coin_balance)} />
      </WalletCard>
      {readStateView(model, catalog.isPending, catalog.error, gifts.length === 0)}
      {gifts.map((each) => (
        <GiftCard key={each.id} gift={each} model={model} />
      ))}
      <Hint center>{copy.giftIconHint}</Hint>
      <WalletButton
        title={copy.nextGift}
        disabled={model.tradingClosed || !recipient || !gift}
        onPress={() => gift && model.chooseGift(gift)}
      />
      <WalletButton
        variant="secondary"
        title={copy.changeRecipient}
        disabled={model.busy}
        onPress={() => model.changeView('contacts')}
      />
    </>
  );
}

/**
 * A component rather than a render function because it calls useTheme, and hooks need a component
 * of their own when the number of cards changes.
 */
function GiftCard({ gift, model }: { gift: GiftItem; model: WalletModel }) {
  const { copy, isLao } = model;
  const { walletPage, stitchWallet } = useTheme().colors.semantic;
  // Compared with the gift the model resolved, not with the stored giftId. With no resolved gift,
  // no card is marked.
  const chosen = gift.id === model.gift?.id;
  const name = catalogName(gift, isLao);
  const description = giftDescription(gift, isLao);
  const cost = model.coins(gift.coin_cost);
  return (
    <WalletCard style={[styles.card, chosen && { borderColor: walletPage.actionEnd }]}>
      <AppPressable
        role="radio"
        aria-checked={chosen}
        accessibilityLabel={name}
        accessibilityHint={cost}
        disabled={model.busy || !canChooseGift(gift)}
        onPress={() => model.store.update({ giftId: gift.id })}
        style={layout.row}
      >
        <Tile symbol="local_florist" tint={chosen ? 'error' : 'muted'} size={44} />
        <View style={layout.free}>
          <WalletText variant="h4" bold>
            {name}
          </WalletText>
          <WalletText medium style={{ color: stitchWallet.active }}>
            {cost}
          </WalletText>
          <Hint>{`${copy.giftIncome} ${model.formatWalletAmount(gift.receiver_income_minor)}`}</Hint>
        </View>
        {chosen && <Glyph name="check_circle" tint="action" size={22} />}
      </AppPressable>
      {description !== null && <Hint>{description}</Hint>}
      {chosen && <WalletDivider />}
      {chosen && <Quantity model={model} />}
    </WalletCard>
  );
}

/**
 * The field keeps what was typed as text, so state.quantity can be '' or '0' while the user edits.
 * Only the two step buttons bring it into the range 1 to 99.
 */
function Quantity({ model: { copy, state, store, busy } }: { model: WalletModel }) {
  const { onSurface, semantic } = useTheme().colors;
  // Text that is no number counts as 0: '' and 'x' give 0, '7' gives 7, and '2.' gives 2.
  const count = Math.trunc(Number(state.quantity)) || 0;
  // The next value is clamped before it is stored. From an empty field, plus stores '1'; from '-5'
  // it would reach -4 and stores '1' as well. At 99 plus is disabled, and at 1 or below minus is.
  const step = (symbol: 'add' | 'remove', label: string, next: number, atEnd: boolean) => (
    <AppPressable
      role="button"
      accessibilityLabel={label}
      disabled={busy || atEnd}
      hitSlop={2}
      onPress={() => store.update({ quantity: String(Math.min(99, Math.max(1, next))) })}
      style={(busy || atEnd) && { opacity: DISABLED_STATE.contentOpacity }}
    >
      <Disc symbol={symbol} size={44} />
    </AppPressable>
  );
  // Two characters are enough for the upper limit of 99, so typing cannot pass it. The field is
  // locked while the model is busy, like the buttons beside it.
  return (
    <View style={layout.spread}>
      <Hint>{copy.quantity}</Hint>
      <View style={layout.wrap}>
        {step('remove', copy.decrement, count - 1, count <= 1)}
        <TextInput
          testID="wallet-gift-quantity"
          accessibilityLabel={copy.quantity}
          keyboardType="number-pad"
          maxLength={2}
          editable={!busy}
          value={state.quantity}
          onChangeText={(quantity) => store.update({ quantity })}
          style={[
            styles.quantity,
            { color: onSurface, borderColor: semantic.stitchWallet.outline },
          ]}
        />
        {step('add', copy.increment, count + 1, count >= 99)}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, gap: 10 },
  quantity: {
    width: 64,
    minHeight: 44,
    padding: 0,
    borderWidth: 1,
    borderRadius: 12,
    fontSize: 18,
    textAlign: 'center',
  },
});
