// Asks for a letter's address and plays it; an answer that has been overtaken is dropped. The
// player's position is not part of the state, so nothing is drawn again while a letter sounds.
import { createLatest } from '../../core/async/latest';
import type { PlaybackController } from '../../core/audio/playbackController';
import type { PlaybackState } from '../../core/audio/playbackRules';
import { createListeners, createStore } from '../../core/state/store';
import type { LetterAudio } from './letterRecords';

type LetterFailure = 'unavailable' | 'error';
export type LetterAudioState = PlaybackState | 'buffering' | 'unavailable';

export interface LetterSound {
  /** The letter that was asked for last. */
  readonly letterId: string | null;
  readonly request: 'idle' | 'loading' | LetterFailure;
  readonly playback: PlaybackState;
  readonly buffering: boolean;
  /** Stands until the next letter is asked for. */
  readonly failure: LetterFailure | null;
}

interface LetterPlayerPorts {
  readonly player: Pick<PlaybackController, 'getSnapshot' | 'subscribe' | 'load' | 'release'>;
  /** The answer may be empty. */
  readonly getAudio: (id: string) => Promise<LetterAudio | null>;
}

export function createLetterPlayer({ player, getAudio }: LetterPlayerPorts) {
  const store = createStore<LetterSound>({
    letterId: null,
    request: 'idle',
    playback: 'idle',
    buffering: false,
    failure: null,
  });
  const latest = createLatest();
  const heard = createListeners<[letterId: string]>();
  let finishes = 0;
  let unfollow: (() => void) | undefined;

  function followPlayer(): void {
    const { state, isBuffering, finishedSequence } = player.getSnapshot();
    const { letterId, playback, buffering } = store.getSnapshot();
    if (state !== playback || isBuffering !== buffering) {
      store.update({
        playback: state,
        buffering: isBuffering,
        ...(state === 'error' && { failure: 'error' }),
      });
    }
    if (finishedSequence <= finishes) return;
    finishes = finishedSequence;
    if (letterId !== null) heard.notify(letterId);
  }

  async function play(letterId: string): Promise<void> {
    const { isCurrent } = latest.begin();
    const settle = (change: Partial<LetterSound>) => {
      if (isCurrent()) store.update(change);
    };
    player.release();
    store.update({ letterId, request: 'loading', failure: null });
    try {
      const audio = await getAudio(letterId);
      const url = audio?.status === 'available' && audio.playback?.url;
      if (!url) return settle({ request: 'unavailable', failure: 'unavailable' });
      if (isCurrent()) await player.load(url);
      settle({ request: 'idle' });
    } catch {
      settle({ request: 'error', failure: 'error' });
    }
  }

  function stop(): void {
    latest.cancel();
    player.release();
    store.update({ request: 'idle' });
  }

  return {
    getSnapshot: store.getSnapshot,
    subscribe: store.subscribe,
    /** Tells of a letter that has sounded to its end. */
    onHeard: heard.subscribe,
    play,
    /** The letter and its failure stay. */
    stop,
    /** The next question begins with none. */
    stopLetterAudio(): void {
      stop();
      store.update({ letterId: null, failure: null });
    },
    activate(): void {
      finishes = player.getSnapshot().finishedSequence;
      unfollow = player.subscribe(followPlayer);
    },
    dispose(): void {
      stop();
      unfollow?.();
    },
  };
}

export type LetterPlayer = ReturnType<typeof createLetterPlayer>;

export function audioStateOf(sound: LetterSound, letterId: string): LetterAudioState {
  if (sound.letterId !== letterId) return 'idle';
  if (sound.request !== 'idle') return sound.request;
  return sound.buffering ? 'buffering' : sound.playback;
}
