import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { usePlaybackController } from '../../core/audio';
import { useController } from '../../core/state/useController';
import { alphabetApi } from './alphabetApi';
import { createLetterPlayer } from './letterPlayer';

/** Falls silent when its screen or the app is left. */
export function useLetterPlayer() {
  const player = usePlaybackController({ releaseOnBackground: true });
  const [sound, letters] = useController(
    () => createLetterPlayer({ player, getAudio: (id) => alphabetApi.getAudio(id) }),
    [player],
  );
  useFocusEffect(useCallback(() => letters.stop, [letters]));
  return [sound, letters] as const;
}
