import type { PressableProps } from 'react-native';

/** A browser focuses the first thing that it finds in a new window. */
export const passesFocus = (goOn: () => void): PressableProps => ({
  tabIndex: -1,
  onFocus: () => queueMicrotask(goOn),
});
