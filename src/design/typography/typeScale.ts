/*
 * Holds the type scale and resolves a role and a script to a complete style. A role is first
 * mapped to one of the scale's entries; the script then decides the family, the letter spacing and
 * whether the line has to be made taller. The title of the top app bar has sizes of its own but
 * follows the same rule for Lao lines.
 */
import { fontFamilyForScript, type TextScript } from './scripts';

type FontWeight = '400' | '500' | '600' | '700';

interface TypeScaleEntry {
  fontSize: number;
  lineHeight: number;
  fontWeight: FontWeight;
  /** For Latin letters only. */
  letterSpacing: number;
}

interface TypographyStyle extends TypeScaleEntry {
  fontFamily: string;
  includeFontPadding: false;
}

function entry(
  fontSize: number,
  lineHeight: number,
  fontWeight: FontWeight,
  letterSpacing: number,
): TypeScaleEntry {
  return { fontSize, lineHeight, fontWeight, letterSpacing };
}

/**
 * Line heights here are those for scripts other than Lao, which may raise them.
 */
export const TYPE_SCALE = {
  displaySmall: entry(36, 44, '400', 0),
  headlineMedium: entry(28, 36, '400', 0),
  headlineSmall: entry(24, 32, '400', 0),
  titleLarge: entry(22, 28, '600', 0),
  titleMedium: entry(16, 24, '600', 0.15),
  titleSmall: entry(14, 20, '600', 0.1),
  bodyLarge: entry(16, 24, '400', 0.5),
  bodyMedium: entry(14, 20, '400', 0.25),
  bodySmall: entry(12, 16, '400', 0.4),
  labelLarge: entry(14, 20, '500', 0.1),
  labelMedium: entry(12, 16, '500', 0.5),
};

export type TypeScaleKey = keyof typeof TYPE_SCALE;

/**
 * Several roles share an entry, so displayLarge is drawn at 36 like displaySmall, and labelSmall
 * at 12 like labelMedium. The satisfies clause rejects an alias to an entry that does not exist.
 */
export const M3_TYPOGRAPHY_ROLE_ALIASES = {
  displayLarge: 'displaySmall',
  displayMedium: 'displaySmall',
  displaySmall: 'displaySmall',
  headlineLarge: 'headlineMedium',
  headlineMedium: 'headlineMedium',
  headlineSmall: 'headlineSmall',
  titleLarge: 'titleLarge',
  titleMedium: 'titleMedium',
  titleSmall: 'titleSmall',
  bodyLarge: 'bodyLarge',
  bodyMedium: 'bodyMedium',
  bodySmall: 'bodySmall',
  labelLarge: 'labelLarge',
  labelMedium: 'labelMedium',
  labelSmall: 'labelMedium',
} as const satisfies Record<string, TypeScaleKey>;

export const M3_LAO_TYPOGRAPHY_ROLE_ALIASES = M3_TYPOGRAPHY_ROLE_ALIASES;

export type TypographyRole = keyof typeof M3_TYPOGRAPHY_ROLE_ALIASES;

export const TOP_APP_BAR_TITLE_FONT_SIZE = 18;
export const TOP_APP_BAR_TITLE_LINE_HEIGHT = 26;

/** The height a Lao line needs for a vowel and a tone mark above and a vowel below its letters. */
const LAO_LINE_FACTOR = 1.645;

export function textLineHeight(fontSize: number, lineHeight: number, isLao: boolean): number {
  // A line is only ever raised: size 22 with height 28 becomes 37 for Lao, while a height already
  // above the need is kept. Rounding up keeps the result from falling short by a fraction.
  return isLao ? Math.max(lineHeight, Math.ceil(fontSize * LAO_LINE_FACTOR)) : lineHeight;
}

export function resolveTypographyRole(role: TypographyRole, _script?: TextScript): TypeScaleKey {
  return M3_TYPOGRAPHY_ROLE_ALIASES[role];
}

export function resolveTypographyStyle(
  role: TypographyRole,
  script: TextScript = 'zh',
): TypographyStyle {
  const { fontSize, lineHeight, fontWeight, letterSpacing } =
    TYPE_SCALE[resolveTypographyRole(role, script)];
  // The object must be new on each call, because resolveTextStyle writes the weight, colour and
  // caller's style into it. Returning the shared entry would change the scale for every later
  // text.
  return {
    fontSize,
    lineHeight: textLineHeight(fontSize, lineHeight, script === 'lo'),
    fontWeight,
    letterSpacing: script === 'latin' ? letterSpacing : 0,
    fontFamily: fontFamilyForScript(script, fontWeight),
    includeFontPadding: false,
  };
}

export function resolveTopAppBarTitleStyle(script: TextScript = 'zh'): TypographyStyle {
  // Size 18 needs 30 in Lao, so the title's line grows from 26 there.
  const fontSize = TOP_APP_BAR_TITLE_FONT_SIZE;
  return {
    fontSize,
    lineHeight: textLineHeight(fontSize, TOP_APP_BAR_TITLE_LINE_HEIGHT, script === 'lo'),
    fontWeight: '700',
    letterSpacing: 0,
    fontFamily: fontFamilyForScript(script, '700'),
    includeFontPadding: false,
  };
}
