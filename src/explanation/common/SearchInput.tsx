import { StyleSheet } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { BareTextInput, type BareTextInputProps } from '../../ui/fields/BareTextInput';

interface SearchInputProps extends Omit<BareTextInputProps, 'fontSize' | 'lineHeight'> {
  /** Its placeholder and its name for a screen reader. */
  readonly label: string;
}

/** One line to search by; its frame is the caller's. */
export function SearchInput({ label, style, ...input }: SearchInputProps) {
  const { colors } = useTheme();
  return (
    <BareTextInput
      {...input}
      fontSize={16}
      lineHeight={24}
      aria-label={label}
      placeholder={label}
      placeholderTextColor={colors.semantic.placeholder}
      maxLength={256}
      returnKeyType="search"
      autoCorrect={false}
      style={[styles.input, { color: colors.onSurface }, style]}
    />
  );
}

const styles = StyleSheet.create({ input: { minHeight: 48, minWidth: 0, paddingVertical: 8 } });
