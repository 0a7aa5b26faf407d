import { useEffect } from 'react';
import { useFeedback } from '../../design/feedback/useFeedback';

interface FeedbackMessageProps {
  /** Nothing shows while it is empty. */
  readonly message: string;
  readonly tone?: 'error' | 'success' | 'info' | 'warn' | undefined;
  /** A new value shows the same text again. */
  readonly trigger?: unknown;
}

/** A form's message as a toast that goes when the form changes or closes. */
export function FeedbackMessage({ message, tone = 'error', trigger }: FeedbackMessageProps): null {
  const feedback = useFeedback();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new trigger means a new failure
  useEffect(() => {
    if (message === '') return undefined;
    const shown = feedback[tone](message);
    return () => shown.close();
  }, [feedback, message, tone, trigger]);
  return null;
}
