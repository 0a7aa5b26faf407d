/*
 * Shows the question pending in `paymentChoice` as a sheet with one button per offered method, and
 * sends the answer back under the question's id. A press goes to `select`, which turns `visible`
 * false while the sheet stays mounted. Once the sheet reports that it has left, `exited` settles
 * the promise and the snapshot becomes null, which removes the sheet. Leaving the current scope,
 * or unmounting the host, cancels whatever is still open.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import CreditCard from 'lucide-react-native/icons/credit-card';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { useEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { MemberText } from '../member/MemberFeedback';
import { useMemberLanguage } from '../member/useMemberLanguage';
import { PlatformWalletButton } from './PlatformWalletButton';
import { type PaymentMethod, type PendingPaymentChoice, paymentChoice } from './paymentChoice';
import { WireDialog } from './WireDialog';
import { WireControl } from './wire';

const zh = {
  title: '选择支付方式',
  hint: '确认后直接进入所选渠道授权，真实付款逐笔确认',
  alipay: { label: '支付宝', detail: '前往支付宝完成付款' },
  card: { label: '银行卡', detail: '支持 Visa、Mastercard 等储蓄卡与信用卡' },
};

/**
 * Typed after `zh`, so a text added there and forgotten here fails to compile.
 */
const lo: typeof zh = {
  title: 'ເລືອກວິທີຈ່າຍ',
  hint: 'ຢືນຢັນແລ້ວຈະເຂົ້າສູ່ຊ່ອງທາງຈ່າຍເງິນໂດຍກົງ',
  alipay: { label: 'Alipay', detail: 'ຈ່າຍຜ່ານແອັບ Alipay ຢ່າງປອດໄພ' },
  card: { label: 'ບັດທະນາຄານ', detail: 'ຮອງຮັບບັດ Visa, Mastercard ແລະ ບັດເດບິດ/ເຄຣດິດ' },
};

/**
 * Ids listed here are drawn as the wallet button. Every other id becomes a `MethodCard`, where
 * anything but `alipay` gets the bank card texts and icon.
 */
const WALLETS: readonly PaymentMethod[] = ['google_pay', 'apple_pay'];

/** Asks what `paymentChoice` was told to ask. Mounted once, outside the navigation. */
export function PaymentChoiceHost() {
  // This subscription does more than redraw: the store counts its listeners and refuses a question
  // when there are none, so `choose` works only while a host is mounted.
  const choice = useSyncExternalStore(
    paymentChoice.subscribe,
    paymentChoice.snapshot,
    paymentChoice.snapshot,
  );
  const { subscribeScope, getScope } = feedbackStore;
  // The scope is read just to restart the effect below. That effect does nothing when it runs; it
  // returns `cancel` as its cleanup, which React calls when the scope changes and on unmount. With
  // no question open, `cancel` does nothing.
  const visit = useSyncExternalStore(subscribeScope, getScope, getScope);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a question ends with the visit to the screen that it was asked on.
  useEffect(() => paymentChoice.cancel, [visit]);
  // The key gives each question a fresh sheet. If question 2 follows question 1, React mounts a
  // new one instead of carrying over state from the sheet that was leaving.
  return choice ? <ChoiceSheet key={choice.id} choice={choice} /> : null;
}

/**
 * Both callbacks close over `id`, so a late event from an older sheet names the older question and
 * the store ignores it. Closing is an answer too: it selects null, and the promise still waits for
 * `onExited`.
 */
function ChoiceSheet({ choice: { id, methods, visible } }: { choice: PendingPaymentChoice }) {
  const { stitchWallet: pay } = useTheme().colors.semantic;
  const copy = useMemberLanguage().isLao ? lo : zh;
  return (
    <WireDialog
      visible={visible}
      title={copy.title}
      testID="payment-choice"
      onClose={() => paymentChoice.select(id, null)}
      onExited={() => paymentChoice.exited(id)}
    >
      <View
        style={[
          styles.hint,
          { backgroundColor: pay.activeSurface, borderColor: pay.activeOutline },
        ]}
      >
        <View aria-hidden>
          <ShieldCheck size={15} color={pay.active} />
        </View>
        <MemberText variant="caption" style={[styles.fill, styles.small, { color: pay.activeInk }]}>
          {copy.hint}
        </MemberText>
      </View>
      {methods.map((method) => {
        // The store keeps the first answer. Disabling the buttons once `visible` is false shows
        // the same rule on screen while the sheet leaves.
        const choose = () => paymentChoice.select(id, method);
        return WALLETS.includes(method) ? (
          <PlatformWalletButton key={method} disabled={!visible} onPress={choose} />
        ) : (
          <MethodCard
            key={method}
            method={method}
            copy={method === 'alipay' ? copy.alipay : copy.card}
            disabled={!visible}
            onPress={choose}
          />
        );
      })}
    </WireDialog>
  );
}

interface MethodCardProps {
  method: PaymentMethod;
  copy: { label: string; detail: string };
  disabled: boolean;
  onPress: () => void;
}

/**
 * The label names the button for a screen reader, while the detail line and the icons are hidden
 * from it. The test id is built from the method, so `card` gives `payment-choice-card`.
 */
function MethodCard({ method, copy, disabled, onPress }: MethodCardProps) {
  const { stitchWallet: pay } = useTheme().colors.semantic;
  // Shared by the card icon and the arrow, so that both carry the same tint and outline.
  const active = { backgroundColor: pay.activeSurface, borderColor: pay.activeOutline };
  return (
    <WireControl
      role="button"
      accessibilityLabel={copy.label}
      disabled={disabled}
      onPress={onPress}
      testID={`payment-choice-${method}`}
      style={[styles.card, { backgroundColor: pay.surface, borderColor: pay.outline }]}
    >
      <View style={styles.cardRow}>
        {method === 'alipay' ? (
          <View aria-hidden style={[styles.mark, { backgroundColor: pay.alipayBrand }]}>
            <AppText bold allowFontScaling={false} variant="h4" style={{ color: pay.heroText }}>
              支
            </AppText>
          </View>
        ) : (
          <View aria-hidden style={[styles.mark, styles.outlined, active]}>
            <CreditCard size={18} color={pay.active} />
          </View>
        )}
        <View style={[styles.fill, styles.texts]}>
          <MemberText variant="h4" bold style={{ color: pay.ink }}>
            {copy.label}
          </MemberText>
          <MemberText
            aria-hidden
            variant="caption"
            style={[styles.small, { color: pay.secondary }]}
          >
            {copy.detail}
          </MemberText>
        </View>
        <View aria-hidden style={[styles.arrow, styles.outlined, active]}>
          <ChevronRight size={15} color={pay.active} />
        </View>
      </View>
    </WireControl>
  );
}

/**
 * `minWidth: 0` together with `flex: 1` lets a long text shrink and wrap inside its row instead of
 * pushing the arrow out. The arrow is a circle because its radius, 14, is half of its 28 side.
 */
const styles = StyleSheet.create({
  hint: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderWidth: 1,
    borderRadius: 12,
  },
  fill: { flex: 1, minWidth: 0 },
  small: { fontSize: 12 },
  card: { minHeight: 62, borderWidth: 1, borderRadius: 18 },
  cardRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  outlined: { borderWidth: 1 },
  mark: { width: 40, height: 40, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  texts: { gap: 2 },
  arrow: {
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
