import { useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { audioFileCache } from './audioFileCache';
import { audioService } from './audioService';
import { contentAudioActivity } from './contentAudioActivity';
import { PlaybackController, type PlaybackView } from './playbackController';

export interface AudioPlaybackOptions {
  readonly updateIntervalMs?: number;
  readonly releaseOnBackground?: boolean;
}

type Operations = Pick<
  PlaybackController,
  'load' | 'play' | 'pause' | 'stop' | 'seek' | 'release'
> & { readonly resume: () => void };

export type AudioPlayback = PlaybackView & Operations;

/** The component's player, for a caller that is not to be drawn again as the position moves. */
export function usePlaybackController({
  updateIntervalMs = 200,
  releaseOnBackground = false,
}: AudioPlaybackOptions = {}): PlaybackController {
  const [controller] = useState(
    () =>
      new PlaybackController({
        service: audioService,
        files: audioFileCache,
        activity: contentAudioActivity,
        appState: { current: currentAppState, onChange: onAppStateChange },
      }),
  );
  useEffect(() => controller.mount(), [controller]);
  useEffect(
    () => controller.configure({ updateIntervalMs, releaseOnBackground }),
    [controller, updateIntervalMs, releaseOnBackground],
  );
  return controller;
}

export function useAudioPlayback(options?: AudioPlaybackOptions): AudioPlayback {
  const controller = usePlaybackController(options);
  const view = useSyncExternalStore(
    controller.subscribe,
    controller.getSnapshot,
    controller.getSnapshot,
  );
  return useMemo(() => {
    const { load, play, pause, stop, seek, release } = controller;
    return { ...view, load, play, resume: play, pause, stop, seek, release };
  }, [controller, view]);
}
