import { type ComponentType, type ReactNode, type Ref, useState } from 'react';
import { type ColorValue, StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { FONT_FAMILIES } from '../../design/typography/scripts';
import { useFontScale } from '../../design/typography/useFontScale';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { useTypedText } from '../../ui/fields/useTypedText';
import { AppPressable } from '../../ui/pressable/AppPressable';

type Glyph = ComponentType<{ size?: number; color?: ColorValue }>;

const TYPED = {
  zh: { fontFamily: FONT_FAMILIES.zh, fontSize: 14, lineHeight: 20 },
  lo: { fontFamily: FONT_FAMILIES.laoRegular, fontSize: 16, lineHeight: 26 },
} as const;

/** In sizes of the font: the least that a text gets, and enough for a code of six digits. */
const SHORTEST_TEXT = 3.7;

interface EntryFieldProps extends Omit<TextInputProps, 'style' | 'defaultValue'> {
  ref?: Ref<TextInput> | undefined;
  /** Stands above the frame; also what a screen reader calls the field. */
  label: string;
  /** At the end of the label's line. */
  labelAction?: ReactNode;
  Icon: Glyph;
  /** Inside the frame, after the text. */
  trailing?: ReactNode;
  invalid?: boolean | undefined;
}

/** A field of the sign-in and registration forms. */
export function EntryField({
  ref,
  label,
  labelAction,
  Icon,
  trailing,
  invalid = false,
  value = '',
  placeholder,
  accessibilityLabel = label,
  onFocus,
  onBlur,
  ...rest
}: EntryFieldProps) {
  const { lang } = useI18n();
  const { colors } = useTheme();
  const [focused, setFocused] = useState(false);
  const palette = colors.semantic.stitchLogin;
  const typed = useTypedText({
    shown: value || placeholder || label,
    inputStyle: TYPED[lang],
  });
  const flexBasis = SHORTEST_TEXT * TYPED[lang].fontSize * useFontScale();
  return (
    <View style={styles.block}>
      <View style={styles.heading}>
        <AppText aria-hidden m3Role="labelLarge" style={[styles.label, { color: palette.label }]}>
          {label}
        </AppText>
        {labelAction}
      </View>
      <View
        style={[
          styles.frame,
          {
            paddingRight: trailing ? 0 : 14,
            backgroundColor: palette.surface,
            borderColor: invalid ? colors.error : focused ? palette.primary : palette.outline,
          },
        ]}
      >
        <Icon size={20} color={palette.secondary} />
        <TextInput
          {...rest}
          ref={ref}
          value={value}
          placeholder={placeholder}
          placeholderTextColor={palette.placeholder}
          allowFontScaling={!typed.scaled}
          accessibilityLabel={accessibilityLabel}
          aria-invalid={invalid}
          onFocus={(event) => {
            setFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setFocused(false);
            onBlur?.(event);
          }}
          style={[styles.input, { flexBasis, color: palette.heading }, typed.style]}
        />
        {trailing}
      </View>
    </View>
  );
}

interface EntryFieldButtonProps {
  readonly Icon: Glyph;
  readonly label: string;
  readonly disabled?: boolean | undefined;
  readonly onPress: () => void;
}

/** A small button at the end of a field, such as the one that reveals a password. */
export function EntryFieldButton({ Icon, label, disabled, onPress }: EntryFieldButtonProps) {
  const { stitchLogin } = useTheme().colors.semantic;
  return (
    <AppPressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={styles.button}
    >
      <Icon size={20} color={stitchLogin.secondary} />
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  block: { gap: 4 },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  label: { flexGrow: 1, flexShrink: 1 },
  frame: {
    minHeight: 52,
    flexDirection: 'row',
    // What would leave the text too little room goes under it.
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 10,
    paddingLeft: 14,
    borderWidth: 1,
    borderRadius: 14,
  },
  input: {
    flexGrow: 1,
    flexShrink: 1,
    minWidth: 0,
    minHeight: 50,
    paddingHorizontal: 0,
    paddingVertical: 10,
    includeFontPadding: false,
    // The frame shows the focus.
    ...NO_FOCUS_RING,
  },
  button: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
