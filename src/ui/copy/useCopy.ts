import { useCallback } from 'react';
import { useText } from '../../core/i18n/useText';
import { useFeedback } from '../../design/feedback/useFeedback';
import { copyText } from '../../platform/clipboard';

interface CopyMessages {
  readonly copied?: string;
  readonly failed?: string;
  /** Asked once the text is copied: false when it has left the screen, and nothing is to be said. */
  readonly isWanted?: () => boolean;
}

/** Puts a text on the clipboard, says in a toast of the screen how that went, and answers it too. */
export function useCopy(): (value: string, messages?: CopyMessages) => Promise<boolean> {
  const feedback = useFeedback();
  const { text } = useText();
  return useCallback(
    async (value, { copied, failed, isWanted } = {}) => {
      const done = await copyText(value);
      if (done && isWanted?.() === false) return done;
      if (done) feedback.success(copied ?? text('已复制', 'ຄັດລອກແລ້ວ'));
      else feedback.error(failed ?? text('复制失败，请重试', 'ຄັດລອກບໍ່ສຳເລັດ'));
      return done;
    },
    [feedback, text],
  );
}
