import { Keyboard, type KeyboardEvent } from 'react-native';

export type { KeyboardEvent };

/** For a page with fields: pulling it closes the keyboard. */
export const KEYBOARD_DISMISS_MODE: 'none' | 'on-drag' = 'on-drag';

/** Where the soft keyboard lies, in screen coordinates. */
export type KeyboardFrame = KeyboardEvent['endCoordinates'];

export function onKeyboardShow(listener: (event: KeyboardEvent) => void): () => void {
  const subscription = Keyboard.addListener('keyboardDidShow', listener);
  return () => subscription.remove();
}

export function onKeyboardHide(listener: () => void): () => void {
  const subscription = Keyboard.addListener('keyboardDidHide', () => listener());
  return () => subscription.remove();
}

/** The keyboard has appeared, or has changed its size while shown. */
export function onKeyboardFrame(listener: (frame: KeyboardFrame) => void): () => void {
  const changed = (event: KeyboardEvent) => listener(event.endCoordinates);
  const subscriptions = [
    Keyboard.addListener('keyboardDidShow', changed),
    Keyboard.addListener('keyboardDidChangeFrame', changed),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
}

export const isKeyboardVisible = (): boolean => Keyboard.isVisible();

/** The frame of a keyboard that is up already, else null. */
export const keyboardFrame = (): KeyboardFrame | null => Keyboard.metrics() ?? null;

export const dismissKeyboard = (): void => Keyboard.dismiss();
