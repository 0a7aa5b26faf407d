import { feedbackStore } from './feedbackStore';

/** A guard or a closing sheet may hold the navigation back; the message is still true then. */
const LONGEST_WAIT_MS = 1500;

/**
 * A change of screen clears all passing messages, and comes a moment after it was asked for. Call
 * this before navigating, with what shows the message that belongs on the next screen.
 */
export function onArrival(show: () => void): void {
  const { ownerEpoch } = feedbackStore.getScope();
  const stop = feedbackStore.subscribeScope(arrive);
  const timer = setTimeout(arrive, LONGEST_WAIT_MS);
  function arrive(): void {
    stop();
    clearTimeout(timer);
    if (feedbackStore.getScope().ownerEpoch === ownerEpoch) show();
  }
}
