import { useCallback, useEffect, useRef } from 'react';
import type { FeedbackHandle } from '../../design/feedback/feedbackRules';
import type { ToastApi, ToastCall } from '../../design/feedback/toast';
import { useFeedback } from '../../design/feedback/useFeedback';

interface PageFeedback extends Pick<ToastApi, 'info' | 'error'> {
  /** Takes back what was shown so far. */
  close: () => void;
}

/**
 * Messages that end with the page: it closes inside its route, where the app's own clearing of
 * messages never comes.
 */
export function usePageFeedback(): PageFeedback {
  const feedback = useFeedback();
  const shown = useRef(new Map<string, FeedbackHandle>());
  const close = useCallback(() => {
    for (const handle of shown.current.values()) handle.close();
    shown.current.clear();
  }, []);
  useEffect(() => close, [close]);

  const kept =
    (call: ToastCall): ToastCall =>
    (message, options) => {
      // Only with a test id does the same message show again right after it was answered.
      const handle = call(message, { testID: 'catalog-message', ...options });
      shown.current.set(handle.id, handle);
      return handle;
    };
  return { info: kept(feedback.info), error: kept(feedback.error), close };
}
