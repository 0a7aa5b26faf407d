import type { PlaybackView } from '../../core/audio/playbackController';
import { IDLE_PLAYBACK_SNAPSHOT } from '../../core/audio/playbackRules';
import { createStore } from '../../core/state/store';
import { createSharedPlayer } from './sharedPlayer';

/** A shared player over one that makes no sound: it plays whatever it is given, unless `broken`. */
export function silentPlayer() {
  const view = createStore<PlaybackView>({
    ...IDLE_PLAYBACK_SNAPSHOT,
    finishedSequence: 0,
    pauseOnBackground: false,
  });
  const loaded: unknown[] = [];
  const broken = new Set<unknown>();
  const player = createSharedPlayer({
    ...view,
    async load(source) {
      loaded.push(source);
      view.update(broken.has(source) ? { state: 'error', error: 'broken' } : { state: 'playing' });
    },
    pause: () => view.update({ state: 'paused' }),
    play: () => view.update({ state: 'playing' }),
    release: () => view.update(IDLE_PLAYBACK_SNAPSHOT),
  });
  player.activate();
  const finish = () =>
    view.update({ state: 'idle', finishedSequence: view.getSnapshot().finishedSequence + 1 });
  return { player, view, loaded, broken, finish };
}
