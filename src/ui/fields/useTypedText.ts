/*
 * Adds the script and the phone's font scale, both read from hooks, to what the caller says about
 * its input, and leaves the style itself to `typedTextStyle`.
 */
import { androidScaledTextStyle } from '../../design/typography/fontScaling';
import { useFontScale } from '../../design/typography/useFontScale';
import { useKitText } from '../../design/typography/useKitText';
import { type TypedText, typedTextStyle } from './textFieldTypography';

/**
 * Left out, `allowed` counts as true and `maximum` as 0.
 */
type FieldText = Pick<TypedText, 'shown' | 'inputStyle'> &
  Partial<Pick<TypedText, 'allowed' | 'maximum'>>;

/** The style of what an input shows, at the phone's text size. */
export function useTypedText({ allowed = true, maximum = 0, ...text }: FieldText) {
  const { isLao } = useKitText();
  const fontScale = useFontScale();
  return typedTextStyle({
    ...text,
    isLao,
    allowed,
    maximum,
    fontScale,
    scale: androidScaledTextStyle,
  });
}
