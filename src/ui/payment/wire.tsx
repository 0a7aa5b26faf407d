/*
 * Holds the shared look of the payment sheets: measures, a pressable card, a text button and an
 * error banner. `WireButton` is built on `WireControl`, which passes everything on to
 * `AppPressable`, and each layer's style is placed after the one beneath it so that it can
 * override it. Colours are read from the theme at render, which keeps the static style sheets free
 * of them.
 */
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import type { AccessibilityState, StyleProp, ViewStyle } from 'react-native';
import { StyleSheet } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { STATE_LAYER } from '../../design/tokens';
import { ErrorBanner, MemberText } from '../member/MemberFeedback';
import { AppPressable, type AppPressableProps } from '../pressable/AppPressable';

/** The measures of the payment sheets; colours come from the theme. */
export const wire = StyleSheet.create({
  page: { marginHorizontal: 16, marginTop: 12, marginBottom: 32, gap: 14 },
  group: { gap: 10 },
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  input: {
    minHeight: 50,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: 14,
    fontSize: 15,
  },
  control: {
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 16,
  },
  /** The layer behind a sheet. */
  dialog: { flex: 1, justifyContent: 'flex-end', paddingHorizontal: 12 },
  sheet: { flexShrink: 1, padding: 18, gap: 12, borderWidth: 1, borderRadius: 24 },
});

/**
 * `style` is narrowed to a plain value because the control needs the pressable's style function
 * for itself, to react to `pressed`.
 */
interface WireControlProps extends Omit<AppPressableProps, 'style' | 'disabled'> {
  disabled?: boolean | undefined;
  /** A selected or checked control stands out. */
  accessibilityState?: AccessibilityState | undefined;
  style?: StyleProp<ViewStyle>;
}

/** A card that can be pressed, and dims meanwhile. */
export function WireControl({
  disabled = false,
  accessibilityState: state = {},
  style,
  ...rest
}: WireControlProps) {
  const { stitchWallet: pay } = useTheme().colors.semantic;
  // `checked` may also be `'mixed'`; that does not count as selected here, though it is still
  // reported through `aria-checked`.
  const selected = state.selected === true || state.checked === true;
  // Comes after the base measures and before the caller's `style`, so a caller can replace any of
  // these, the border and the shadow included.
  const look: ViewStyle = {
    backgroundColor: selected ? pay.activeSurface : pay.surface,
    borderColor: selected ? pay.active : pay.divider,
    borderWidth: selected ? 2 : 1,
    opacity: disabled ? 0.5 : 1,
    boxShadow: [{ offsetX: 0, offsetY: 1, blurRadius: 3, color: pay.shadow }],
  };
  // The order of the styles matters, as later entries win. Unselected, a side takes 14 of padding
  // and 1 of border; selected, 13 and 2: 15 both times. A caller that sets its own padding or
  // border overrides this balance. The pressed opacity stands last, so it replaces the one in
  // `look`. The props after `rest` likewise win over the same names passed in.
  return (
    <AppPressable
      {...rest}
      feedback="none"
      disabled={disabled}
      aria-disabled={disabled}
      aria-busy={state.busy}
      aria-checked={state.checked}
      aria-expanded={state.expanded}
      aria-selected={state.selected}
      style={({ pressed }) => [
        wire.control,
        // The thicker border takes its room from the padding, so that nothing moves on a tap.
        selected && { paddingHorizontal: 13, paddingVertical: 11 },
        look,
        style,
        pressed && { opacity: STATE_LAYER.activeOpacity },
      ]}
    />
  );
}

interface WireButtonProps {
  title: string;
  onPress: () => void;
  loading?: boolean | undefined;
  disabled?: boolean | undefined;
  variant?: 'primary' | 'secondary' | undefined;
  testID?: string | undefined;
}

/**
 * While loading, the button is disabled and reported as busy. The visible title gains an ellipsis,
 * but the accessible label stays the bare title.
 */
export function WireButton({
  title,
  onPress,
  loading = false,
  disabled = false,
  variant = 'primary',
  testID,
}: WireButtonProps) {
  // The primary shadow appends two digits to `pay.active` as its alpha, which works only while
  // that colour is written as six hex digits.
  const { stitchWallet: pay } = useTheme().colors.semantic;
  // Any variant other than `secondary` counts as primary.
  const primary = variant !== 'secondary';
  return (
    <WireControl
      role="button"
      accessibilityLabel={title}
      accessibilityState={{ busy: loading }}
      disabled={disabled || loading}
      onPress={onPress}
      testID={testID}
      style={[
        styles.button,
        primary
          ? {
              backgroundColor: pay.active,
              borderColor: pay.active,
              boxShadow: [{ offsetX: 0, offsetY: 2, blurRadius: 6, color: `${pay.active}24` }],
            }
          : { backgroundColor: pay.surface, borderColor: pay.outline },
      ]}
    >
      <MemberText
        center
        m3Role="labelLarge"
        bold={primary}
        medium={!primary}
        style={{ color: primary ? pay.heroText : pay.ink }}
      >
        {loading ? `${title}…` : title}
      </MemberText>
    </WireControl>
  );
}

/**
 * The icon is given as a function, so the banner hands it the size and colour to draw with.
 */
export function WireError({ error }: { error?: unknown }) {
  return (
    <ErrorBanner
      error={error}
      iconSize={16}
      icon={(size, color) => <TriangleAlert size={size} color={color} />}
      style={styles.error}
    />
  );
}

/**
 * These override the measures of `wire.control`: a button is at least 46 high instead of 48, with
 * paddings of 16 and 10 instead of 14 and 12.
 */
const styles = StyleSheet.create({
  button: {
    minHeight: 46,
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: 14,
  },
  error: { borderWidth: 1 },
});
