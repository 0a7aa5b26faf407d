import { useEffect, useMemo, useRef, useState } from 'react';
import { isInFront } from '../../platform/appPhase';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { logFailure } from '../logging/logger';
import {
  type CapturedAudio,
  type CaptureOptions,
  EMPTY_EPHEMERAL_RECORDING,
  EphemeralRecordingController,
  type EphemeralRecordingSnapshot,
} from './recordingController';
import { ephemeralRecordingPlatform } from './recordingPlatform';

export interface EphemeralAudioRecording extends EphemeralRecordingSnapshot {
  readonly isSupported: boolean;
  /** The state at this moment, ahead of the next render. */
  getSnapshot(): EphemeralRecordingSnapshot;
  record(): Promise<boolean>;
  stop(): Promise<CapturedAudio | null>;
  reset(): Promise<void>;
}

export function useEphemeralAudioRecording({
  maxDurationMs,
  numberOfChannels = 1,
}: CaptureOptions): EphemeralAudioRecording {
  const controller = useRef<EphemeralRecordingController | null>(null);
  const [snapshot, setSnapshot] = useState(EMPTY_EPHEMERAL_RECORDING);

  useEffect(() => {
    const made = new EphemeralRecordingController(ephemeralRecordingPlatform, {
      maxDurationMs,
      numberOfChannels,
    });
    controller.current = made;
    const unfollow = made.subscribe(setSnapshot);
    const unlisten = onAppStateChange((phase) => made.appStateChanged(phase === 'active'));
    return () => {
      unfollow();
      unlisten();
      controller.current = null;
      made.dispose().catch(logFailure);
    };
  }, [maxDurationMs, numberOfChannels]);

  const operations = useMemo(
    () => ({
      isSupported: ephemeralRecordingPlatform.isSupported(),
      getSnapshot: () => controller.current?.snapshot ?? EMPTY_EPHEMERAL_RECORDING,
      record: async () => {
        if (!isInFront(currentAppState())) return false;
        return (await controller.current?.record()) ?? false;
      },
      stop: async () => (await controller.current?.stop()) ?? null,
      reset: async () => controller.current?.reset(),
    }),
    [],
  );
  return useMemo(() => ({ ...snapshot, ...operations }), [snapshot, operations]);
}
