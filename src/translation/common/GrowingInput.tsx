/*
 * Grows a text field with its content by feeding the height that the native side measures back
 * into the style.
 */
import { useEffect, useState } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { FONT_FAMILIES } from '../../design/typography/scripts';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { useTypedText } from '../../ui/fields/useTypedText';

interface GrowingInputProps extends TextInputProps {
  readonly value: string;
  readonly isLao: boolean;
  readonly fontSize: number;
  readonly lineHeight: number;
  readonly minHeight: number;
  /** Beyond it the text scrolls inside. */
  readonly maxHeight: number;
}

/** A plain input of several lines, as high as its text between two bounds. */
export function GrowingInput({
  isLao,
  fontSize,
  lineHeight,
  minHeight,
  maxHeight,
  allowFontScaling = true,
  style,
  ...input
}: GrowingInputProps) {
  const { colors } = useTheme();
  const [measured, setMeasured] = useState(0);
  const empty = input.value === '';
  // Forgets the old height once the text is gone; otherwise the first new character could bring
  // back the height of the text before.
  useEffect(() => {
    if (empty) setMeasured(0);
  }, [empty]);
  // The placeholder is what shows while the value is empty, so it is the text handed over then.
  const typed = useTypedText({
    shown: input.value || (input.placeholder ?? ''),
    inputStyle: {
      fontSize,
      lineHeight,
      fontFamily: isLao ? FONT_FAMILIES.laoRegular : FONT_FAMILIES.zh,
    },
    allowed: allowFontScaling,
  });
  // With bounds of 48 and 120, a measure of 90 gives 90, one of 20 gives 48 and one of 150 gives
  // 120. An empty field takes the minimum without waiting for a measure.
  const height = empty ? minHeight : Math.max(minHeight, Math.min(maxHeight, measured));
  return (
    <TextInput
      {...input}
      multiline
      textAlignVertical="top"
      allowFontScaling={allowFontScaling && !typed.scaled}
      placeholderTextColor={colors.semantic.placeholder}
      onContentSizeChange={({ nativeEvent }) =>
        setMeasured(Math.ceil(nativeEvent.contentSize.height))
      }
      style={[typed.style, { height, color: colors.onSurface }, NO_FOCUS_RING, style]}
    />
  );
}
