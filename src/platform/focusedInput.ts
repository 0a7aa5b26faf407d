import { type HostInstance, TextInput } from 'react-native';

/** The text field with the input focus; the same object as long as the focus stays. */
type FocusedInput = Pick<HostInstance, 'measureInWindow'>;

export const focusedInput = (): FocusedInput | null =>
  (TextInput.State.currentlyFocusedInput() as HostInstance | null) ?? null;
