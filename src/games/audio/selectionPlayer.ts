/*
 * Plays the clip of a chosen option from its start at normal rate, calling onChange with true as
 * it begins and false when it is over. The store holds the active address and the finished count
 * from before the load, and track compares the playback with both.
 */
import { createStore } from '../../core/state/store';
import { playbackOf } from '../../learning/data/audioLink';
import type { GameQuestionItem } from '../api/questionRecords';
import { hasLaoScript } from '../kit/laoScript';
import { claimGameAudio } from './gameAudioClaim';
import type { GamePlayerPorts } from './gamePlayer';

/** Says a Lao option when it is chosen, and reports for how long it does. */
export function createSelectionPlayer(
  { playback, isVisible }: GamePlayerPorts,
  onChange: (playing: boolean) => void,
) {
  const { getSnapshot, subscribe, set } = createStore<{ uri: string; finished: number } | null>(
    null,
  );

  function end() {
    set(null);
    onChange(false);
  }

  // Reports false even when nothing was playing, so onChange must bear repeats.
  function stop() {
    end();
    playback.release();
  }

  function track() {
    const active = getSnapshot();
    if (!active) return;
    const { finishedSequence, sourceUri, state } = playback.getSnapshot();
    // The address must match, or a halt left over from an earlier clip would end this one.
    const halted = sourceUri === active.uri && ['error', 'paused', 'stopped'].includes(state);
    if (halted || finishedSequence > active.finished) end();
  }

  function play({ text, audio }: Pick<GameQuestionItem, 'text' | 'audio'>) {
    const link = playbackOf(audio);
    if (!link || !isVisible() || !text || !hasLaoScript(text)) return;
    claimGameAudio(stop);
    set({ uri: link.url, finished: playback.getSnapshot().finishedSequence });
    onChange(true);
    void playback.load(link.url, 0, 1);
  }

  return { getSnapshot, subscribe, stop, track, play };
}
