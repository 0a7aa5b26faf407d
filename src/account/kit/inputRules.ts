// Lengths count UTF-16 units, as the server's limits do.

export const EMAIL_MAX_LENGTH = 254;
export const REGISTRATION_EMAIL_MAX_LENGTH = 320;
export const PASSWORD_MAX_LENGTH = 128;
const CODE_LENGTH = 6;

/** Takes the address as it will be sent, without white space around it. */
export const isEmail = (text: string, maxLength = EMAIL_MAX_LENGTH): boolean =>
  text.length <= maxLength && /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

/** An international number of 7 to 15 digits. */
export const isPhone = (text: string): boolean => /^\+[1-9][0-9]{6,14}$/.test(text);

export const isCode = (text: string): boolean => /^[0-9]{6}$/.test(text);

/** What a code field keeps of a typed or pasted text. */
export const codeDigits = (text: string): string =>
  text.replace(/[^0-9]/g, '').slice(0, CODE_LENGTH);

export const isPassword = (text: string): boolean =>
  text.length >= 8 && text.length <= PASSWORD_MAX_LENGTH;
