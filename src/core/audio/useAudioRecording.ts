import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { createRecorder } from '../../platform/audio';
import type { PlatformRecorder } from '../../platform/audioTypes';
import { files } from '../../platform/files';
import { createLogger, logFailure } from '../logging/logger';
import { audioService, type RecordingPermission, readRecorderState } from './audioService';

const log = createLogger('audio-recording');

const SAMPLE_INTERVAL_MS = 120;

const EMPTY = {
  state: 'idle' as 'idle' | 'preparing' | 'recording' | 'stopped' | 'error',
  permission: 'undetermined' as RecordingPermission,
  durationMillis: 0,
  level: null as number | null,
  uri: null as string | null,
  error: null as string | null,
};

/** A plain recording whose file stays until `cleanup`, the next `prepare` or the screen's end. */
export function useAudioRecording() {
  const recorder = useRef<PlatformRecorder | null>(null);
  const generation = useRef(0);
  const [snapshot, setSnapshot] = useState(EMPTY);
  const update = useCallback(
    (change: Partial<typeof EMPTY>) => setSnapshot((current) => ({ ...current, ...change })),
    [],
  );

  const operations = useMemo(() => {
    const discard = async () => {
      generation.current += 1;
      const old = recorder.current;
      recorder.current = null;
      if (!old) return;
      await old.stop().catch(logFailure);
      const { uri } = old;
      old.release();
      if (uri?.startsWith('file://')) files.remove(uri);
    };
    const guarded = async (action: () => Promise<void>) => {
      try {
        await action();
      } catch (error) {
        log.warn('recording failed', { error: String(error) });
        await discard().catch(logFailure);
        update({ state: 'error', error: error instanceof Error ? error.message : String(error) });
      }
    };
    const requestPermission = async () => {
      const permission = await audioService.requestRecordingPermission();
      update({ permission });
      return permission;
    };
    const prepare = () =>
      guarded(async () => {
        await discard();
        const started = generation.current;
        update({ ...EMPTY, state: 'preparing' });
        const permission = await requestPermission();
        if (started !== generation.current) return;
        if (permission !== 'granted') return update({ state: 'idle' });
        await audioService.configureRecordingMode();
        if (started !== generation.current) return;
        const made = createRecorder({ numberOfChannels: 1, metering: true });
        recorder.current = made;
        await made.prepare();
      });
    const record = () =>
      guarded(async () => {
        if (!recorder.current) await prepare();
        if (!recorder.current) return;
        recorder.current.record();
        update({ state: 'recording' });
      });
    const stop = () =>
      guarded(async () => {
        const running = recorder.current;
        if (!running) return;
        await running.stop();
        update({ state: 'stopped', uri: running.uri });
      });
    const cleanup = () =>
      guarded(async () => {
        await discard();
        update({ ...EMPTY });
      });
    return { requestPermission, prepare, record, stop, cleanup, discard };
  }, [update]);

  const recording = snapshot.state === 'recording';
  useEffect(() => {
    if (!recording) return;
    const timer = setInterval(() => {
      const { durationMillis, metering } = readRecorderState(recorder.current?.status() ?? null);
      update({ durationMillis, level: metering });
    }, SAMPLE_INTERVAL_MS);
    return () => clearInterval(timer);
  }, [recording, update]);
  useEffect(() => () => void operations.discard().catch(logFailure), [operations]);

  const { requestPermission, prepare, record, stop, cleanup } = operations;
  return { ...snapshot, requestPermission, prepare, record, stop, cleanup };
}
