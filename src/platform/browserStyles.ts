// What a browser has to be told about a view in its style. The phone behaves so by itself.
import type { TextStyle, ViewStyle } from 'react-native';

/** For what shows its focus in a way of its own, or not at all. */
export const NO_FOCUS_RING: ViewStyle | null = null;

/** A field of several lines is as high as its text. */
export const GROWS_WITH_TEXT: TextStyle | null = null;

/** For an invisible layer: the Tab key passes its controls by, and they take no touches. */
export const OUT_OF_REACH: ViewStyle | null = null;

/** Dragged, its text is not selected. */
export const UNSELECTABLE: ViewStyle | null = null;

/** A drag that begins here neither scrolls the page nor selects its text. */
export const DRAG_SURFACE: ViewStyle | null = null;

/** A finger that goes up or down scrolls the page; every other gesture is the view's own. */
export const PINCH_SURFACE: ViewStyle | null = null;

/** The same for a page that is turned sideways. */
export const PAGER_SURFACE: ViewStyle | null = null;

/** A scroll view that stops at its `SNAP_ROW`s, where the phone has a snap interval. */
export const SNAPS_TO_ROWS: ViewStyle | null = null;
export const SNAP_ROW: ViewStyle | null = null;
