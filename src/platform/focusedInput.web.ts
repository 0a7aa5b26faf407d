/*
 * Gives the page's focused input or textarea, and null when the focus is elsewhere or the element
 * has no `measureInWindow` to call.
 */
import type { HostInstance } from 'react-native';

export type FocusedInput = Pick<HostInstance, 'measureInWindow'>;

const isMeasured = (element: Element): element is Element & FocusedInput =>
  'measureInWindow' in element;

export function focusedInput(): FocusedInput | null {
  const element = document.activeElement;
  const isField = element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement;
  return isField && isMeasured(element) ? element : null;
}
