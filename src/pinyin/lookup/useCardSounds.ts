/*
 * Wraps the playback controller in a keyed player and splits the result into `card`, to be spread
 * into each sound card, and `stop`, for the page itself.
 */
import { usePlaybackController } from '../../core/audio';
import { useController } from '../../core/state/useController';
import { createKeyedPlayer } from '../../learning/data/keyedPlayer';

/** The one player behind a page of sound cards. */
export function useCardSounds() {
  const player = usePlaybackController();
  const [sound, { play, stop }] = useController(() => createKeyedPlayer(player), [player]);
  return { stop, card: { ...sound, onPlay: play } };
}

export type CardSounds = ReturnType<typeof useCardSounds>;
