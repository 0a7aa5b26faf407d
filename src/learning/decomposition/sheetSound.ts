// The sheet has one player. It serves the card head or the part that was pressed last.
import type { PlaybackSnapshot } from '../../core/audio/playbackRules';
import { type PlaybackDisplayState, playbackSnapshot } from '../../design/playback/playbackState';
import { isLinkExpired } from '../data/audioLink';
import type { AudioPlayback } from '../data/material';

export type SoundState = Exclude<PlaybackDisplayState, 'generating'>;

/** The player as a target sees it: none when it serves another. */
type OwnPlayer =
  (Pick<PlaybackSnapshot, 'state' | 'isBuffering'> & { readonly finishedSequence: number }) | null;

export function soundState(link: AudioPlayback | null, player: OwnPlayer): SoundState {
  if (!link) return 'unavailable';
  if (!player || player.state === 'stopped') return 'idle';
  if (player.state === 'loading') return 'loading';
  const state = playbackSnapshot(player);
  return state === 'generating' ? 'loading' : state;
}

/** What a press on a target with a sound does. */
export function soundStep(
  link: AudioPlayback,
  player: OwnPlayer,
): 'wait' | 'stop' | 'renew' | 'resume' | 'load' {
  if (player?.state === 'loading' || player?.isBuffering) return 'wait';
  if (player?.state === 'playing') return 'stop';
  if (isLinkExpired(link, { unreadableExpires: true })) return 'renew';
  return player?.state === 'paused' ? 'resume' : 'load';
}
