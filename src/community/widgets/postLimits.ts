export const MAX_POST_PHOTOS = 9;
/** Of the text, a caption and an alt text, in code points. */
export const MAX_POST_TEXT = 2000;
/** Above it a counter warns. */
export const LONG_POST_TEXT = 1800;
export const MAX_PLACE_NAME = 100;
