/** Chinese keyboards write ＋, １ and ＠ as wide as their characters. */
const WIDE = /[！-～]/g;

/** Marks of direction and of unseen breaks, which come along with copied text. */
const UNSEEN = /[\u00ad\u061c\u200b-\u200f\u202a-\u202e\u2060-\u2069\ufeff]/g;

/** A typed or pasted address, name or code as it is sent. */
export const plainSigns = (text: string): string =>
  text
    .replace(WIDE, (sign) => String.fromCharCode(sign.charCodeAt(0) - 0xfee0))
    .replace(UNSEEN, '')
    .trim();

/** The same of a number, whose digits people set apart with blanks. */
export const plainNumber = (text: string): string => plainSigns(text).replace(/\s/g, '');
