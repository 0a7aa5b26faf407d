/*
 * Remembers whether recordings play by themselves and starts at most one play for each reveal.
 * `reveal` records the hidden item, and arms that request once the reveal has succeeded. Each
 * `follow` brings in the latest drawing, and the play fires when the armed item is shown revealed
 * and playable. A change of scope, activity or preference drops the request in between.
 */
import { SerialQueue } from '../../core/async/SerialQueue';
import { logFailure } from '../../core/logging/logger';
import { createStore } from '../../core/state/store';
import { PREFERENCE_KEYS, type PreferencesStorage } from '../../core/storage/preferences';
import type { CurrentItem } from '../api/readingRecords';

export type AutoplayStorage = Pick<PreferencesStorage, 'getBoolean' | 'setBoolean'>;

/** The screen as it was last drawn. */
export interface AutoplayInputs {
  readonly scope: string;
  readonly active: boolean;
  readonly item: Pick<CurrentItem, 'item_id' | 'state'> | null;
  readonly canPlay: boolean;
  readonly play: () => unknown;
}

interface AutoplayRequest {
  readonly itemId: string;
  /** The reveal has succeeded. */
  armed: boolean;
}

/** Shared, so that a screen opened right after a change reads the new value. */
const writes = new SerialQueue();

/** The preference, and the one play that follows a reveal unless anything comes between. */
export function createAutoplay(storage: AutoplayStorage, isForeground: () => boolean) {
  // Autoplay counts as on by default, but `reveal` also asks for `ready`, so nothing plays before
  // the stored choice is known.
  const store = createStore({ enabled: true, ready: false });
  let inputs: AutoplayInputs | null = null;
  let request: AutoplayRequest | null = null;
  let changed = false;

  function cancel(): void {
    request = null;
  }

  function fireWhenDue(): void {
    if (!request?.armed || !inputs?.canPlay || !isForeground()) return;
    if (inputs.item?.item_id !== request.itemId || inputs.item.state !== 'revealed') return;
    // Cleared before playing, so a redraw caused by the play cannot fire it again.
    cancel();
    inputs.play();
  }

  async function read(): Promise<void> {
    await writes.idle;
    // A failed read turns autoplay off, whereas a missing value (null) leaves it on.
    const stored = await storage.getBoolean(PREFERENCE_KEYS.readingAutoplay).catch(() => false);
    store.update(changed ? { ready: true } : { ready: true, enabled: stored ?? true });
  }

  return {
    getSnapshot: store.getSnapshot,
    subscribe: store.subscribe,
    activate: () => void read(),
    dispose: cancel,
    cancel,

    follow(next: AutoplayInputs): void {
      if (next.scope !== inputs?.scope || next.active !== inputs.active) cancel();
      inputs = next;
      fireWhenDue();
    },

    change(enabled: boolean): void {
      changed = true;
      store.update({ enabled });
      cancel();
      // The choice holds for this screen even when it cannot be kept.
      writes
        .run(() => storage.setBoolean(PREFERENCE_KEYS.readingAutoplay, enabled))
        .catch(logFailure);
    },

    async reveal(runReveal: () => Promise<unknown>): Promise<void> {
      const { ready, enabled } = store.getSnapshot();
      const item = ready && enabled && inputs?.active && isForeground() ? inputs.item : null;
      const own = item?.state === 'hidden' ? { itemId: item.item_id, armed: false } : null;
      // `own` is kept apart from `request`: if a cancel or a newer reveal comes during the wait,
      // arming `own` touches an object nobody looks at. A rejected reveal leaves it unarmed.
      request = own;
      await runReveal();
      if (own) own.armed = true;
      fireWhenDue();
    },
  };
}
