import { createLatest } from '../../core/async/latest';
import type { PlaybackController } from '../../core/audio/playbackController';
import { createStore, type Observable } from '../../core/state/store';
import { type PlaybackDisplayState, playbackSnapshot } from '../../design/playback/playbackState';

// One player, many buttons. A button names itself by a key; the key pressed last owns the player,
// and an address that arrives for an earlier press is dropped.

export type Player = Pick<
  PlaybackController,
  'getSnapshot' | 'subscribe' | 'load' | 'pause' | 'play' | 'release'
>;

/** Changes with the owner and its state, never with the position. */
export interface SharedPlayerState {
  readonly owner: string | null;
  /** The owner's; "loading" from its press on. */
  readonly state: PlaybackDisplayState;
  /** The owner's address is still being asked for. */
  readonly fetching: boolean;
  readonly error: string | null;
}

/** An address, or how to get one. `again`: this key's last load failed, so its address may be dead. */
export type ClipAddress =
  string | ((again: boolean) => string | Promise<string | null | undefined>);

const SILENT: SharedPlayerState = { owner: null, state: 'idle', fetching: false, error: null };

export function createSharedPlayer(player: Player) {
  const { getSnapshot, subscribe, set } = createStore(SILENT);
  const presses = createLatest();
  let finishedBefore = 0;

  function follow(): void {
    const now = getSnapshot();
    if (now.owner === null || now.fetching) return;
    const view = player.getSnapshot();
    const state = playbackSnapshot({
      state: view.state,
      isBuffering: view.isBuffering && view.state === 'playing',
      finishedSequence: view.finishedSequence - finishedBefore,
    });
    if (state !== now.state || view.error !== now.error) set({ ...now, state, error: view.error });
  }

  function release(): void {
    presses.cancel();
    set(SILENT);
    player.release();
  }

  async function load(owner: string, address: ClipAddress, again: boolean): Promise<void> {
    release();
    await presses.run(async ({ isCurrent }) => {
      let url = typeof address === 'string' ? address : address(again);
      if (typeof url !== 'string') {
        set({ ...SILENT, owner, state: 'loading', fetching: true });
        try {
          url = (await url) ?? '';
        } catch (failure) {
          if (isCurrent()) set(SILENT);
          throw failure;
        }
        if (!isCurrent()) return;
      }
      if (!url) return set(SILENT);
      finishedBefore = player.getSnapshot().finishedSequence;
      set({ ...SILENT, owner, state: 'loading' });
      await player.load(url);
      follow();
    });
  }

  let unfollow: (() => void) | undefined;

  return {
    getSnapshot,
    subscribe,
    release,
    activate(): void {
      unfollow = player.subscribe(follow);
    },
    dispose(): void {
      unfollow?.();
      release();
    },

    /**
     * Pauses or resumes the owner's clip, and loads in every other case, also after its end or a
     * failure. Rejects only when the address could not be had and no later press came.
     */
    async press(key: string, address: ClipAddress): Promise<void> {
      const state = stateOfKey(getSnapshot(), key);
      if (state === 'playing' || state === 'buffering') player.pause();
      else if (state === 'paused') player.play();
      else await load(key, address, state === 'error');
    },

    /** Holds a running clip where it is; one that has not begun is dropped. */
    pause(): void {
      const { state } = getSnapshot();
      if (state === 'loading') release();
      else if (state === 'playing' || state === 'buffering') player.pause();
    },

    /** From 0 to 1; null while the length is not known. For the one control that draws it. */
    progress: {
      subscribe: player.subscribe,
      getSnapshot() {
        const { currentTimeSeconds: position, durationSeconds: duration } = player.getSnapshot();
        return duration > 0 ? Math.min(1, position / duration) : null;
      },
    } satisfies Observable<number | null>,
  };
}

export type SharedPlayer = ReturnType<typeof createSharedPlayer>;

export const stateOfKey = (playback: SharedPlayerState, key: string): PlaybackDisplayState =>
  playback.owner === key ? playback.state : 'idle';
