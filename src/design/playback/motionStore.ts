import { isInFront } from '../../platform/appPhase';

export interface MotionSources {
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
  const listeners = new Set<() => void>();
  let reduced = true;
  let active = true;
  let stop = () => {};

  const update = (next: { reduced?: boolean; active?: boolean }) => {
    const before = reduced || !active;
    reduced = next.reduced ?? reduced;
    active = next.active ?? active;
    if ((reduced || !active) !== before) for (const listener of [...listeners]) listener();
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
    sources.isReduceMotionEnabled().then(
      (value) => {
        if (answerCounts) update({ reduced: value });
      },
      () => {},
    );
    return () => {
      answerCounts = false;
      unfollowMotion();
      unfollowApp();
    };
  };

  return {
    isReduced: () => reduced || !active,
    subscribe(listener: () => void) {
      listeners.add(listener);
      if (listeners.size === 1) stop = start();
      return () => {
        if (listeners.delete(listener) && listeners.size === 0) stop();
      };
    },
  };
}
