import { useCallback, useEffect, useRef } from 'react';
import type { FeedbackHandle, FeedbackOptions } from '../../design/feedback/feedbackRules';
import { useFeedback } from '../../design/feedback/useFeedback';
import { useText } from './useText';

/** Tells of a removal and offers to take it back: one offer at a time, and none after the page. */
export function useUndoOffer() {
  const feedback = useFeedback();
  const { text } = useText();
  const standing = useRef<FeedbackHandle>(undefined);

  const withdraw = useCallback(() => {
    standing.current?.close();
    standing.current = undefined;
  }, []);
  useEffect(() => withdraw, [withdraw]);

  /** The test id is a must: it lets the same message show again right after it was answered. */
  const offer = (
    message: string,
    undo: () => void,
    options: Pick<FeedbackOptions, 'operationId'> & { testID: string },
  ) => {
    withdraw();
    const action = { label: text('撤销', 'ກູ້ຄືນ'), onPress: undo };
    standing.current = feedback.info(message, { ...options, action });
  };
  return { offer, withdraw };
}
