export const SNACKBAR_MAX_WIDTH = 560;
export const SNACKBAR_MIN_HEIGHT = 48;
export const SNACKBAR_MARGIN = 16;
export const SNACKBAR_PADDING = 16;

const GAP_ABOVE_OBSTRUCTION = 8;
const NARROW_WINDOW = 360;
const LARGE_TEXT = 1.3;
const LABEL_CHARACTER_WIDTH = 14;
const LABEL_SHARE = 0.4;

type SnackbarPlacement = { bottom: number; maxHeight: number };

export function placeSnackbar(input: {
  windowHeight: number;
  safeTop: number;
  safeBottom: number;
  /** How far registered bars reach up from the bottom of the window. */
  bottomInset: number;
  keyboardHeight: number;
}): SnackbarPlacement {
  const obstruction = Math.max(input.bottomInset, input.keyboardHeight);
  const gap = obstruction > 0 ? GAP_ABOVE_OBSTRUCTION : SNACKBAR_MARGIN;
  const bottom = Math.max(input.safeBottom, obstruction) + gap;
  const room = input.windowHeight - input.safeTop - bottom - SNACKBAR_MARGIN;
  return { bottom, maxHeight: Math.max(SNACKBAR_MIN_HEIGHT, room) };
}

/** Whether the action goes below the message, because beside it one of them would be squeezed. */
export function stacksAction(windowWidth: number, fontScale: number, actionLabel = ''): boolean {
  if (windowWidth < NARROW_WINDOW || fontScale > LARGE_TEXT) return true;
  const cardWidth = Math.min(windowWidth - 2 * SNACKBAR_MARGIN, SNACKBAR_MAX_WIDTH);
  const labelWidth = actionLabel.length * LABEL_CHARACTER_WIDTH * fontScale;
  return labelWidth > LABEL_SHARE * (cardWidth - 2 * SNACKBAR_PADDING);
}
