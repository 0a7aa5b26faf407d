import { findNodeHandle, type View } from 'react-native';

/** The number by which the app's own native modules know a view, or null before it exists. */
export const nativeViewTag = (view: View | null): number | null => view && findNodeHandle(view);
