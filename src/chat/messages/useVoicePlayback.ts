import { useCallback, useEffect, useState, useSyncExternalStore } from 'react';
import { createScopedAction } from '../../core/async/scopedAction';
import { contentAudioActivity } from '../../core/audio/contentAudioActivity';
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

  const endFetch = useCallback(() => {
    fetching.cancel();
    contentAudioActivity.set(fetching, false);
    setRequest(null);
  }, [fetching]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: see above.
  useEffect(() => {
    function reset(): void {
      endFetch();
      player.release();
    }
    const unlisten = onAppStateChange((phase) => phase === 'active' || reset());
    return () => {
      unlisten();
      reset();
    };
  }, [player, endFetch, identity]);

  // The sound that was wanted last is heard, whichever address comes first.
  useEffect(
    () =>
      contentAudioActivity.onBegin((owner) => {
        if (owner !== player && owner !== fetching && fetching.isRunning()) endFetch();
      }),
    [player, fetching, endFetch],
  );

  function press(): void {
    const { state, isPlaying, isBuffering } = player.getSnapshot();
    if (isPlaying || isBuffering) player.pause();
    else if (state === 'paused') player.play();
    else if (locate) {
      fetching
        .run(async ({ isCurrent }) => {
          setRequest('loading');
          contentAudioActivity.set(fetching, true);
          const url = await locate();
          if (!isCurrent()) return;
          void player.load(url);
          endFetch();
        })
        .catch(() => {
          endFetch();
          setRequest('error');
        });
    }
  }

  const state: PlaybackDisplayState = request ?? playing;
  return { state, press };
}
