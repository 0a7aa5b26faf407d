import { Platform, type ViewStyle } from 'react-native';

const inBrowser = (touchAction: string) =>
  Platform.OS === 'web' ? ({ touchAction, userSelect: 'none' } as ViewStyle) : null;

/** A drag that begins here neither scrolls the page nor selects its text. */
export const DRAG_SURFACE = inBrowser('none');

/** One finger scrolls the page; two are the view's own. */
export const PINCH_SURFACE = inBrowser('pan-y');

/**
 * For a view inside one whose gesture begins with a move or a second finger. On the phone a modal
 * window takes every touch that nobody wants at its start, and never offers it again.
 */
export const HOLDS_TOUCH = { onStartShouldSetResponder: () => true } as const;
