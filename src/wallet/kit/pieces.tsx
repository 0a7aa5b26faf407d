/*
 * Draws the small building blocks of the wallet screens, from cards, buttons and notices to label
 * rows, links and a loading placeholder. None of them holds state: texts and handlers come in
 * through props, and colours are read from the theme on each render. The card and the link share
 * one look through a hook, the notice takes its colours from useTint, and the skeleton wraps its
 * first blocks in the real card so that the outline matches. Fixed measures sit in the style sheet
 * at the end, and colours that depend on the theme are added inline after them.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppButton, type AppButtonProps } from '../../ui/button/AppButton';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { type Tone, useTint } from './tints';

/**
 * Reads the theme, so it is a hook and must run on every render, outside any condition. It gives
 * surface, border and shadow only; corner radius and padding stay with the user of the look, 22
 * and 20 for the card against 20 and 12 for the link.
 */
function useCardLook(): ViewStyle {
  const { ui, walletPage } = useTheme().colors.semantic;
  return {
    backgroundColor: ui.surface,
    borderColor: ui.divider,
    borderWidth: 1,
    boxShadow: [{ offsetX: 0, offsetY: 4, blurRadius: 16, color: walletPage.cardShadow }],
  };
}

export function WalletCard({
  children,
  style,
  testID,
}: {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}) {
  // The caller's style comes last and so wins over both the fixed measures and the card look.
  return (
    <View testID={testID} style={[styles.card, useCardLook(), style]}>
      {children}
    </View>
  );
}

/**
 * The inherited variant is taken out first, so that a caller can choose only among the three that
 * are drawn here.
 */
interface WalletButtonProps extends Omit<AppButtonProps, 'variant'> {
  variant?: 'primary' | 'secondary' | 'ghost';
  symbol?: MaterialSymbolName;
}

/**
 * The remaining props are spread after the defaults, so a caller can replace fullWidth, the
 * gradient or the leading icon, and a key passed as undefined clears the default too. The style
 * and labelStyle props are taken out beforehand and merged, because the spread would otherwise
 * drop the kit's own styles.
 */
export function WalletButton({
  variant = 'primary',
  symbol,
  style,
  labelStyle,
  ...button
}: WalletButtonProps) {
  const { colors } = useTheme();
  const { stitchWallet: pay, walletPage } = colors.semantic;
  const { isLao } = useText();
  // Colours the leading icon of every variant that can be pressed, but the label only when the
  // button is tinted. A ghost button therefore has an icon in this ink and a label in the colours
  // of AppButton.
  const color = variant === 'primary' ? walletPage.onAction : pay.activeInk;
  const backgroundColor = variant === 'primary' ? walletPage.actionEnd : pay.activeTonal;
  // A button that cannot be pressed keeps the kit's own pale look.
  const isTinted = variant !== 'ghost' && (!button.disabled || button.loading);
  // Loading outweighs disabled for the tint: a primary button with both set keeps its gradient,
  // while one that is only disabled gets neither gradient nor background from here.
  return (
    <AppButton
      isLao={isLao}
      variant={variant}
      fullWidth
      backgroundGradient={
        isTinted && variant === 'primary'
          ? [walletPage.actionStart, walletPage.actionEnd]
          : undefined
      }
      leadingIcon={
        symbol && (
          <MaterialSymbol
            name={symbol}
            size={18}
            color={button.disabled ? colors.outline : color}
          />
        )
      }
      {...button}
      style={[styles.button, isTinted && { backgroundColor }, style]}
      labelStyle={[isTinted && { color }, labelStyle]}
    />
  );
}

/**
 * Looked up by tone in WalletNotice, so a tone added to the Tone type needs an entry here as well.
 */
const NOTICE_SYMBOLS = {
  warning: 'schedule',
  error: 'error_outline',
  success: 'check_circle',
  info: 'info',
} as const;

/**
 * The polite live region lets a screen reader announce a changed text without cutting off what it
 * is reading; an error also gets the alert role. The compact form leaves out the symbol and cuts
 * the padding from 13 all round to 6 above and below and 10 at the sides.
 */
export function WalletNotice({
  children,
  tone = 'info',
  compact = false,
}: {
  children: string;
  tone?: Tone;
  compact?: boolean;
}) {
  // The border takes the tint's outline colour, while symbol and words share its text colour.
  const { container, color, text } = useTint(tone);
  return (
    <View
      aria-live="polite"
      role={tone === 'error' ? 'alert' : undefined}
      style={[
        styles.notice,
        compact && styles.compact,
        { backgroundColor: container, borderColor: color },
      ]}
    >
      {!compact && <MaterialSymbol name={NOTICE_SYMBOLS[tone]} size={18} color={text} />}
      <AppText variant="caption" style={[styles.free, { color: text }]}>
        {children}
      </AppText>
    </View>
  );
}

export interface WalletFieldProps {
  label: string;
  value: string;
  strong?: boolean;
  color?: string;
}

/**
 * Label and value form one accessible element, read in one go as "label: value" instead of as two
 * loose texts. The label takes the free width and the value at most 62% of the row, so a long
 * value wraps rather than squeezing the label out. Without a color the value keeps that of
 * AppText.
 */
export function WalletField({ label, value, strong = false, color }: WalletFieldProps) {
  return (
    <View accessible accessibilityLabel={`${label}: ${value}`} style={styles.field}>
      <AppText variant="bodySmall" colorVariant="secondary" style={styles.free}>
        {label}
      </AppText>
      <AppText
        variant={strong ? 'h3' : 'body'}
        bold={strong}
        style={[styles.value, color !== undefined && { color }]}
      >
        {value}
      </AppText>
    </View>
  );
}

/**
 * An empty subtitle counts as none. The ternary turns it into null, where a plain "and" would hand
 * the empty string to the surrounding View, and React Native accepts raw text only inside a Text
 * element.
 */
export function WalletLink({
  title,
  subtitle,
  icon,
  onPress,
}: {
  title: string;
  subtitle?: string;
  icon?: MaterialSymbolName;
  onPress: () => void;
}) {
  const { semantic, surfaceContainerLow } = useTheme().colors;
  return (
    <AppPressable
      role="button"
      accessibilityLabel={title}
      onPress={onPress}
      style={[styles.link, useCardLook()]}
    >
      {icon && (
        <View style={[styles.linkIcon, { backgroundColor: semantic.stitchWallet.activeSurface }]}>
          <MaterialSymbol name={icon} size={20} color={semantic.stitchWallet.active} />
        </View>
      )}
      <View style={styles.free}>
        <AppText bold>{title}</AppText>
        {subtitle ? (
          <AppText variant="caption" colorVariant="secondary">
            {subtitle}
          </AppText>
        ) : null}
      </View>
      <View style={[styles.chevron, { backgroundColor: surfaceContainerLow }]}>
        <MaterialSymbol name="chevron_right" size={18} color={semantic.ui.chevron} />
      </View>
    </AppPressable>
  );
}

/**
 * The value is drawn as it comes, so the caller formats it. The figure follows the reader's font
 * setting only up to 1.2 times its size.
 */
export function WalletAmount({ label, value }: { label: string; value: string }) {
  return (
    <View>
      <AppText variant="bodySmall" colorVariant="secondary">
        {label}
      </AppText>
      <AppText variant="hero" bold isNum maxFontSizeMultiplier={1.2}>
        {value}
      </AppText>
    </View>
  );
}

/**
 * The whole placeholder is one busy element with the label as its name, since the grey blocks
 * carry no text for a screen reader.
 */
export function WalletSkeleton({ label }: { label: string }) {
  const backgroundColor = useTheme().colors.semantic.ui.surfaceMuted;
  // A plain function called in the markup and not a component: one defined in here would be a new
  // type on every render and its blocks would be mounted anew.
  const block = (width: number | '100%', height: number) => (
    <View style={{ width, height, borderRadius: 10, backgroundColor }} />
  );
  return (
    <View accessible accessibilityLabel={label} aria-busy style={styles.skeleton}>
      <AppText colorVariant="secondary">{label}</AppText>
      <WalletCard>
        {block(100, 20)}
        {block(180, 48)}
        {block('100%', 48)}
      </WalletCard>
      {block(120, 16)}
      {block('100%', 56)}
      {block('100%', 16)}
      {block('100%', 16)}
    </View>
  );
}

/**
 * Sets no width, so it relies on a parent that lays out in a column and stretches its children; in
 * a row it would have no width at all.
 */
export function WalletDivider() {
  return (
    <View
      style={{
        height: StyleSheet.hairlineWidth,
        backgroundColor: useTheme().colors.semantic.ui.divider,
      }}
    />
  );
}

/**
 * The zero minimum width in free lets long text shrink and wrap instead of pushing its neighbours
 * out of the row. A radius of 14 makes the 28 wide chevron a full circle, but the 42 wide linkIcon
 * only a rounded square.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 22, padding: 20, gap: 14 },
  button: { borderRadius: 16, borderWidth: 0, minHeight: 50 },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 13,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
  },
  compact: { paddingVertical: 6, paddingHorizontal: 10 },
  free: { flex: 1, minWidth: 0 },
  field: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  value: { maxWidth: '62%', textAlign: 'right' },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 68,
    padding: 12,
    borderRadius: 20,
  },
  linkIcon: {
    width: 42,
    height: 42,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  chevron: {
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  skeleton: { gap: 20 },
});
