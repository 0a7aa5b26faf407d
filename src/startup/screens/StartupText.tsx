import { Text, type TextProps, type TextStyle } from 'react-native';
import { androidScaledTextStyle } from '../../design/typography/fontScaling';
import { SYSTEM_FONT } from '../../design/typography/scripts';
import { useFontScale } from '../../design/typography/useFontScale';

interface StartupTextProps extends Omit<TextProps, 'style'> {
  readonly isLao?: boolean;
  readonly style: TextStyle;
}

/** Text for the moments before there is a theme: it needs no provider. */
export function StartupText({ isLao = false, style, ...rest }: StartupTextProps) {
  const fontScale = useFontScale();
  const scaled = androidScaledTextStyle(style, true, 0, fontScale);
  const look: TextStyle = { fontFamily: SYSTEM_FONT, ...style, ...scaled };
  // Where the platform scales, lines grow less than letters, and the marks of Lao would be cut off.
  if (isLao && !scaled && fontScale > 1) delete look.lineHeight;
  return <Text key={`font-${fontScale}`} {...rest} allowFontScaling={!scaled} style={look} />;
}
