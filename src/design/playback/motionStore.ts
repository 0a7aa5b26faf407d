import { logFailure } from '../../core/logging/logger';
import { createListeners } from '../../core/state/store';
import { isInFront } from '../../platform/appPhase';

interface MotionSources {
  isReduceMotionEnabled(): Promise<boolean>;
  onReduceMotionChange(listener: (reduced: boolean) => void): () => void;
  currentAppState(): string;
  onAppStateChange(listener: (state: string) => void): () => void;
}

/**
 * Whether motion is to be reduced, for all components together: a list of play controls asks the
 * system once. It counts as reduced until the system has answered.
 */
export function createMotionStore(sources: MotionSources) {
  const listeners = createListeners();
  let reduced = true;
  let active = true;
  let stop = () => {};

  const update = (next: { reduced?: boolean; active?: boolean }) => {
    const before = reduced || !active;
    reduced = next.reduced ?? reduced;
    active = next.active ?? active;
    if ((reduced || !active) !== before) listeners.notify();
  };

  const start = () => {
    // An answer that a change has overtaken, or that comes after the end, is worth nothing.
    let answerCounts = true;
    const unfollowMotion = sources.onReduceMotionChange((value) => {
      answerCounts = false;
      update({ reduced: value });
    });
    const unfollowApp = sources.onAppStateChange((state) => update({ active: state === 'active' }));
    update({ active: isInFront(sources.currentAppState()) });
    sources
      .isReduceMotionEnabled()
      .then((value) => {
        if (answerCounts) update({ reduced: value });
      })
      .catch(logFailure);
    return () => {
      answerCounts = false;
      unfollowMotion();
      unfollowApp();
    };
  };

  return {
    isReduced: () => reduced || !active,
    subscribe(listener: () => void) {
      const leave = listeners.subscribe(listener);
      if (listeners.count() === 1) stop = start();
      return () => {
        leave();
        if (listeners.count() === 0) stop();
      };
    },
  };
}
