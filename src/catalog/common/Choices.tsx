/*
 * Lays out a wrapping row of buttons from a table of keys and labels and marks the one whose key
 * is chosen. It holds no choice itself: a press goes to the caller, and the mark moves only when a
 * new `chosen` comes back.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import type { AppButtonProps } from '../../ui/button/AppButton';
import { ChoiceButton } from './ChoiceButton';

interface ChoicesProps<Key extends string | number>
  extends Pick<AppButtonProps, 'variant' | 'size' | 'fullWidth' | 'disabled'> {
  /**
   * Keys must be unique, as they tell the buttons apart for React and in test ids.
   */
  options: readonly (readonly [key: Key, label: TextPair])[];
  chosen: Key;
  /**
   * Also called when the button already on is pressed.
   */
  onChoose: (key: Key) => void;
  /** Each button adds its key. */
  testID: string;
  style?: StyleProp<ViewStyle>;
}

/** Buttons of which one is on, in as many lines as they need. */
export function Choices<Key extends string | number>({
  options,
  chosen,
  onChoose,
  testID,
  style,
  ...look
}: ChoicesProps<Key>) {
  // In the buttons below, the caller's look follows the defaults and can replace them; key, title,
  // selection and test id come later and cannot be replaced.
  const { pick } = useText();
  return (
    <View style={[styles.choices, style]}>
      {options.map(([key, label]) => (
        <ChoiceButton
          variant="outlined"
          fullWidth={false}
          {...look}
          key={key}
          title={pick(label)}
          selected={key === chosen}
          onPress={() => onChoose(key)}
          testID={`${testID}-${key}`}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: LAYOUT_TOKENS.spacing.tight },
});
