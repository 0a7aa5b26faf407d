import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import type { AccessibilityState, StyleProp, ViewStyle } from 'react-native';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { STATE_LAYER } from '../../design/tokens';
import { errorText } from '../member/errorText';
import { MemberText } from '../member/MemberFeedback';
import { useMemberLanguage } from '../member/useMemberLanguage';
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

export interface WireControlProps extends Omit<AppPressableProps, 'style' | 'disabled'> {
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
  const selected = state.selected === true || state.checked === true;
  const look: ViewStyle = {
    backgroundColor: selected ? pay.activeSurface : pay.surface,
    borderColor: selected ? pay.active : pay.divider,
    borderWidth: selected ? 2 : 1,
    opacity: disabled ? 0.5 : 1,
    boxShadow: [{ offsetX: 0, offsetY: 1, blurRadius: 3, color: pay.shadow }],
  };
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
        look,
        style,
        pressed && { opacity: STATE_LAYER.activeOpacity },
      ]}
    />
  );
}

export interface WireButtonProps {
  title: string;
  onPress: () => void;
  loading?: boolean | undefined;
  disabled?: boolean | undefined;
  variant?: 'primary' | 'secondary' | undefined;
  testID?: string | undefined;
}

export function WireButton({
  title,
  onPress,
  loading = false,
  disabled = false,
  variant = 'primary',
  testID,
}: WireButtonProps) {
  const { stitchWallet: pay } = useTheme().colors.semantic;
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

/** Nothing without a failure. */
export function WireError({ error }: { error?: unknown }) {
  const { text } = useMemberLanguage();
  const colors = useTheme().colors.status.error;
  if (!error) return null;
  return (
    <View style={[styles.error, { backgroundColor: colors.container, borderColor: colors.color }]}>
      <View style={styles.errorIcon}>
        <TriangleAlert size={16} color={colors.text} />
      </View>
      <MemberText
        role="alert"
        aria-live="polite"
        variant="bodySmall"
        style={[styles.errorText, { color: colors.text }]}
      >
        {errorText(error, text)}
      </MemberText>
    </View>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 46,
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: 14,
  },
  error: {
    flexDirection: 'row',
    gap: 10,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderWidth: 1,
    borderRadius: 14,
  },
  errorIcon: { paddingTop: 1 },
  errorText: { flex: 1 },
});
