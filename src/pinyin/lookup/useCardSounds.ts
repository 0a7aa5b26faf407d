import { useCallback, useState } from 'react';
import { usePlaybackController } from '../../core/audio';
import type { PlainMaterial } from '../../learning/content/lessonRecords';
import { playbackOf } from '../../learning/data/audioLink';
import { usePlaybackState } from '../usePlaybackState';

/** The one player behind a page of sound cards. */
export function useCardSounds() {
  const player = usePlaybackController();
  const audioState = usePlaybackState(player);
  const [playingKey, setPlayingKey] = useState<string | null>(null);

  function onPlay({ audio }: PlainMaterial, key: string): void {
    const link = playbackOf(audio);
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
