import type { ImageCacheState } from './imageCacheState';

/** One view's mark on the URL it shows. A marked image does not expire and is not evicted. */
export function createInUseMark(state: ImageCacheState, url: string) {
  /** The era in which the mark was set; a full clear empties the counts and so ends the mark. */
  let markedIn: number | null = null;

  const isKnown = () =>
    state.prefetches.has(url) ||
    state.restores.has(url) ||
    state.retained.has(url) ||
    state.bitmaps.has(url);

  function release() {
    if (markedIn === state.generation) {
      const others = (state.inUse.get(url) ?? 0) - 1;
      if (others > 0) state.inUse.set(url, others);
      else state.inUse.delete(url);
    }
    markedIn = null;
  }

  function update(visible: boolean) {
    if (!visible || !isKnown()) return release();
    if (markedIn !== state.generation) {
      state.inUse.set(url, (state.inUse.get(url) ?? 0) + 1);
      markedIn = state.generation;
    }
    state.prefetches.get(url)?.claim();
  }

  return { update, release };
}
