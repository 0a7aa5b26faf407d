import type { Ref } from 'react';
import { Platform, StyleSheet, TextInput, type TextInputProps, type TextStyle } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { androidScaledTextStyle } from '../../design/typography/fontScaling';
import { FONT_FAMILIES } from '../../design/typography/scripts';
import { useFontScale } from '../../design/typography/useFontScale';
import { typedTextStyle } from '../../ui/fields/textFieldTypography';
import { usePostPalette } from './postComposerStyles';

interface PostTextInputProps extends TextInputProps {
  readonly fontSize: number;
  readonly lineHeight: number;
  readonly ref?: Ref<TextInput> | undefined;
}

/** A bare field of several lines that grows with its text. */
export function PostTextInput({ fontSize, lineHeight, style, ...input }: PostTextInputProps) {
  const { isLao } = useText();
  const { ink, muted } = usePostPalette();
  const fontFamily = isLao ? FONT_FAMILIES.laoRegular : FONT_FAMILIES.zh;
  const typed = typedTextStyle({
    shown: input.value || input.placeholder || '',
    isLao,
    inputStyle: { fontFamily, fontSize, lineHeight },
    allowed: true,
    maximum: 0,
    fontScale: useFontScale(),
    scale: androidScaledTextStyle,
  });
  return (
    <TextInput
      multiline
      placeholderTextColor={muted}
      allowFontScaling={!typed.scaled}
      {...input}
      style={[styles.input, typed.style, { color: ink }, style]}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    padding: 0,
    textAlignVertical: 'top',
    outlineStyle: 'solid',
    outlineWidth: 0,
    ...(Platform.OS === 'web' && ({ fieldSizing: 'content' } as TextStyle)),
  },
});
