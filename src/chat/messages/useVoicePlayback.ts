import { useEffect, useState, useSyncExternalStore } from 'react';
import { createScopedAction } from '../../core/async/scopedAction';
import { usePlaybackController } from '../../core/audio/useAudioPlayback';
import { type PlaybackDisplayState, playbackSnapshot } from '../../design/playback/playbackState';
import { onAppStateChange } from '../../platform/appState';

/**
 * One play control. `locate` gives the sound's address anew for every play from the start, since
 * it is short-lived; null when nothing may be played. A change of `identity` ends the playback.
 */
export function useVoicePlayback(identity: string, locate: (() => Promise<string>) | null) {
  const player = usePlaybackController({ releaseOnBackground: true });
  // The position is not shown, so it does not draw the control again.
  const playing = useSyncExternalStore(player.subscribe, () =>
    playbackSnapshot(player.getSnapshot()),
  );
  const [fetching] = useState(createScopedAction);
  const [request, setRequest] = useState<'loading' | 'error' | null>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: see above.
  useEffect(() => {
    function reset(): void {
      fetching.cancel();
      setRequest(null);
      player.release();
    }
    const unlisten = onAppStateChange((phase) => phase === 'active' || reset());
    return () => {
      unlisten();
      reset();
    };
  }, [player, fetching, identity]);

  function press(): void {
    const { state, isPlaying, isBuffering } = player.getSnapshot();
    if (isPlaying || isBuffering) player.pause();
    else if (state === 'paused') player.play();
    else if (locate) {
      fetching
        .run(async ({ isCurrent }) => {
          setRequest('loading');
          const url = await locate();
          if (!isCurrent()) return;
          void player.load(url);
          setRequest(null);
        })
        .catch(() => setRequest('error'));
    }
  }

  const state: PlaybackDisplayState = request ?? playing;
  return { state, press };
}
