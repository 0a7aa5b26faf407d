import type { AudioMode, AudioPlayer, AudioPlayerOptions, NativeAudioModule } from 'expo-audio';
import type {
  AudioSource,
  PlatformPlayer,
  PlatformRecorder,
  PlayerOptions,
  PlayerStatus,
  RecorderOptions,
} from './audioTypes';

export type * from './audioTypes';

// Loaded with the first sound, so that what merely imports this file stays light.
const library = () => require('expo-audio') as PhoneLibrary;

/** The library as it is on the phone, whichever half of it the type check resolves. */
type PhoneLibrary = Omit<
  typeof import('expo-audio'),
  'AudioModule' | 'createAudioPlayer' | 'setAudioModeAsync'
> & {
  AudioModule: NativeAudioModule;
  createAudioPlayer(source: AudioSource, options: AudioPlayerOptions): AudioPlayer;
  setAudioModeAsync(mode: Partial<AudioMode>): Promise<void>;
};

const STATUS_INTERVAL_MS = 100;

// Every field is given: Android takes a missing one for "false", not for "as before".
const setMode = (allowsRecording: boolean): Promise<void> =>
  library().setAudioModeAsync({
    allowsRecording,
    playsInSilentMode: true,
    shouldPlayInBackground: false,
    allowsBackgroundRecording: false,
    shouldRouteThroughEarpiece: false,
  });

export const setPlaybackMode = (): Promise<void> => setMode(false);
export const setRecordingMode = (): Promise<void> => setMode(true);
export const setAudioActive = (active: boolean): Promise<void> =>
  library().setIsAudioActiveAsync(active);

export const mayRecord = async (): Promise<boolean> =>
  (await library().getRecordingPermissionsAsync()).granted;
export const askToRecord = async (): Promise<boolean> =>
  (await library().requestRecordingPermissionsAsync()).granted;

export function createPlayer(source: AudioSource, options: PlayerOptions = {}): PlatformPlayer {
  const player = library().createAudioPlayer(source, {
    updateInterval: STATUS_INTERVAL_MS,
    ...options,
  });
  const listeners = new Set<(status: PlayerStatus) => void>();
  let wanted = false;
  let failed = false;

  // Reports arrive late, so only what happened is taken from them and the rest is read afresh.
  const status = (didJustFinish = false): PlayerStatus => {
    const now = player.currentStatus;
    return {
      playbackState: failed ? 'error' : now.playbackState,
      isLoaded: now.isLoaded,
      isBuffering: now.isBuffering,
      playing: now.isLoaded && now.playing && !didJustFinish,
      didJustFinish,
      currentTime: now.currentTime,
      duration: now.duration,
    };
  };

  const subscription = player.addListener('playbackStatusUpdate', (report) => {
    if (report.error) failed = true;
    // Android plays on by itself after a call or a spell in the background, paused meanwhile or not.
    if (report.playing && !wanted) player.pause();
    const current = status(report.didJustFinish);
    for (const listener of [...listeners]) listener(current);
  });

  return {
    id: String(player.id),
    status: () => status(),
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    play() {
      wanted = true;
      player.play();
    },
    pause() {
      wanted = false;
      player.pause();
    },
    seekTo: (seconds) => player.seekTo(seconds),
    setRate(rate) {
      player.shouldCorrectPitch = true;
      player.setPlaybackRate(rate, 'high');
    },
    replace(next) {
      failed = false;
      player.replace(next);
    },
    release() {
      subscription.remove();
      listeners.clear();
      player.remove();
      // `remove` only forgets the player; its decoder is held until this.
      player.release();
    },
  };
}

export function createRecorder(options: RecorderOptions): PlatformRecorder {
  const { extension, sampleRate, bitRate, android } = library().RecordingPresets.HIGH_QUALITY;
  const recorder = new (library().AudioModule.AudioRecorder)({
    extension,
    sampleRate,
    bitRate,
    numberOfChannels: options.numberOfChannels,
    isMeteringEnabled: options.metering ?? false,
    ...android,
  });
  return {
    get uri() {
      return recorder.uri || null;
    },
    status: () => recorder.getStatus(),
    subscribe(listener) {
      const subscription = recorder.addListener('recordingStatusUpdate', (report) => {
        if (report.hasError) listener('failed');
        else if (report.isFinished) listener('finished');
      });
      return () => subscription.remove();
    },
    prepare: () => recorder.prepareToRecordAsync(),
    record: (maxSeconds) =>
      recorder.record(maxSeconds === undefined ? undefined : { forDuration: maxSeconds }),
    async stop() {
      // After a failed stop (a tap too short to hold any sound) Android still names the broken
      // file, but its answer comes without a URL.
      const answer: unknown = await recorder.stop();
      if (answer && typeof answer === 'object' && !('url' in answer && answer.url)) {
        throw new Error('The recording could not be finished.');
      }
    },
    release: () => recorder.release(),
  };
}
