import type { PressableProps } from 'react-native';

/** The phone lets the space bar press whatever has the keyboard's focus. */
export const pressedBySpace = (_role: string | undefined): PressableProps | undefined => undefined;
