import { useEffect, useRef } from 'react';
import { isPromise } from '../../core/async/isPromise';
import { toUserMessage } from '../../core/errors/messages';
import { feedbackCopy } from '../../design/feedback/feedbackCopy';
import { useFeedback } from '../../design/feedback/useFeedback';
import { useOperationFeedback } from '../../design/feedback/useOperationFeedback';

interface ButtonPressOptions {
  readonly title: string;
  readonly onPress: () => unknown;
  readonly language: 'zh' | 'lo';
  readonly disabled: boolean;
  readonly loading: boolean;
  /** Says so when the work takes long. */
  readonly tellsSlow: boolean;
}

/** Runs one action at a time, and tells its failure under the button's name. */
export function useButtonPress(options: ButtonPressOptions) {
  const { title, onPress, language, disabled, loading, tellsSlow } = options;
  const feedback = useFeedback();
  const { busy, showIndicator, slow, run } = useOperationFeedback(loading);
  // The rendered state comes too late to refuse the second press of one moment.
  const inFlight = useRef(false);

  const showsSlow = slow && tellsSlow;
  useEffect(() => {
    if (!showsSlow) return undefined;
    const text = `${title}：${feedbackCopy[language].slow}`;
    const notice = feedback.info(text, { persistent: true });
    return () => notice.close();
  }, [showsSlow, title, language, feedback]);

  const press = async () => {
    if (inFlight.current || disabled || busy) return;
    inFlight.current = true;
    try {
      const result = onPress();
      if (!isPromise(result)) return;
      const work = Promise.resolve(result);
      // `run` keeps the button busy, but it may refuse: the work's own end counts.
      await Promise.all([work, run(() => work)]);
    } catch (error) {
      feedback.error(`${title}：${toUserMessage(error, language)}`);
    } finally {
      inFlight.current = false;
    }
  };

  return {
    busy,
    showIndicator,
    press: () => {
      void press();
    },
  };
}
