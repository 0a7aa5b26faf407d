import { useLayoutEffect, useMemo, useRef } from 'react';
import type { FeedbackHandle, FeedbackType } from '../../design/feedback/feedbackRules';
import { useFeedback, useFeedbackScope } from '../../design/feedback/useFeedback';
import { type ConfirmationButton, confirmationStore } from './confirmationStore';

export interface FeedbackAlert {
  /** Asks the person to choose; the answer arrives through the buttons' `onPress`. */
  alert: (title: string, message?: string, buttons?: readonly ConfirmationButton[]) => void;
  /** Takes the last error away: what it said is no longer true. */
  success: (title: string, message?: string) => void;
  error: (title: string, message?: string) => void;
  info: (title: string, message?: string) => void;
}

/** Questions and short messages of the calling screen; they go when the person leaves it. */
export function useFeedbackAlert(): FeedbackAlert {
  const scope = useFeedbackScope();
  const feedback = useFeedback();
  const mounted = useRef(false);
  useLayoutEffect(() => {
    mounted.current = true;
    return () => {
      mounted.current = false;
    };
  }, []);

  return useMemo(() => {
    let failure: FeedbackHandle | undefined;
    const tell = (type: FeedbackType) => (title: string, message?: string) => {
      if (type === 'success') failure?.close();
      const told = feedback[type]([title, message].filter(Boolean).join('。'));
      if (type === 'error') failure = told;
    };
    return {
      alert: (title, message, buttons) => {
        if (mounted.current && scope) confirmationStore.show(title, message, buttons, scope);
      },
      success: tell('success'),
      error: tell('error'),
      info: tell('info'),
    };
  }, [scope, feedback]);
}
