import { createStore } from '../../core/state/store';
import { ExposureTracker } from '../../social/api/ExposureTracker';
import type { socialApi } from '../../social/api/socialApi';

/** How long a person must be on the screen to count as seen. */
export const EXPOSURE_MS = 500;

/** One impression per exposure. Its snapshot says whether the last one failed to be sent. */
export function createImpressions(send: typeof socialApi.impression) {
  const { getSnapshot, subscribe, set: setFailed } = createStore(false);
  const trackers = new Map<string, ExposureTracker>();

  return {
    getSnapshot,
    subscribe,

    async record(profileId: string, recommendationKey: string | undefined): Promise<void> {
      if (!recommendationKey) return;
      const tracker = trackers.get(profileId) ?? new ExposureTracker();
      trackers.set(profileId, tracker);
      const { id, recorded } = tracker.enter(recommendationKey, profileId);
      if (recorded) return;
      try {
        await send(profileId, recommendationKey, id);
        tracker.recorded(id);
        setFailed(false);
      } catch {
        setFailed(true);
      }
    },

    leave(profileId: string): void {
      trackers.delete(profileId);
    },
  };
}
