import type { TextStyle } from 'react-native';
import type { ThemeColors } from '../theme/resolveThemeColors';
import { TYPOGRAPHY, type TypographyVariant } from './namedStyles';
import { fontFamilyForScript, hasLao, type TextScript, textScriptRuns } from './scripts';
import { type TextColorVariant, textColor } from './textColors';
import type { TextScaling, TextTypeface } from './textContexts';
import type { ScaledText } from './textMeasures';
import {
  resolveTypographyRole,
  resolveTypographyStyle,
  TYPE_SCALE,
  type TypographyRole,
  textLineHeight,
} from './typeScale';

export interface TextLook {
  /** One of the older named styles; `m3Role` wins over it. */
  variant?: TypographyVariant | undefined;
  m3Role?: TypographyRole | undefined;
  colorVariant?: TextColorVariant | undefined;
  /** A theme role as colour, in place of `colorVariant`. */
  semanticRole?: keyof ThemeColors['m3'] | undefined;
  bold?: boolean | undefined;
  medium?: boolean | undefined;
  /** Gives a `variant` its Lao sizes; a role finds its script in the text itself. */
  isLao?: boolean | undefined;
  isNum?: boolean | undefined;
  center?: boolean | undefined;
}

export interface TextSituation {
  /** All text inside, nested texts included. */
  content: string;
  /** The caller's own style, flattened. */
  own: TextStyle;
  colors: ThemeColors;
  typeface: TextTypeface | null;
  scaling: TextScaling;
  fontScale: number;
  scale: (
    style: TextStyle,
    allowed: boolean,
    maximum: number,
    fontScale: number,
  ) => ScaledText | undefined;
}

interface ResolvedText {
  style: TextStyle;
  lead: TextScript;
  fontWeight: TextStyle['fontWeight'];
  /** For Latin runs inside the text. */
  latinSpacing: number;
  /** The sizes already follow the system's setting; the platform must not scale them again. */
  scaled: boolean;
}

const LAO_SIZES: Partial<Record<TypographyVariant, { fontSize: number; lineHeight: number }>> = {
  display: { fontSize: 32, lineHeight: 46 },
  h1: { fontSize: 24, lineHeight: 36 },
  h2: { fontSize: 20, lineHeight: 30 },
  h3: { fontSize: 17, lineHeight: 28 },
  body: { fontSize: 16, lineHeight: 26 },
  bodySmall: { fontSize: 13, lineHeight: 20 },
  caption: { fontSize: 13, lineHeight: 20 },
  micro: { fontSize: 12, lineHeight: 18 },
};

function roleStyle(role: TypographyRole, script: TextScript, look: TextLook): TextStyle {
  const style: TextStyle = resolveTypographyStyle(role, script);
  if (look.bold) style.fontWeight = '600';
  else if (look.medium) style.fontWeight = '500';
  if (look.isNum) style.fontVariant = ['tabular-nums'];
  return style;
}

function namedStyle(variant: TypographyVariant, look: TextLook): TextStyle {
  const style: TextStyle = { ...TYPOGRAPHY[variant] };
  const laoStyle = variant.startsWith('lao');
  if (look.isLao && !laoStyle) Object.assign(style, LAO_SIZES[variant]);
  if (look.bold) style.fontWeight = '600';
  else if (look.medium) style.fontWeight = '500';
  if (look.isLao || laoStyle) {
    style.fontWeight ??= '400';
    style.includeFontPadding = false;
    style.textAlignVertical = 'center';
  }
  return style;
}

export function resolveTextStyle(look: TextLook, situation: TextSituation): ResolvedText {
  const { content, own, colors, typeface, scaling, fontScale } = situation;
  const role = look.m3Role ?? (look.variant ? undefined : 'bodyLarge');
  const lead = textScriptRuns(content)[0]?.script ?? (look.isLao ? 'lo' : 'zh');
  const showsLao = hasLao(content);

  const style = role ? roleStyle(role, lead, look) : namedStyle(look.variant ?? 'body', look);
  if (look.center) style.textAlign = 'center';
  const color = look.semanticRole
    ? colors.m3[look.semanticRole]
    : textColor(colors, look.colorVariant ?? 'primary');
  if (color) style.color = color;
  Object.assign(style, own);

  const { fontWeight } = style;
  const face = own.fontFamily ? undefined : typeface?.(content, fontWeight);
  style.fontFamily =
    own.fontFamily ?? face ?? fontFamilyForScript(look.isNum ? 'latin' : lead, fontWeight);
  // A face is its weight already. Asked for it again, Android takes the system's font instead.
  if (face) style.fontWeight = '400';
  if (role && showsLao) {
    style.lineHeight = textLineHeight(style.fontSize ?? 16, style.lineHeight ?? 24, true);
  }

  const scaled = situation.scale(style, scaling.allowed, scaling.maximum, fontScale);
  const growth = scaled ? scaled.fontSize / (style.fontSize ?? 16) : 1;
  const spacing = role
    ? TYPE_SCALE[resolveTypographyRole(role)].letterSpacing
    : (style.letterSpacing ?? 0);
  if (scaled) {
    Object.assign(style, scaled);
  } else if (showsLao && scaling.allowed && fontScale > 1) {
    // Here the platform scales, and it lets a line height grow less than its letters. Lao marks
    // would be cut off; without a line height the font itself keeps the room they need.
    delete style.lineHeight;
  }
  return {
    style,
    lead,
    fontWeight,
    latinSpacing: spacing * growth,
    scaled: scaled !== undefined,
  };
}
