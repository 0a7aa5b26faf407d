import { Keyboard, type KeyboardEvent } from 'react-native';

export type { KeyboardEvent };

/** A browser takes every scroll for a drag, even the one that shows the field just focused. */
export const KEYBOARD_DISMISS_MODE = 'none';

export type KeyboardFrame = KeyboardEvent['endCoordinates'];

// A browser page has no soft keyboard of its own to follow.
const never = () => () => {};

export const onKeyboardShow: (listener: (event: KeyboardEvent) => void) => () => void = never;

export const onKeyboardHide: (listener: () => void) => () => void = never;

export const onKeyboardFrame: (listener: (frame: KeyboardFrame) => void) => () => void = never;

export const isKeyboardVisible = (): boolean => false;

export const keyboardFrame = (): KeyboardFrame | null => null;

/** Takes the input focus away, as it does on the phone. */
export const dismissKeyboard = (): void => Keyboard.dismiss();
