import { useCallback, useState } from 'react';
import { usePlaybackController } from '../../core/audio';
import { playbackOf } from '../../learning/data/audioLink';
import type { LearningMaterial } from '../../learning/data/material';
import { usePlaybackState } from '../usePlaybackState';

/** The one player behind a page of sound cards. */
export function useCardSounds() {
  const player = usePlaybackController();
  const audioState = usePlaybackState(player);
  const [playingKey, setPlayingKey] = useState<string | null>(null);

  function onPlay(material: LearningMaterial, key: string): void {
    const link = playbackOf(material.audio);
    if (!link) return;
    if (key === playingKey && player.getSnapshot().state === 'playing') {
      player.pause();
      return;
    }
    setPlayingKey(key);
    void player.load(link.url);
  }

  const stop = useCallback(() => {
    player.release();
    setPlayingKey(null);
  }, [player]);

  return { stop, card: { onPlay, playingKey, audioState } };
}

export type CardSounds = ReturnType<typeof useCardSounds>;
