import { createStore, type Observable } from '../../core/state/store';
import { useStore } from '../../core/state/useController';
import { isReduceMotionEnabled, onReduceMotionChange } from '../../platform/accessibility';

const store = createStore<boolean | null>(null);

// Asked once and followed from then on: only the first overlay of the app waits for the answer.
let follow = () => {
  follow = () => {};
  onReduceMotionChange(store.set);
  const answer = (value: boolean) => {
    if (store.getSnapshot() === null) store.set(value);
  };
  isReduceMotionEnabled().then(answer, () => answer(false));
};

const setting: Observable<boolean | null> = {
  getSnapshot: store.getSnapshot,
  subscribe(listener) {
    follow();
    return store.subscribe(listener);
  },
};

/** The system's reduced-motion setting; null until the system has answered. */
export const useReducedMotion = (): boolean | null => useStore(setting);
