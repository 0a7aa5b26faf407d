/*
 * Draws one option of a list as a row that works as a radio button or a checkbox. The row keeps no
 * state: `checked` comes from the owner, a press only calls `onPress`, and the mark changes once
 * the owner passes a new `checked`. The same flag sets the row's background, the mark and what
 * assistive technology is told.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DISABLED_STATE, LIST_TOKENS, OVERLAY_TOKENS, SHAPE, SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { AppPressable } from '../pressable/AppPressable';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import { useStartsInView } from './sheetPlace';

const { iconSize, sheet } = OVERLAY_TOKENS;

interface ChoiceRowProps {
  title: string;
  /**
   * Shown under the title and also given as the accessibility hint, since the row's label is the
   * title alone. An empty string shows no second line.
   */
  description?: string | undefined;
  checked: boolean;
  /**
   * Gets no value. The owner must know which row was pressed and decide whether that selects or
   * toggles it.
   */
  onPress: () => void;
  /**
   * Sets the role and the shape of the mark, but enforces no rule: keeping a single radio row
   * checked is up to the owner.
   */
  mode?: 'radio' | 'checkbox' | undefined;
  disabled?: boolean | undefined;
  isLao?: boolean | undefined;
  testID?: string | undefined;
}

export function ChoiceRow({
  title,
  description,
  checked,
  onPress,
  mode = 'radio',
  disabled = false,
  isLao,
  testID,
}: ChoiceRowProps) {
  const { colors } = useTheme();
  const { defaultButton, secondaryButton, ui } = colors.semantic;
  const fill = defaultButton.background;
  // True for a checked radio row only. In a checkbox list several rows can be checked at once, so
  // no single one marks the place to start.
  const row = useStartsInView(checked && mode === 'radio');
  return (
    <AppPressable
      ref={row}
      role={mode}
      aria-label={title}
      accessibilityHint={description}
      aria-checked={checked}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      testID={testID}
      style={[
        styles.row,
        { backgroundColor: checked ? secondaryButton.background : ui.surface },
        disabled && { opacity: DISABLED_STATE.contentOpacity },
      ]}
    >
      <View style={styles.texts}>
        <AppText m3Role="bodyLarge" isLao={isLao}>
          {title}
        </AppText>
        {description ? (
          <AppText m3Role="bodyMedium" colorVariant="secondary" isLao={isLao}>
            {description}
          </AppText>
        ) : null}
      </View>
      <View
        aria-hidden
        style={[
          styles.indicator,
          { borderRadius: mode === 'radio' ? iconSize / 2 : 4 },
          checked ? { borderColor: fill, backgroundColor: fill } : { borderColor: colors.outline },
        ]}
      >
        {checked ? (
          <MaterialSymbol name="check" size={iconSize} color={defaultButton.text} />
        ) : null}
      </View>
    </AppPressable>
  );
}

/**
 * The mark is a square of `iconSize`, so the radio's radius of half that size makes it a circle,
 * while a checkbox gets corners of 4. The texts take the remaining width and keep the mark at the
 * far edge.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: sheet.rowHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.lg,
    borderRadius: SHAPE.sm,
    paddingHorizontal: LIST_TOKENS.horizontal,
    paddingVertical: SPACING.sm,
  },
  texts: { flex: 1 },
  indicator: {
    width: iconSize,
    height: iconSize,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
