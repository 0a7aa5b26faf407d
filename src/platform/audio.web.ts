// Straight on the browser's own player and recorder: the library's browser half never reports
// buffering or the end of a failed load, and leaves refused plays as unhandled errors.
import { Asset } from 'expo-asset';
import type {
  AudioSource,
  PlatformPlayer,
  PlatformRecorder,
  PlayerOptions,
  PlayerStatus,
  RecorderEnd,
  RecorderOptions,
} from './audioTypes';
import { files } from './files';

export type * from './audioTypes';

const STATUS_INTERVAL_MS = 100;
const RECORDING_TYPES = ['audio/mp4;codecs=mp4a.40.2', 'audio/mp4;codecs=opus', 'audio/webm'];
const RECORDING_BIT_RATE = 128_000;

const playing = new Set<HTMLAudioElement>();
let audioActive = true;

export const setPlaybackMode = async (): Promise<void> => {};
export const setRecordingMode = async (): Promise<void> => {};

export async function setAudioActive(active: boolean): Promise<void> {
  audioActive = active;
  if (!active) for (const media of [...playing]) media.pause();
}

export async function mayRecord(): Promise<boolean> {
  const answer = await navigator.permissions.query({ name: 'microphone' as PermissionName });
  return answer.state === 'granted';
}

export async function askToRecord(): Promise<boolean> {
  try {
    stopTracks(await navigator.mediaDevices.getUserMedia({ audio: true }));
    return true;
  } catch {
    return false;
  }
}

const stopTracks = (stream: MediaStream | undefined) => {
  for (const track of stream?.getTracks() ?? []) track.stop();
};

function urlOf(source: AudioSource): string {
  if (typeof source === 'number') return Asset.fromModule(source).uri;
  return files.viewable(typeof source === 'string' ? source : source.uri);
}

function statusOf(media: HTMLAudioElement, didJustFinish = false): PlayerStatus {
  const failed = media.error !== null;
  const isLoaded = !failed && (media.ended || media.readyState >= media.HAVE_FUTURE_DATA);
  const isBuffering = !failed && !isLoaded && media.networkState !== media.NETWORK_EMPTY;
  const state = media.ended ? 'ended' : isLoaded ? 'ready' : isBuffering ? 'buffering' : 'idle';
  return {
    playbackState: failed ? 'error' : state,
    isLoaded,
    isBuffering,
    playing: isLoaded && !media.paused && !media.ended,
    didJustFinish,
    currentTime: media.currentTime,
    duration: media.duration,
  };
}

let nextPlayerId = 1;

export function createPlayer(source: AudioSource, _options: PlayerOptions = {}): PlatformPlayer {
  const media = new Audio(urlOf(source));
  media.preload = 'auto';
  const listeners = new Set<(status: PlayerStatus) => void>();
  const closed = new AbortController();
  const { signal } = closed;
  let wanted = false;

  const report = (didJustFinish = false) => {
    const status = statusOf(media, didJustFinish);
    for (const listener of [...listeners]) listener(status);
  };
  const start = () => {
    if (!wanted || !audioActive || signal.aborted) return;
    media.play().catch((error: unknown) => {
      // Browsers refuse sound until the page has been touched once, so it starts with that touch.
      if (!(error instanceof DOMException) || error.name !== 'NotAllowedError') return;
      window.addEventListener('pointerup', start, { once: true, signal });
    });
  };

  let timer: ReturnType<typeof setInterval> | undefined;
  const quieten = () => {
    playing.delete(media);
    clearInterval(timer);
  };
  media.addEventListener('playing', () => {
    playing.add(media);
    clearInterval(timer);
    timer = setInterval(report, STATUS_INTERVAL_MS);
    report();
  });
  for (const event of ['canplay', 'waiting', 'seeked'] as const) {
    media.addEventListener(event, () => report());
  }
  for (const event of ['pause', 'error', 'ended'] as const) {
    media.addEventListener(event, () => {
      quieten();
      // The end is announced as a pause first.
      if (event !== 'pause' || !media.ended) report(event === 'ended');
    });
  }

  return {
    id: String(nextPlayerId++),
    status: () => statusOf(media),
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    play() {
      wanted = true;
      start();
    },
    pause() {
      wanted = false;
      media.pause();
    },
    async seekTo(seconds) {
      media.currentTime = seconds;
    },
    setRate(rate) {
      media.preservesPitch = true;
      media.defaultPlaybackRate = media.playbackRate = rate;
    },
    replace(next) {
      media.src = urlOf(next);
      start();
    },
    release() {
      closed.abort();
      listeners.clear();
      quieten();
      media.pause();
      media.removeAttribute('src');
      media.load();
    },
  };
}

export function createRecorder({ numberOfChannels }: RecorderOptions): PlatformRecorder {
  const listeners = new Set<(end: RecorderEnd) => void>();
  let stream: MediaStream | undefined;
  let recorder: MediaRecorder | undefined;
  let stopped: Promise<void> | undefined;
  let limit: ReturnType<typeof setTimeout> | undefined;
  let uri: string | null = null;
  let startedAt = 0;
  let durationMillis = 0;

  const report = (end: RecorderEnd) => {
    for (const listener of [...listeners]) listener(end);
  };
  const isRecording = () => recorder?.state === 'recording';
  const length = () => (isRecording() ? Date.now() - startedAt : durationMillis);

  return {
    get uri() {
      return uri;
    },
    status: () => ({ durationMillis: length(), isRecording: isRecording(), url: uri }),
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    async prepare() {
      stream = await navigator.mediaDevices.getUserMedia({
        audio: { channelCount: numberOfChannels },
      });
      const mimeType = RECORDING_TYPES.find((type) => MediaRecorder.isTypeSupported(type));
      const made = new MediaRecorder(stream, {
        audioBitsPerSecond: RECORDING_BIT_RATE,
        ...(mimeType ? { mimeType } : {}),
      });
      recorder = made;
      stopped = new Promise((resolve) => {
        made.addEventListener('dataavailable', ({ data }) => {
          if (data.size > 0) uri = URL.createObjectURL(data);
        });
        made.addEventListener('stop', () => {
          stopTracks(stream);
          resolve();
          report('finished');
        });
      });
      made.addEventListener('error', () => report('failed'));
    },
    record(maxSeconds) {
      if (!recorder) throw new Error('The recorder is not prepared.');
      startedAt = Date.now();
      recorder.start();
      if (maxSeconds !== undefined) {
        limit = setTimeout(() => {
          durationMillis = length();
          if (isRecording()) recorder?.stop();
        }, maxSeconds * 1000);
      }
    },
    async stop() {
      clearTimeout(limit);
      if (isRecording()) {
        durationMillis = length();
        recorder?.stop();
      }
      if (startedAt === 0) return;
      await stopped;
      if (!uri) throw new Error('The recording could not be finished.');
    },
    release() {
      clearTimeout(limit);
      listeners.clear();
      stopTracks(stream);
      if (uri) URL.revokeObjectURL(uri);
    },
  };
}
