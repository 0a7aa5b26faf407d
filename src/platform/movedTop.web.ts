import type { View } from 'react-native';

/** A browser reports new sizes only. A hidden view stands nowhere. */
export const movedTop = (view: View | null): number | undefined =>
  view instanceof HTMLElement && view.offsetParent ? view.offsetTop : undefined;
