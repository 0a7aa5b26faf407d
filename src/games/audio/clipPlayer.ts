/*
 * Plays one clip at a time for a view and remembers by clip id how its last play came out. play
 * sets the target and starts the load; track mirrors the playback's state into the store and turns
 * its events into marks. stop and each play that goes ahead raise a shared generation, so that an
 * older play still waiting for its resolver gives up.
 */
import { createStore } from '../../core/state/store';
import { claimGameAudio } from './gameAudioClaim';
import { type Clip, freshUrlOf, type GamePlayerPorts, isAvailable, shownState } from './gamePlayer';

/** Gives a clip anew, from a fresh read of its record. */
export type GameAudioResolver = (id: string) => Promise<Clip>;

interface GameAudioTarget {
  readonly id: string;
  readonly uri: string;
  readonly rate: number;
  /**
   * The playback's finished count when this play began. With 3 here, a later view at 4 means the
   * clip has ended, even if the view no longer names its address.
   */
  readonly finished: number;
}

interface ClipState {
  readonly target: GameAudioTarget | null;
  readonly state: string;
  /** By clip id, what came of its last play. */
  readonly marks: ReadonlyMap<string, 'ready' | 'failed'>;
}

export function createClipPlayer(
  { playback, isVisible }: GamePlayerPorts,
  resolve: GameAudioResolver,
) {
  const store = createStore<ClipState>({ target: null, state: 'idle', marks: new Map() });
  const { getSnapshot, subscribe, update } = store;
  let generation = 0;

  function mark(id: string, outcome: 'ready' | 'failed') {
    const { marks } = getSnapshot();
    if (marks.get(id) !== outcome) update({ marks: new Map(marks).set(id, outcome) });
  }

  function stop() {
    generation += 1;
    playback.release();
  }

  function track() {
    const view = playback.getSnapshot();
    const { target, state } = getSnapshot();
    if (shownState(view) !== state) update({ state: shownState(view) });
    if (!target) return;
    const own = view.sourceUri === target.uri;
    if (own && view.state === 'error') mark(target.id, 'failed');
    else if ((own && view.isPlaying) || view.finishedSequence > target.finished) {
      mark(target.id, 'ready');
    }
  }

  async function play(id: string, audio: Clip, rate: number, restart = false) {
    if (!isAvailable(audio) || !isVisible()) return;
    claimGameAudio(stop);
    generation += 1;
    const own = generation;
    let uri = freshUrlOf(audio);
    if (!uri) {
      // Without its target, the end of the earlier play cannot take the failure back.
      update({ target: null });
      playback.release();
      uri = freshUrlOf(await resolve(id).catch(() => null));
      // During the wait a stop or a newer play may have raised the generation. The late answer is
      // then dropped without a mark.
      if (own !== generation || !isVisible()) return;
      if (!uri) return mark(id, 'failed');
    }
    const { target } = getSnapshot();
    const view = playback.getSnapshot();
    // The same id, address and rate make the press a toggle. In other states, such as after the
    // end, the clip is loaded again from 0.
    if (!restart && target?.id === id && target.uri === uri && target.rate === rate) {
      if (view.state === 'playing') return playback.pause();
      if (view.state === 'paused') return playback.play();
    }
    // Set before the load, so that track can match the load's first events to this clip.
    update({ target: { id, uri, rate, finished: view.finishedSequence } });
    await playback.load(uri, 0, rate);
  }

  return { getSnapshot, subscribe, stop, track, play };
}
