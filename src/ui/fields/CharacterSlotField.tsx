/*
 * Splits the value into characters and draws them as a row of boxes, while a transparent native
 * input stretched over the row holds the real text and the focus. The boxes are pure display: they
 * take no touches and are hidden from screen readers, which meet the labelled input instead. Typed
 * text leaves through `onChangeText` and comes back as `value`, from which the boxes are drawn
 * anew.
 */
import { StyleSheet, TextInput, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import { type AppTextFieldProps, type CharacterSlots, fieldAccess } from './textField';

/**
 * Accepts the props of an ordinary text field. Those without a meaning here, such as `helper` and
 * `clearable`, are picked out by name in the component so that they don't reach the native input
 * through `rest`.
 */
type CharacterSlotFieldProps = Omit<AppTextFieldProps, 'characterSlots'> & {
  slots: CharacterSlots;
};

/** Shows every character in a box of its own; the input that holds them lies over it, unseen. */
export function CharacterSlotField({
  ref,
  slots,
  label,
  value = '',
  disabled,
  editable,
  readOnly,
  onChangeText,
  style,
  testID = 'text-field',
  helper: _helper,
  error: _error,
  labelPlacement: _labelPlacement,
  clearable: _clearable,
  characterLimit: _characterLimit,
  inputStyle: _inputStyle,
  ...rest
}: CharacterSlotFieldProps) {
  const { courseUi } = useTheme().colors.semantic;
  // Boxes grow with enlarged text but don't shrink below 44 by 48 for smaller text; at a scale of
  // 1.5 they measure 66 by 72.
  const fontScale = Math.max(1, useFontScale());
  const access = fieldAccess({ disabled, editable, readOnly });
  // Spreading splits by code point, so an emoji stored as two UTF-16 units still fills a single
  // box.
  const characters = [...value];
  const typed = slots.incorrect
    ? { ink: courseUi.errorAction, outline: courseUi.errorAction, surface: courseUi.error }
    : { ink: courseUi.ink, outline: courseUi.primary, surface: courseUi.surface };

  // A value longer than `slots.count` gets extra boxes instead of losing characters. `rest` is
  // spread first on the input, so a caller can't bring back the soft keyboard or the caret.
  return (
    <View style={[styles.block, style]}>
      <View aria-hidden style={styles.slots}>
        {Array.from({ length: Math.max(slots.count, characters.length) }, (_, index) => {
          const character = characters[index];
          // The dashed box that the next character will fill. With 4 slots and 4 characters the
          // indexes end at 3, so a full row marks none.
          const next = access.editable && index === characters.length;
          return (
            <View
              // biome-ignore lint/suspicious/noArrayIndexKey: a slot is known by nothing but its place
              key={index}
              style={[
                styles.slot,
                { width: 44 * fontScale, height: 48 * fontScale },
                character === undefined
                  ? {
                      borderColor: next ? courseUi.primary : courseUi.outline,
                      backgroundColor: courseUi.surface,
                    }
                  : { borderColor: typed.outline, backgroundColor: typed.surface },
                next && styles.next,
              ]}
            >
              <AppText variant="body" style={[styles.character, { color: typed.ink }]}>
                {character}
              </AppText>
            </View>
          );
        })}
      </View>
      <TextInput
        {...rest}
        ref={ref}
        testID={testID}
        value={value}
        editable={access.editable}
        showSoftInputOnFocus={false}
        caretHidden
        autoCorrect={false}
        autoCapitalize="none"
        aria-label={label}
        aria-disabled={access.disabled}
        onChangeText={(text) => {
          // A change reported while the field is disabled or read-only is dropped here, whatever
          // the native input does.
          if (access.editable) onChangeText?.(text);
        }}
        style={styles.input}
      />
    </View>
  );
}

/**
 * `input` fills the whole block, so a touch on a box lands on the input. Its text and background
 * are transparent because the boxes below already show the characters.
 */
const styles = StyleSheet.create({
  block: { alignItems: 'center', justifyContent: 'center' },
  slots: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 6,
    pointerEvents: 'none',
  },
  slot: { borderWidth: 2, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  next: { borderStyle: 'dashed' },
  character: { fontSize: 24, lineHeight: 37.2, fontWeight: '800' },
  input: {
    ...StyleSheet.absoluteFill,
    fontSize: 24,
    color: 'transparent',
    backgroundColor: 'transparent',
  },
});
