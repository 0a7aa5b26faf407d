import type { Ref } from 'react';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { FONT_FAMILIES } from '../../design/typography/scripts';
import { characterCount } from '../../ui/fields/textField';
import { useTypedText } from '../../ui/fields/useTypedText';
import { Text } from './Text';

const LAO_LETTERS = { fontFamily: FONT_FAMILIES.laoRegular, fontSize: 16, lineHeight: 26 };
const CHINESE_LETTERS = { fontFamily: FONT_FAMILIES.zh, fontSize: 14, lineHeight: 20 };

export interface FieldProps extends TextInputProps {
  readonly label: string;
  /** In code points. It is only shown: what is typed is not cut at it. */
  readonly limit?: number | undefined;
  readonly ref?: Ref<TextInput> | undefined;
}

export function Field({ label, limit, style, ...input }: FieldProps) {
  const { colors } = useTheme();
  const { isLao } = useText();
  const typed = useTypedText({
    shown: input.value || input.placeholder || label,
    inputStyle: isLao ? LAO_LETTERS : CHINESE_LETTERS,
    allowed: input.allowFontScaling ?? true,
    maximum: input.maxFontSizeMultiplier ?? 0,
  });
  return (
    <View style={styles.field}>
      <Text medium>
        {limit === undefined ? label : `${label} (${characterCount(input.value ?? '')}/${limit})`}
      </Text>
      <TextInput
        accessibilityLabel={label}
        placeholderTextColor={colors.outline}
        {...input}
        {...(typed.scaled && { allowFontScaling: false })}
        style={[
          styles.input,
          input.multiline ? styles.lines : styles.line,
          typed.style,
          {
            color: colors.onSurface,
            backgroundColor: colors.surface,
            borderColor: colors.outlineVariant,
          },
          style,
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: 8 },
  input: { borderWidth: 1, borderRadius: 12, padding: 12 },
  line: { minHeight: 48, textAlignVertical: 'center' },
  lines: { minHeight: 100, textAlignVertical: 'top' },
});
