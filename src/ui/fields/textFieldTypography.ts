import type { TextStyle } from 'react-native';
import { hasLao, textScriptRuns } from '../../design/typography/scripts';
import type { ScaledText } from '../../design/typography/textMeasures';
import { resolveTypographyStyle, textLineHeight } from '../../design/typography/typeScale';

type ScaleText = (
  style: Pick<TextStyle, 'fontSize' | 'lineHeight' | 'letterSpacing'>,
  allowed: boolean,
  maximum: number,
  fontScale: number,
) => ScaledText | undefined;

export interface TypedText {
  /** What the field shows: its value, else what stands in for it. */
  shown: string;
  /** For when it shows nothing. */
  isLao: boolean;
  inputStyle: TextStyle;
  allowed: boolean;
  maximum: number;
  fontScale: number;
  scale: ScaleText;
}

/** An input draws all its text in one style, so the first script leads and Lao gets its height. */
export function typedTextStyle(text: TypedText) {
  const { shown, isLao, inputStyle, allowed, maximum, fontScale, scale } = text;
  const script = textScriptRuns(shown)[0]?.script ?? (isLao ? 'lo' : 'zh');
  const lao = hasLao(shown);
  const style: TextStyle = { ...resolveTypographyStyle('bodyLarge', script), ...inputStyle };
  const lineHeight = textLineHeight(style.fontSize ?? 16, style.lineHeight ?? 24, lao);
  style.lineHeight = lineHeight;
  const scaled = scale(style, allowed, maximum, fontScale);
  if (scaled) Object.assign(style, scaled);
  // Here the platform scales, and it lets lines grow less than letters: Lao marks would be cut off.
  else if (lao && allowed && fontScale > 1) delete style.lineHeight;
  return { style, lineHeight, scaled: scaled !== undefined };
}

export function floatingLabelLineHeight(
  label: string,
  raised: boolean,
  fontScale: number,
  scale: ScaleText,
): number {
  const role = raised ? 'labelMedium' : 'bodyMedium';
  const style = resolveTypographyStyle(role, hasLao(label) ? 'lo' : 'zh');
  return scale(style, true, 0, fontScale)?.lineHeight ?? style.lineHeight * fontScale;
}

export function outlineHeight(multiline: boolean, lineHeight: number, fontScale: number): number {
  return Math.max(multiline ? 112 : 56, lineHeight * fontScale + 32);
}
