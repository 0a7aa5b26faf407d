/*
 * Builds the wallet's landing page from the balance card, a grid of shortcuts, the recent changes
 * and a link to support. Nearly every press goes through the model, either to change the view or
 * to open the services sheet by setting servicesOpen in the store. The one piece of state kept
 * here is whether the balance is visible. Both the card and the grid rearrange themselves on a
 * tight screen.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { Glyph, layout, useIsTight, WalletButton, WalletCard, WalletText } from '../kit';
import { bigOf, countText } from '../money/amounts';
import type { WalletModel } from '../state/useWallet';
import { RecentChanges } from './RecentChanges';

/**
 * Each entry holds the view to open, the copy key of its label and its symbol. The view also
 * serves as key and test id, so it must not repeat. View and label can differ: 'sent' is labelled
 * with giftRecords.
 */
const SHORTCUTS = [
  ['orders', 'orders', 'receipt_long'],
  ['sent', 'giftRecords', 'redeem'],
  ['exchanges', 'exchanges', 'currency_exchange'],
  ['withdrawals', 'withdrawals', 'payments'],
  ['coinLedger', 'coinLedger', 'toll'],
] as const;

/**
 * Five shortcuts at 20% fill one row. On a tight screen 33.3% puts three in the first row and
 * centres the other two below. The label's font scaling is capped at 1.6 because the columns are
 * this narrow.
 */
export function WalletHome({ model }: { model: WalletModel }) {
  const { copy, text } = model;
  const { walletPage } = useTheme().colors.semantic;
  const tight = useIsTight();
  const support = text('帮助与反馈', 'ຊ່ວຍເຫຼືອ ແລະ ຄຳຕິຊົມ');
  return (
    <>
      <BalanceCard model={model} />
      <WalletCard testID="wallet-home-shortcuts" style={styles.shortcuts}>
        {SHORTCUTS.map(([view, label, symbol]) => (
          <AppPressable
            key={view}
            role="button"
            testID={`wallet-home-${view}`}
            accessibilityLabel={copy[label]}
            onPress={() => model.changeView(view)}
            style={[styles.shortcut, { width: tight ? '33.3%' : '20%' }]}
          >
            <MaterialSymbol name={symbol} size={26} color={walletPage.actionEnd} />
            <WalletText variant="caption" center maxFontSizeMultiplier={1.6} style={layout.shrink}>
              {copy[label]}
            </WalletText>
          </AppPressable>
        ))}
      </WalletCard>
      <RecentChanges model={model} />
      <AppPressable
        role="button"
        testID="wallet-home-support"
        accessibilityLabel={support}
        onPress={model.openSupport}
        style={layout.target}
      >
        <WalletText variant="bodySmall" center style={{ color: walletPage.footerText }}>
          {support}
        </WalletText>
      </AppPressable>
    </>
  );
}

function BalanceCard({ model }: { model: WalletModel }) {
  const { copy, text, account, busy, ready, changeView } = model;
  const { walletPage, stitchWallet } = useTheme().colors.semantic;
  const { width } = useWindowDimensions();
  const tight = useIsTight();
  // Kept in the component, so a hidden balance is visible again after the card is mounted anew.
  const [shown, setShown] = useState(true);
  // A balance that cannot be read as a number shows the empty value without decimals. Otherwise
  // '.00' is fixed text behind the count, not a fraction taken from the account.
  const count = bigOf(account?.coin_balance);
  const balance = count === null ? copy.emptyValue : `${countText(count)}.00`;
  // Estimates the largest size that fits on one line, taking 72 off the width for spacing and 0.65
  // of the font size per character. At a width of 390, 12 characters give 318 / 7.8, about 40.8,
  // while 9 would give 54.4 and are held at 52. The mask has a fixed size, so it does not hint at
  // the length of the amount.
  const fontSize = shown ? Math.min(52, (width - 72) / (balance.length * 0.65)) : 44;
  // Hiding the balance also changes the accessibility label, otherwise a screen reader would still
  // speak the amount. System font scaling is off for the figure because its size was computed from
  // the window; adjustsFontSizeToFit may still shrink it to half. Withdrawing waits until the
  // model is ready, while recharging is held back only by busy.
  return (
    <WalletCard testID="wallet-home-balance" style={styles.card}>
      <AppPressable
        role="button"
        testID="wallet-home-help"
        accessibilityLabel={copy.coinHelp}
        onPress={() => model.store.update({ servicesOpen: true })}
        style={[styles.banner, { backgroundColor: walletPage.bannerSurface }]}
      >
        <MaterialSymbol name="verified_user" size={16} color={walletPage.bannerText} />
        <WalletText variant="bodySmall" style={[layout.shrink, { color: stitchWallet.active }]}>
          {text('资产与账户说明', 'ຄຳອະທິບາຍຊັບສິນ')}
        </WalletText>
        <MaterialSymbol name="chevron_right" size={16} color={walletPage.bannerText} />
      </AppPressable>
      <View style={styles.label}>
        <WalletText variant="h4" style={layout.shrink}>
          {copy.coinBalance}
        </WalletText>
        <AppPressable
          role="button"
          testID="wallet-home-visibility"
          aria-expanded={shown}
          accessibilityLabel={shown ? text('隐藏余额', 'ເຊື່ອງຍອດ') : text('显示余额', 'ສະແດງຍອດ')}
          onPress={() => setShown(!shown)}
          style={layout.target}
        >
          <Glyph name={shown ? 'visibility' : 'visibility_off'} size={20} />
        </AppPressable>
      </View>
      <WalletText
        testID="wallet-home-amount"
        accessibilityLabel={shown ? `${copy.coin}: ${balance}` : text('余额已隐藏', 'ເຊື່ອງຍອດແລ້ວ')}
        bold
        isNum
        center
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.5}
        allowFontScaling={false}
        style={{ fontSize, lineHeight: 64, color: walletPage.text }}
      >
        {shown ? balance : '••••'}
      </WalletText>
      <View style={[styles.actions, !tight && layout.row]}>
        <View style={!tight && layout.free}>
          <WalletButton
            variant="secondary"
            title={copy.withdrawShort}
            disabled={busy || !ready}
            onPress={() => changeView('withdraw')}
          />
        </View>
        <View style={!tight && layout.free}>
          <WalletButton
            title={copy.recharge}
            disabled={busy}
            onPress={() => changeView('recharge')}
          />
        </View>
      </View>
    </WalletCard>
  );
}

/**
 * The card has no padding so that the banner can reach its edges, and overflow cuts the banner at
 * the card's outline. The parts below bring their own spacing.
 */
const styles = StyleSheet.create({
  card: { padding: 0, gap: 0, borderWidth: 0, overflow: 'hidden' },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 16,
  },
  label: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 16,
    paddingLeft: 36,
  },
  actions: { gap: 10, padding: 20 },
  shortcuts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 0,
    padding: 6,
  },
  shortcut: {
    alignItems: 'center',
    gap: 6,
    paddingVertical: 12,
    paddingHorizontal: 2,
    borderRadius: 16,
  },
});
