import { useText } from '../../core/i18n/useText';
import { usePageFeedback } from './usePageFeedback';

/** Tells of a removal and offers to take it back: one offer at a time, and none after the page. */
export function useUndoOffer() {
  const { info, close } = usePageFeedback();
  const { text } = useText();
  const offer = (message: string, undo: () => void, operationId?: string) => {
    close();
    info(message, { operationId, action: { label: text('撤销', 'ກູ້ຄືນ'), onPress: undo } });
  };
  return { offer, withdraw: close };
}
