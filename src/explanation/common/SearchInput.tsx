import type { Ref } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { FONT_FAMILIES } from '../../design/typography/scripts';
import { useTypedText } from '../../ui/fields/useTypedText';

interface SearchInputProps extends TextInputProps {
  readonly value: string;
  /** Its placeholder and its name for a screen reader. */
  readonly label: string;
  readonly isLao: boolean;
  readonly ref?: Ref<TextInput>;
}

/** One line to search by; its frame is the caller's. */
export function SearchInput({ label, isLao, style, ...input }: SearchInputProps) {
  const { colors } = useTheme();
  const typed = useTypedText({
    shown: input.value || label,
    isLao,
    inputStyle: {
      fontSize: 16,
      lineHeight: isLao ? 28 : 24,
      fontFamily: isLao ? FONT_FAMILIES.laoRegular : FONT_FAMILIES.zh,
    },
  });
  return (
    <TextInput
      {...input}
      aria-label={label}
      placeholder={label}
      placeholderTextColor={colors.semantic.placeholder}
      maxLength={256}
      returnKeyType="search"
      autoCorrect={false}
      allowFontScaling={!typed.scaled}
      style={[typed.style, styles.input, { color: colors.onSurface }, style]}
    />
  );
}

const styles = StyleSheet.create({ input: { minHeight: 48, minWidth: 0, paddingVertical: 8 } });
