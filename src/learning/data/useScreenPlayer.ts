import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useAudioPlayback } from '../../core/audio/useAudioPlayback';

/** A player that is released as soon as its screen or the app is left. */
export function useScreenPlayer() {
  const player = useAudioPlayback({ releaseOnBackground: true });
  const { release } = player;
  useFocusEffect(useCallback(() => () => void release(), [release]));
  return player;
}
