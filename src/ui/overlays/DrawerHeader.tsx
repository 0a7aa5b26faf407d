/*
 * Provides the cancel and confirm controls for drawers that build their own layout. `DrawerHeader`
 * puts both around a title, while `DrawerCancel` is a single row; they share the `CANCEL` texts
 * and one style sheet. Both take the language from `useKitText`, and labels given by the caller
 * win over the built-in ones. They keep no state and close nothing: a press calls the owner's
 * handler, and the owner passes in `busy` and the disabled flags.
 */
import { StyleSheet, View } from 'react-native';
import type { TextPair } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DISABLED_STATE, OVERLAY_TOKENS, SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { useKitText } from '../../design/typography/useKitText';
import { AppPressable } from '../pressable/AppPressable';
import { DelayedActivityIndicator } from '../states/DelayedActivityIndicator';

const CANCEL: TextPair = ['取消', 'ຍົກເລີກ'];

interface DrawerHeaderProps {
  title: string;
  onCancel: () => void;
  onConfirm: () => void;
  cancelLabel?: string | undefined;
  confirmLabel?: string | undefined;
  /**
   * Blocks both actions and puts an activity indicator in place of the confirm label. It doesn't
   * dim the button; only `disabled` does that.
   */
  busy?: boolean | undefined;
  /** Disables the confirm action only. */
  disabled?: boolean | undefined;
  /**
   * Blocks cancel on its own: with `busy` and `disabled` false, confirm still works.
   */
  cancelDisabled?: boolean | undefined;
  /**
   * Tints the confirm label, its ripple and the busy indicator. `inkColor` does the same for the
   * title and the cancel action.
   */
  actionColor?: string | undefined;
  inkColor?: string | undefined;
  isLao?: boolean | undefined;
}

/** Cancel, title and confirm in one row, for drawers made by hand on `FeedbackModal`. */
export function DrawerHeader({
  title,
  onCancel,
  onConfirm,
  isLao,
  cancelLabel,
  confirmLabel: ownConfirmLabel,
  busy = false,
  disabled = false,
  cancelDisabled = false,
  actionColor: givenAction,
  inkColor: givenInk,
}: DrawerHeaderProps) {
  const { text, pick } = useKitText(isLao);
  const { colors } = useTheme();
  // Worked out once because it is used twice, as the visible text and as the `aria-label`. The
  // latter keeps the button's name while the indicator has replaced the text.
  const confirmLabel = ownConfirmLabel ?? text('确定', 'ຢືນຢັນ');
  // The theme's colours are fallbacks, for drawers that don't bring a palette of their own.
  const actionColor = givenAction ?? colors.primary;
  const inkColor = givenInk ?? colors.onSurface;
  return (
    <View style={styles.header}>
      <AppPressable
        feedback="ripple"
        stateColor={inkColor}
        role="button"
        disabled={busy || cancelDisabled}
        onPress={onCancel}
        style={styles.action}
      >
        <AppText m3Role="labelLarge" center style={{ color: inkColor }}>
          {cancelLabel ?? pick(CANCEL)}
        </AppText>
      </AppPressable>
      <AppText m3Role="titleMedium" center style={[styles.title, { color: inkColor }]}>
        {title}
      </AppText>
      <AppPressable
        feedback="ripple"
        stateColor={actionColor}
        role="button"
        aria-label={confirmLabel}
        aria-disabled={busy || disabled}
        aria-busy={busy}
        disabled={busy || disabled}
        onPress={onConfirm}
        style={[styles.action, disabled && styles.disabled]}
      >
        {busy ? (
          <DelayedActivityIndicator color={actionColor} />
        ) : (
          <AppText m3Role="labelLarge" center style={{ color: actionColor }}>
            {confirmLabel}
          </AppText>
        )}
      </AppPressable>
    </View>
  );
}

interface DrawerCancelProps {
  onPress: () => void;
  disabled?: boolean | undefined;
  label?: string | undefined;
  isLao?: boolean | undefined;
}

/** The cancel row that ends a hand-made menu. */
export function DrawerCancel({ onPress, disabled = false, isLao, label }: DrawerCancelProps) {
  // Falls back to the same pair as the header's cancel action, so both read alike unless a `label`
  // is given.
  const { pick } = useKitText(isLao);
  const { colors } = useTheme();
  return (
    <AppPressable
      feedback="ripple"
      role="button"
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.cancelRow,
        { borderTopColor: colors.outlineVariant },
        disabled && { opacity: DISABLED_STATE.contentOpacity },
      ]}
    >
      <AppText m3Role="labelLarge" center>
        {label ?? pick(CANCEL)}
      </AppText>
    </AppPressable>
  );
}

/**
 * The title fills what the two actions leave, so it is centred in the row only while both are
 * equally wide. Up to 64 the minimum width ensures that; with a cancel of 64 and a confirm of 90,
 * the middle of the title moves 13 towards cancel.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: SPACING.sm,
    gap: SPACING.xs,
  },
  action: {
    minWidth: 64,
    minHeight: OVERLAY_TOKENS.touchTarget,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACING.sm,
    borderRadius: SPACING.sm,
  },
  disabled: { opacity: 0.45 },
  title: { flex: 1 },
  cancelRow: {
    minHeight: OVERLAY_TOKENS.sheet.rowHeight,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
