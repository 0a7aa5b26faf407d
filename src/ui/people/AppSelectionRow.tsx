/*
 * Draws one option of a single-choice list as a radio row with a title, an optional second line
 * and a round mark. The row holds no state: the caller passes `selected` and changes it in answer
 * to `onPress`. Selection changes colours, border and mark, while the measures are balanced so
 * that the row keeps its size.
 */
import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DISABLED_STATE, SHAPE, SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { AppPressable } from '../pressable/AppPressable';

interface AppSelectionRowProps {
  title: string;
  selected: boolean;
  onPress: () => void;
  /**
   * Undefined and an empty string both leave out the second line.
   */
  supportingText?: string | undefined;
  isLao?: boolean | undefined;
  disabled?: boolean | undefined;
  testID?: string | undefined;
  /**
   * Set on the mark only while the row is selected, so a test can find the chosen row by its
   * presence.
   */
  selectedIndicatorTestID?: string | undefined;
  /**
   * Falls back to the title. The supporting text is not added to it, so a caller that wants it
   * read out has to pass a label that includes it.
   */
  accessibilityLabel?: string | undefined;
}

/** One of several rows of which a person picks one. */
export function AppSelectionRow({
  title,
  selected,
  onPress,
  supportingText,
  isLao,
  disabled = false,
  testID,
  selectedIndicatorTestID,
  accessibilityLabel = title,
}: AppSelectionRowProps) {
  // The selected style is spread after `styles.row`, which lets its smaller paddings win. The
  // disabled opacity comes last and applies to selected and unselected rows alike.
  const { colors } = useTheme();
  return (
    <AppPressable
      role="radio"
      aria-label={accessibilityLabel}
      aria-selected={selected}
      aria-checked={selected}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      testID={testID}
      style={[
        styles.row,
        selected
          ? {
              backgroundColor: colors.primaryContainer,
              borderColor: colors.primary,
              ...SELECTED_BORDER,
            }
          : {
              backgroundColor: colors.surfaceContainerLow,
              borderColor: colors.outlineVariant,
              borderWidth: 1,
            },
        disabled && { opacity: DISABLED_STATE.contentOpacity },
      ]}
    >
      <View style={styles.texts}>
        <AppText
          medium
          m3Role="bodyLarge"
          colorVariant={selected ? 'onPrimaryContainer' : 'primary'}
          isLao={isLao}
        >
          {title}
        </AppText>
        {supportingText ? (
          <AppText m3Role="bodySmall" colorVariant="secondary" isLao={isLao}>
            {supportingText}
          </AppText>
        ) : null}
      </View>
      <View
        testID={selected ? selectedIndicatorTestID : undefined}
        style={[
          styles.indicator,
          selected
            ? { backgroundColor: colors.primary, borderColor: colors.primary }
            : { backgroundColor: colors.surface, borderColor: colors.outline },
        ]}
      >
        {selected && <Check aria-hidden {...MARK} color={colors.onPrimary} />}
      </View>
    </AppPressable>
  );
}

/**
 * Fits the 24 wide indicator: its border of 2 leaves 20 inside, so a mark of 16 has 2 to spare on
 * each side.
 */
const MARK = { size: 16, strokeWidth: 2.5 };

/** The thicker border takes its room from the padding, so that nothing moves on a tap. */
const SELECTED_BORDER = {
  borderWidth: 2,
  paddingHorizontal: SPACING.lg - 1,
  paddingVertical: SPACING.md - 1,
};

/**
 * The row has a minimum height, not a fixed one, so long or enlarged text can make it taller. The
 * indicator keeps its border of 2 in both states, so only its colours change when the row is
 * picked.
 */
const styles = StyleSheet.create({
  row: {
    width: '100%',
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: SPACING.lg,
    paddingHorizontal: SPACING.lg,
    paddingVertical: SPACING.md,
    borderRadius: SHAPE.lg,
  },
  texts: { flex: 1, gap: SPACING.xxs },
  indicator: {
    width: 24,
    height: 24,
    borderWidth: 2,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
