/*
 * Draws a native text input whose font follows the interface language while its size and line
 * height come from the caller. What `useTypedText` works out goes beneath the caller's `style`, so
 * the caller has the last word on looks.
 */
import type { Ref } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { FONT_FAMILIES } from '../../design/typography/scripts';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { useTypedText } from './useTypedText';

export interface BareTextInputProps extends TextInputProps {
  readonly fontSize: number;
  readonly lineHeight: number;
  readonly ref?: Ref<TextInput> | undefined;
}

/** An input in the face of the interface language, with room for Lao marks at any text size. */
export function BareTextInput({ fontSize, lineHeight, style, ...input }: BareTextInputProps) {
  const { isLao } = useText();
  const fontFamily = isLao ? FONT_FAMILIES.laoRegular : FONT_FAMILIES.zh;
  // An empty value is falsy, so the placeholder is what gets measured while nothing is typed. If
  // this hook has already scaled the style, the platform's own scaling is switched off, or the
  // text would grow twice.
  const typed = useTypedText({
    shown: input.value || input.placeholder || '',
    inputStyle: { fontFamily, fontSize, lineHeight },
  });
  return (
    <TextInput
      {...input}
      allowFontScaling={!typed.scaled}
      style={[
        NO_FOCUS_RING,
        typed.style,
        { textAlignVertical: input.multiline ? 'top' : 'center' },
        style,
      ]}
    />
  );
}
