import { InteractionManager } from 'react-native';

const STRETCH_MS = 8;

/**
 * The browser's lists draw their next rows when the page is idle, which a busy page that is being
 * scrolled never is. With a deadline they go by a timer, as on the phone.
 */
export function drawListsOnTime(): void {
  InteractionManager.setDeadline(STRETCH_MS);
}
