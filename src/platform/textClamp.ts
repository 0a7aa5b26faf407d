import type { TextStyle } from 'react-native';

/** What a text cut off after some lines needs besides its own style. */
export const CLAMPED_TEXT_STYLE: TextStyle | null = null;

/** Whether the line after the last one shows through the padding below it. */
export const CLAMPED_TEXT_SHOWS_NEXT_LINE = false;
