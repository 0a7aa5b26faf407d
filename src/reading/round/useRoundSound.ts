import type { AudioApi } from '../audio/itemPlayer';
import { type HeardRound, useReadingAudio } from '../audio/useReadingAudio';
import { useReadingAutoplay } from '../audio/useReadingAutoplay';

interface SoundOptions {
  readonly round: HeardRound | null;
  readonly deviceKey: string;
  readonly api: AudioApi;
  readonly scope: string;
  readonly mayPlay: boolean;
  readonly mayAutoplay: boolean;
}

/** The failure of a command reaches the screen through the model's snapshot. */
const leftToSnapshot = () => {};

/** A round's sound, and the commands, each of which ends it. */
export function useRoundSound({
  round,
  deviceKey,
  api,
  scope,
  mayPlay,
  mayAutoplay,
}: SoundOptions) {
  const audio = useReadingAudio({ round, deviceKey, api, enabled: mayPlay });
  const { canPlay, play, failure } = audio;
  const autoplay = useReadingAutoplay({ scope, active: mayAutoplay, round, canPlay, play });

  function hush(): void {
    autoplay.cancel();
    audio.stop();
  }

  return {
    audio,
    autoplay,
    hush,
    /** The server no longer gives this item; only reading the round again leads on. */
    isItemGone: failure === 'unavailable' || failure === 'restricted',
    command(run: () => Promise<void>): void {
      hush();
      run().catch(leftToSnapshot);
    },
    reveal(run: () => Promise<void>): void {
      audio.stop();
      autoplay.reveal(run).catch(leftToSnapshot);
    },
  };
}

export type RoundSound = ReturnType<typeof useRoundSound>;
