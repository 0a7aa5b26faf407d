/*
 * Builds the named text styles with two helpers: `plain` looks up size and line height by name,
 * while `lao` takes its numbers directly and adds a font family. A change to `FONT_SIZES` or
 * `LINE_HEIGHTS` therefore leaves the Lao styles as they are.
 */
import type { TextStyle } from 'react-native';
import { FONT_FAMILIES } from './scripts';

export const FONT_SIZES = {
  hero: 40,
  display: 32,
  h1: 24,
  h2: 20,
  h3: 17,
  h4: 15,
  body: 14,
  bodySmall: 13,
  caption: 12,
  micro: 10,
};

export const LINE_HEIGHTS: Record<keyof typeof FONT_SIZES, number> = {
  hero: 56,
  display: 44,
  h1: 32,
  h2: 28,
  h3: 24,
  h4: 22,
  body: 20,
  bodySmall: 18,
  caption: 18,
  micro: 14,
};

type NamedStyle = Pick<TextStyle, 'fontWeight' | 'fontFamily'> & {
  fontSize: number;
  lineHeight: number;
  includeFontPadding?: false;
  textAlignVertical?: 'center';
};

function plain(name: keyof typeof FONT_SIZES, fontWeight: '400' | '600'): NamedStyle {
  return { fontSize: FONT_SIZES[name], lineHeight: LINE_HEIGHTS[name], fontWeight };
}

/**
 * Lao lines are as tall as the plain ones of the same size or taller: size 40 has 56 in both, but
 * 32 has 46 against 44 and 24 has 36 against 32.
 */
function lao(fontSize: number, lineHeight: number, heading: boolean): NamedStyle {
  return {
    fontSize,
    lineHeight,
    fontFamily: heading ? FONT_FAMILIES.laoBold : FONT_FAMILIES.laoRegular,
    ...(heading ? { fontWeight: '600' as const } : null),
    includeFontPadding: false,
    textAlignVertical: 'center',
  };
}

export const TYPOGRAPHY = {
  hero: plain('hero', '600'),
  display: plain('display', '600'),
  h1: plain('h1', '600'),
  h2: plain('h2', '600'),
  h3: plain('h3', '600'),
  h4: plain('h4', '600'),
  body: plain('body', '400'),
  bodySmall: plain('bodySmall', '400'),
  caption: plain('caption', '400'),
  micro: plain('micro', '400'),
  laoHero: lao(40, 56, true),
  laoDisplay: lao(32, 46, true),
  laoBig: lao(24, 36, true),
  laoTitle: lao(20, 30, true),
  laoBody: lao(16, 26, false),
  laoBodySmall: lao(13, 20, false),
};

export type TypographyVariant = keyof typeof TYPOGRAPHY;
