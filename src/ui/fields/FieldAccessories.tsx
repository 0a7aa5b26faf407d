/*
 * Draws the row of icon buttons that belongs to a text field: clear, show or hide the password,
 * and copy. A button appears only if its handler is given, and the wording comes from `FIELD_COPY`
 * in the given language. No state is kept here; the owner holds the password's visibility and
 * passes it in as `revealed`.
 */
import { StyleSheet, View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../pressable/AppPressable';
import { MaterialSymbol, type MaterialSymbolProps } from '../symbols/MaterialSymbol';
import { FIELD_COPY } from './textField';

interface AccessoryProps {
  name: MaterialSymbolProps['name'];
  label: string;
  onPress: () => void;
  testID: string;
}

/**
 * The icon alone says nothing to a screen reader, so `label` becomes the button's accessible name.
 */
function Accessory({ name, label, onPress, testID }: AccessoryProps) {
  const { colors } = useTheme();
  return (
    <AppPressable
      role="button"
      aria-label={label}
      feedback="ripple"
      stateColor={colors.onSurfaceVariant}
      onPress={onPress}
      testID={testID}
      style={styles.button}
    >
      <MaterialSymbol name={name} size={20} color={colors.onSurfaceVariant} />
    </AppPressable>
  );
}

interface FieldAccessoriesProps {
  label: string;
  language: LanguageCode;
  testID: string;
  /** Those that are not on offer are left out. */
  onClear: (() => void) | undefined;
  onToggleVisibility: (() => void) | undefined;
  onCopy: (() => void) | undefined;
  /**
   * Whether the password is readable now. It picks both icon and label, which name what a press
   * will do: a revealed password offers `visibility_off` and the text for hiding. Without
   * `onToggleVisibility` it has no effect.
   */
  revealed: boolean;
  multiline: boolean;
}

export function FieldAccessories(props: FieldAccessoriesProps) {
  const { label, language, testID, onClear, onToggleVisibility, onCopy, revealed, multiline } =
    props;
  const copy = FIELD_COPY[language];
  // With nothing on offer there is no row at all, not an empty view that would still take part in
  // the field's layout.
  if (!onClear && !onToggleVisibility && !onCopy) return null;
  return (
    <View style={[styles.row, multiline && styles.besideFirstLine]}>
      {onClear && (
        <Accessory
          name="close"
          label={copy.clear(label)}
          onPress={onClear}
          testID={`${testID}-clear`}
        />
      )}
      {onToggleVisibility && (
        <Accessory
          name={revealed ? 'visibility_off' : 'visibility'}
          label={revealed ? copy.hidePassword : copy.showPassword}
          onPress={onToggleVisibility}
          testID={`${testID}-visibility`}
        />
      )}
      {onCopy && (
        <Accessory
          name="content_copy"
          label={copy.copy(label)}
          onPress={onCopy}
          testID={`${testID}-copy`}
        />
      )}
    </View>
  );
}

/**
 * `FloatingLabel` keeps 60 free at the end of an empty field with a button, which equals its usual
 * inset of 12 plus the button width of 48. Change the two together.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  besideFirstLine: { alignSelf: 'flex-start', marginTop: 3 },
  button: {
    width: 48,
    minHeight: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
