import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { usePlaybackController } from '../../core/audio';
import { useController } from '../../core/state/useController';
import { createKeyedPlayer } from '../../learning/data/keyedPlayer';
import type { PlayProps } from '../material/playProps';

const SLOW_RATE = 0.8;

/** The sentence lesson's own player, which can speak slowly. */
export function useSentenceSounds() {
  const player = usePlaybackController({ releaseOnBackground: true });
  const [state, sounds] = useController(() => createKeyedPlayer(player), [player]);
  const [slow, setSlow] = useState(false);
  useFocusEffect(useCallback(() => sounds.stop, [sounds]));

  const play: PlayProps = {
    ...state,
    onPlay: (material, key) => sounds.play(material, key, slow ? SLOW_RATE : 1),
    onRelease: sounds.stop,
  };

  function switchSpeed(): void {
    sounds.stop();
    setSlow(!slow);
  }

  return { play, slow, switchSpeed, stop: sounds.stop };
}
