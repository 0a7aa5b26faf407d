import { useSyncExternalStore } from 'react';
import type { PlaybackController } from '../core/audio/playbackController';
import { type PlaybackDisplayState, playbackSnapshot } from '../design/playback/playbackState';

/** A player's state without its position, which would draw a whole page five times a second. */
export function usePlaybackState(player: PlaybackController): PlaybackDisplayState {
  const read = () => playbackSnapshot(player.getSnapshot());
  return useSyncExternalStore(player.subscribe, read, read);
}
