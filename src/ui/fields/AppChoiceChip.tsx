/*
 * Draws a small pill with a label that acts as a checkbox, a removable tag or plain text,
 * depending on which handler it gets. The handler decides the role, the icon and the spoken name,
 * while the colours of selection follow `selected` alone. Content and props are built once and
 * then placed in either a pressable or a plain view.
 */
import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import { useKitText } from '../../design/typography/useKitText';
import { useNameLines } from '../../design/typography/useNameLines';
import { AppPressable } from '../pressable/AppPressable';

interface AppChoiceChipProps {
  label: string;
  selected?: boolean | undefined;
  disabled?: boolean | undefined;
  /** Makes the chip a checkbox. */
  onPress?: (() => void) | undefined;
  /** Makes the chip a tag that a press removes; wins over `onPress`. */
  onRemove?: (() => void) | undefined;
  /** What a screen reader calls a removable chip. */
  removeLabel?: string | undefined;
  isLao?: boolean | undefined;
  testID?: string | undefined;
}

export function AppChoiceChip({
  label,
  selected = false,
  disabled = false,
  onPress,
  onRemove,
  removeLabel,
  isLao,
  testID,
}: AppChoiceChipProps) {
  const { colors } = useTheme();
  const fontScale = useFontScale();
  const height = chipHeight(useKitText(isLao).isLao, fontScale);
  const lines = useNameLines();
  const act = onRemove ?? onPress;

  // The check gives way to the cross on a removable chip, so there is one icon at most. Both are
  // hidden from screen readers.
  const content = (
    <>
      {selected && !onRemove && (
        <View aria-hidden>
          <Check size={16} color={colors.onSurface} />
        </View>
      )}
      <AppText m3Role="labelLarge" numberOfLines={lines} style={styles.label}>
        {label}
      </AppText>
      {onRemove && (
        <View aria-hidden>
          <X size={16} color={colors.onSurfaceVariant} />
        </View>
      )}
    </>
  );
  // A removable chip has the role of a button, so it carries no checked state. The height is a
  // minimum: a label that wraps makes the chip taller.
  const chip = {
    testID,
    'aria-label': onRemove ? (removeLabel ?? label) : label,
    'aria-disabled': disabled,
    'aria-checked': onRemove ? undefined : selected,
    style: [
      styles.chip,
      {
        minHeight: height,
        // A pill, as long as the label has one line.
        borderRadius: height / 2,
        backgroundColor: selected ? colors.primaryContainer : colors.surface,
        borderColor: selected
          ? colors.semantic.defaultButton.background
          : colors.semantic.controlOutline,
      },
      disabled && styles.disabled,
    ],
  };
  // The chip itself may be only 36 high. The view around it reserves 48, and the hit slop of 6
  // above and below lets 36 + 12 = 48 respond to a finger.
  return (
    <View style={styles.target} testID={testID && `${testID}-touch-target`}>
      {act ? (
        <AppPressable
          {...chip}
          role={onRemove ? 'button' : 'checkbox'}
          disabled={disabled}
          onPress={act}
          hitSlop={6}
        >
          {content}
        </AppPressable>
      ) : (
        // A pressable without a handler would be read out as disabled.
        <View {...chip} accessible accessibilityRole="text">
          {content}
        </View>
      )}
    </View>
  );
}

/**
 * The scaled height of one line plus 12 for the vertical padding, but at least 36. At scale 1 Lao
 * gives 24 + 12 = 36, and other text gives 32, raised to 36; at scale 2 they give 60 and 52.
 */
const chipHeight = (isLao: boolean, fontScale: number) =>
  Math.max(36, (isLao ? 24 : 20) * fontScale + 12);

const styles = StyleSheet.create({
  target: { minWidth: 48, minHeight: 48, maxWidth: '100%', justifyContent: 'center' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderWidth: 1,
    paddingHorizontal: 12,
    paddingVertical: 6,
  },
  disabled: { opacity: 0.5 },
  label: { flexShrink: 1 },
});
