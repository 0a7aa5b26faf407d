import type { TextStyle } from 'react-native';

/** In a column that is too full, a browser would shrink such a text until nothing is left of it. */
export const CLAMPED_TEXT_STYLE = { minHeight: 'min-content' } as unknown as TextStyle;

export const CLAMPED_TEXT_SHOWS_NEXT_LINE = true;
