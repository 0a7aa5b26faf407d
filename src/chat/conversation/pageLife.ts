import { createStore } from '../../core/state/store';
import { isInFront } from '../../platform/appPhase';
import type { AppPhase } from '../../platform/appState';

export interface PagePlace {
  readonly open: boolean;
  readonly focused: boolean;
  readonly phase: AppPhase;
}

export type PageLife = ReturnType<typeof createPageLife>;

/** Where the page stands. Its epoch rises whenever it closes, is covered or the app leaves. */
export function createPageLife(first: Omit<PagePlace, 'open'>, isSessionCurrent: () => boolean) {
  const { getSnapshot, subscribe, set } = createStore({ ...first, open: false, epoch: 0 });
  const isOpen = () => getSnapshot().open && isSessionCurrent();
  return {
    getSnapshot,
    subscribe,
    isOpen,
    /** Also holds for a closed page, whose sends go on as long as its account stays. */
    isCurrent: isSessionCurrent,
    isInFront: () => isOpen() && getSnapshot().focused && getSnapshot().phase === 'active',

    /** As `isInFront`, but a phase that the phone has not told yet counts as the front. */
    isShown(): boolean {
      const { focused, phase } = getSnapshot();
      return isOpen() && focused && isInFront(phase);
    },

    move(change: Partial<PagePlace>): void {
      const before = getSnapshot();
      const next = { ...before, ...change };
      const { open, focused, phase } = next;
      if (open === before.open && focused === before.focused && phase === before.phase) return;
      const leaves = !open || !focused || phase !== 'active';
      set({ ...next, epoch: before.epoch + (leaves ? 1 : 0) });
    },
  };
}
