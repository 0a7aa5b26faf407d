/*
 * Gives the app's general button the wallet's colours, and adds a row that looks like a card and
 * leads to another page. The button works out its colours from variant, disabled and loading, then
 * hands everything else on to AppButton. The row does not use AppButton: it is a pressable that
 * borrows its surface from useCardLook.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppButton, type AppButtonProps } from '../../ui/button/AppButton';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { layout } from './layout';
import { WalletText } from './typography';
import { useCardLook } from './WalletCard';

/**
 * The kit's own variant type is left out and replaced, so only these three can be asked for.
 */
interface WalletButtonProps extends Omit<AppButtonProps, 'variant'> {
  variant?: 'primary' | 'secondary' | 'ghost';
  symbol?: MaterialSymbolName;
}

/**
 * The remaining props are spread after the defaults, so a caller can replace fullWidth, the
 * gradient or the leading icon. A leadingIcon that is passed in therefore takes the place of
 * symbol. Style and labelStyle are taken out first and put last in their lists, which lets single
 * values be overridden without losing the rest.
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
  // Ghost shares the second branch with secondary, but uses this ink for its symbol alone:
  // isTinted is false for it, so its label and ground stay as AppButton draws them.
  const color = variant === 'primary' ? walletPage.onAction : pay.activeInk;
  const backgroundColor = variant === 'primary' ? walletPage.actionEnd : pay.activeTonal;
  // A button that cannot be pressed keeps the kit's own pale look.
  const isTinted = variant !== 'ghost' && (!button.disabled || button.loading);
  return (
    <AppButton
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
 * The whole row is one button, and the chevron is just a sign, not a target of its own.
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
  // The card look is a hook called within the style list. It must stay outside any condition, as
  // here, so that it runs on each render.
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
      <View style={layout.free}>
        <WalletText bold>{title}</WalletText>
        {subtitle ? (
          <WalletText variant="caption" colorVariant="secondary">
            {subtitle}
          </WalletText>
        ) : null}
      </View>
      <View style={[styles.chevron, { backgroundColor: surfaceContainerLow }]}>
        <MaterialSymbol name="chevron_right" size={18} color={semantic.ui.chevron} />
      </View>
    </AppPressable>
  );
}

/**
 * With an icon a link is 42 + 2 × 12 padding + 2 × 1 border = 68 high, the same as minHeight, so
 * links with and without an icon line up.
 */
const styles = StyleSheet.create({
  button: { borderRadius: 16, borderWidth: 0, minHeight: 50 },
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
});
