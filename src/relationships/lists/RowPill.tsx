/*
 * Draws the small rounded button of the relationship rows. The tone decides both colours, and
 * being busy puts an activity indicator in the glyph's place and blocks presses. Sending, asking
 * and reporting are left to the caller.
 */
import type MessageCircle from 'lucide-react-native/icons/message-circle';
import { StyleSheet } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { joined } from '../../profile/fields/profileFields';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';

interface RowPillProps {
  readonly label: string;
  /** Whom it is about; a screen reader says it after the label. */
  readonly name?: string;
  /**
   * 'greenInk' and 'coral' must stay names of palette colours, because they are used as keys.
   * 'quiet' is no colour and is resolved separately.
   */
  readonly tone: 'greenInk' | 'coral' | 'quiet';
  /**
   * Typed after one icon to accept others of the same shape. The import is type-only, so it loads
   * no icon here.
   */
  readonly Glyph?: typeof MessageCircle;
  readonly disabled?: boolean;
  readonly busy?: boolean;
  readonly testID?: string;
  readonly onPress: () => void;
}

export function RowPill({ label, name, tone, Glyph, busy = false, ...pill }: RowPillProps) {
  const palette = useTheme().colors.semantic.mainTabs;
  const [backgroundColor, color] =
    tone === 'quiet' ? [palette.fill, palette.body] : [palette[tone], palette.onAccent];
  // Busy implies disabled, so a second press cannot repeat an action that is still running.
  const isOff = busy || pill.disabled === true;
  return (
    <AppPressable
      role="button"
      aria-label={joined([label, name])}
      aria-busy={busy}
      disabled={isOff}
      hitSlop={6}
      stateColor={color}
      testID={pill.testID}
      onPress={() => pill.onPress()}
      style={[styles.pill, { backgroundColor }, isOff && styles.off]}
    >
      {busy ? (
        <DelayedActivityIndicator size={14} color={color} />
      ) : (
        Glyph && <Glyph size={14} strokeWidth={2.2} color={color} />
      )}
      <Text medium style={[styles.label, { color }]}>
        {label}
      </Text>
    </AppPressable>
  );
}

/**
 * The height of 36 is a minimum so that larger fonts fit. With a hitSlop of 6 above and below, the
 * touch area is at least 48 high.
 */
const styles = StyleSheet.create({
  pill: {
    minWidth: 64,
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 999,
  },
  off: { opacity: 0.5 },
  label: { flexShrink: 1, fontSize: 13, lineHeight: 19 },
});
