import type { View } from 'react-native';

/** Where a view stands in its parent, if `onLayout` may have missed a move. The phone misses none. */
export const movedTop = (_view: View | null): number | undefined => undefined;
