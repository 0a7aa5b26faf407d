import { useCallback, useEffect, useRef } from 'react';
import type { FeedbackHandle } from '../../design/feedback/feedbackRules';
import { useFeedback } from '../../design/feedback/useFeedback';

/** The page's one message at a time; the next takes its place, and none outlives the page. */
export function usePageToast() {
  const feedback = useFeedback();
  const shown = useRef<FeedbackHandle>(undefined);
  const close = useCallback(() => shown.current?.close(), []);
  useEffect(() => close, [close]);

  const show = (message: string) => {
    close();
    // A toast with a test id shows again right after the same one was closed.
    shown.current = feedback.info(message, { testID: 'navigation-toast' });
  };
  return { show, close };
}
