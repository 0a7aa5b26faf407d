import type { TextPair } from '../../core/i18n/useText';
import { createStore } from '../../core/state/store';
import { chatCopy } from '../common/chatCopy';
import { chatNeedsProfile, chatSendError } from '../common/sendErrors';

interface NoticeState {
  readonly notice: TextPair | null;
  /** The key of the write whose failure the notice tells. */
  readonly about: string | null;
  /** The profile gate stands in place of the composer. */
  readonly needsProfile: boolean;
}

export type Notices = ReturnType<typeof createNotices>;

export const sendErrorPair = (failure: unknown, [zh, lo]: TextPair): TextPair => [
  chatSendError(failure, false, zh),
  chatSendError(failure, true, lo),
];

/** The one text above the list. `onSendFailure` hears of every send that failed. */
export function createNotices(onSendFailure: () => void) {
  const { getSnapshot, subscribe, update } = createStore<NoticeState>({
    notice: null,
    about: null,
    needsProfile: false,
  });

  function clear(): void {
    if (getSnapshot().notice) update({ notice: null, about: null });
  }

  return {
    getSnapshot,
    subscribe,
    clear,
    show: (notice: TextPair, about: string | null = null) => update({ notice, about }),

    failed(failure: unknown, about: string | null = null): void {
      const notice = sendErrorPair(failure, [chatCopy.zh.failed, chatCopy.lo.failed]);
      update({ notice, about, needsProfile: chatNeedsProfile(failure) });
      onSendFailure();
    },

    /** That write has succeeded after all. */
    retract(key: string): void {
      if (getSnapshot().about === key) clear();
    },

    leaveProfileGate: () => update({ notice: null, about: null, needsProfile: false }),
  };
}
