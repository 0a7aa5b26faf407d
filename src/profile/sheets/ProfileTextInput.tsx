import type { Ref } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { androidScaledTextStyle } from '../../design/typography/fontScaling';
import { FONT_FAMILIES } from '../../design/typography/scripts';
import { useFontScale } from '../../design/typography/useFontScale';
import { typedTextStyle } from '../../ui/fields/textFieldTypography';

interface ProfileTextInputProps extends TextInputProps {
  readonly fontSize: number;
  readonly lineHeight: number;
  readonly ref?: Ref<TextInput>;
}

/** A bare input in the face of the interface language, with room for Lao marks at any text size. */
export function ProfileTextInput({ fontSize, lineHeight, style, ...input }: ProfileTextInputProps) {
  const { isLao } = useText();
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
      {...input}
      allowFontScaling={!typed.scaled}
      style={[typed.style, { textAlignVertical: input.multiline ? 'top' : 'center' }, style]}
    />
  );
}
