/*
 * Passes info and error calls on, remembers each handle they return, and closes the remembered
 * ones on unmount.
 */
import { useEffect, useRef } from 'react';
import type { FeedbackHandle } from '../../design/feedback/feedbackRules';
import type { ToastApi, ToastCall } from '../../design/feedback/toast';
import { useFeedback } from '../../design/feedback/useFeedback';

/** Messages that go when the component goes. */
export function usePageFeedback(): Pick<ToastApi, 'info' | 'error'> {
  const feedback = useFeedback();
  const shown = useRef(new Map<string, FeedbackHandle>());
  useEffect(() => {
    const handles = shown.current;
    return () => {
      for (const handle of handles.values()) handle.close();
      handles.clear();
    };
  }, []);
  const kept =
    (call: ToastCall): ToastCall =>
    (message, options) => {
      const handle = call(message, options);
      // Keyed by id, so a repeated id replaces its earlier entry and the map holds one handle for
      // each.
      shown.current.set(handle.id, handle);
      return handle;
    };
  return { info: kept(feedback.info), error: kept(feedback.error) };
}
