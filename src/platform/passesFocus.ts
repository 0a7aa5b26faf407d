import type { PressableProps } from 'react-native';

/** For something pressable that a keyboard passes by; the focus it is given all the same goes on. */
export const passesFocus = (_goOn: () => void): PressableProps | undefined => undefined;
