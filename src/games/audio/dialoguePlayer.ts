/*
 * Plays a list of segments one after another through a single playback. play starts at index 0,
 * and track loads the next index when the finished count has risen; running carries the current
 * step between these calls. Going past the last segment ends the run as heard, while a missing
 * link or a playback error ends it as failed.
 */
import { createStore } from '../../core/state/store';
import { playbackOf } from '../../learning/data/audioLink';
import type { GameDialogueSegment } from '../api/questionRecords';
import { claimGameAudio } from './gameAudioClaim';
import { type GamePlayerPorts, shownState } from './gamePlayer';

interface Playthrough {
  readonly segments: readonly GameDialogueSegment[];
  readonly index: number;
  readonly rate: number;
}

const UNHEARD = { position: null as number | null, heard: false, failed: false, state: 'idle' };

/** Plays the segments of a dialogue in turn; it is heard only when the last has ended. */
export function createDialoguePlayer({ playback, isVisible }: GamePlayerPorts) {
  const { getSnapshot, subscribe, update, set } = createStore(UNHEARD);
  let running: (Playthrough & { uri: string; finished: number }) | null = null;

  function end(outcome: Partial<typeof UNHEARD>) {
    running = null;
    update({ state: 'idle', ...outcome });
  }

  function stop() {
    // Clears running before the release, so that track ignores the change which the release
    // causes. What was heard or failed stays as it was.
    end({ position: null });
    playback.release();
  }

  function load(next: Playthrough) {
    const segment = next.segments[next.index];
    // With two segments, the end of index 1 asks for index 2, finds none and ends the run as
    // heard.
    if (!segment) return end({ position: null, heard: true });
    const link = playbackOf(segment.audio);
    if (!link) return end({ failed: true });
    // The count is taken anew for each segment, so that one finish moves the dialogue on by one
    // step.
    running = { ...next, uri: link.url, finished: playback.getSnapshot().finishedSequence };
    update({ position: next.index });
    void playback.load(link.url, 0, next.rate);
  }

  function track() {
    if (!running || !isVisible()) return;
    const view = playback.getSnapshot();
    if (view.state === 'error' && view.sourceUri === running.uri) end({ failed: true });
    else if (view.finishedSequence > running.finished)
      load({ ...running, index: running.index + 1 });
    else if (shownState(view) !== getSnapshot().state) update({ state: shownState(view) });
  }

  function play(segments: readonly GameDialogueSegment[], slow: boolean, restart: boolean) {
    if (!isVisible()) return;
    const { state } = playback.getSnapshot();
    if (!restart && running && state === 'playing') return playback.pause();
    if (!restart && running && state === 'paused') return playback.play();
    claimGameAudio(stop);
    set(UNHEARD);
    load({ segments, index: 0, rate: slow ? 0.65 : 1 });
  }

  function reset() {
    stop();
    set(UNHEARD);
  }

  return { getSnapshot, subscribe, stop, track, play, reset };
}
