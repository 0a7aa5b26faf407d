import {
  type AudioPlaybackOptions,
  usePlaybackController,
} from '../../core/audio/useAudioPlayback';
import { useController } from '../../core/state/useController';
import { createSharedPlayer, type SharedPlayer, type SharedPlayerState } from './sharedPlayer';

/** The screen's one player. A moving position does not redraw the screen. */
export function useSharedPlayer(options?: AudioPlaybackOptions): [SharedPlayerState, SharedPlayer] {
  const player = usePlaybackController(options);
  return useController(() => createSharedPlayer(player), [player]);
}
