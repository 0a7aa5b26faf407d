import type { View } from 'react-native';

/** A browser has no native views. */
export const nativeViewTag = (_view: View | null): number | null => null;
