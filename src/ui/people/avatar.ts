export function isDrawable(address: string | null | undefined): address is string {
  return /^(?:https?:\/\/|file:\/\/|blob:|data:)/i.test(address ?? '');
}

// A flag is two letters; other emoji may carry a skin tone, a style or, joined on, more emoji.
const GLYPH = /^(?:[\u{1f1e6}-\u{1f1ff}]{2}|.(?:\ufe0f|[\u{1f3fb}-\u{1f3ff}]|\u200d.)*)/su;

/** The first character as a person sees it. */
export const firstGlyph = (text: string): string => GLYPH.exec(text)?.[0] ?? '';
