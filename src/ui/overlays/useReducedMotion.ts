import { useSyncExternalStore } from 'react';
import { isReduceMotionEnabled, onReduceMotionChange } from '../../platform/accessibility';

let reduced: boolean | null = null;
const listeners = new Set<() => void>();

function update(value: boolean): void {
  if (value === reduced) return;
  reduced = value;
  for (const listener of [...listeners]) listener();
}

// Asked once and followed from then on: only the first overlay of the app waits for the answer.
let follow = () => {
  follow = () => {};
  onReduceMotionChange(update);
  const answer = (value: boolean) => {
    if (reduced === null) update(value);
  };
  isReduceMotionEnabled().then(answer, () => answer(false));
};

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  follow();
  return () => {
    listeners.delete(listener);
  };
}

const current = () => reduced;

/** The system's reduced-motion setting; null until the system has answered. */
export const useReducedMotion = (): boolean | null =>
  useSyncExternalStore(subscribe, current, current);
