/** The phone's default family; it brings Chinese and Lao letters with it. */
export const SYSTEM_FONT_FAMILY = 'sans-serif';
export const LATIN_FONT_FAMILY = 'Roboto';
