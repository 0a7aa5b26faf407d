import { Platform, type ViewStyle } from 'react-native';

const inBrowser = (touchAction: string) =>
  Platform.OS === 'web' ? ({ touchAction, userSelect: 'none' } as ViewStyle) : null;

/** A drag that begins here neither scrolls the page nor selects its text. */
export const DRAG_SURFACE = inBrowser('none');

/** One finger scrolls the page; two are the view's own. */
export const PINCH_SURFACE = inBrowser('pan-y');
