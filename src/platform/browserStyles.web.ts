import type { TextStyle, ViewStyle } from 'react-native';

// React Native's types know only what a phone can do.
const view = (style: object) => style as ViewStyle;

// Of a ring that the browser styles itself it ignores the width.
export const NO_FOCUS_RING = view({ outlineStyle: 'solid', outlineWidth: 0 });
export const GROWS_WITH_TEXT = { fieldSizing: 'content' } as unknown as TextStyle;
export const OUT_OF_REACH = view({ visibility: 'hidden' });
export const UNSELECTABLE = view({ userSelect: 'none' });
export const DRAG_SURFACE = view({ touchAction: 'none', userSelect: 'none' });
export const PINCH_SURFACE = view({ touchAction: 'pan-y', userSelect: 'none' });
export const PAGER_SURFACE = view({ touchAction: 'pan-x', userSelect: 'none' });
export const SNAPS_TO_ROWS = view({
  scrollSnapType: 'y mandatory',
  overscrollBehavior: 'contain',
});
export const SNAP_ROW = view({ scrollSnapAlign: 'center' });
