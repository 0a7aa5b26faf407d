import { useLayoutEffect, useSyncExternalStore } from 'react';
import { feedbackStore } from './feedbackStore';
import { useInstanceId } from './instanceId';
import { useFeedbackRouteFocused } from './useFeedback';

/**
 * Holds passing messages back while a modal is open, and tells whether it may show now: only on
 * the focused screen, in the foreground and, of several confirmations, the one that came first.
 */
export function useModalFeedback(visible: boolean, confirmation = false): boolean {
  const id = useInstanceId('modal');
  const focused = useFeedbackRouteFocused(visible);
  useLayoutEffect(() => {
    if (visible && focused) return feedbackStore.blockModal(id, confirmation);
    return undefined;
  }, [id, visible, focused, confirmation]);
  const mayShow = () => {
    if (!visible) return true;
    if (!focused || !feedbackStore.isForeground()) return false;
    return !confirmation || feedbackStore.getSnapshot().modalId === id;
  };
  return useSyncExternalStore(feedbackStore.subscribe, mayShow, mayShow);
}
