import { Platform, type ViewStyle } from 'react-native';

/** For what is dragged: a browser would take a drag with the mouse for the start of a selection. */
export const UNSELECTABLE = Platform.OS === 'web' ? ({ userSelect: 'none' } as ViewStyle) : null;
