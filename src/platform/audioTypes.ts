/** What a player plays: a URL or file URI, the same with request headers, or a sound of the app. */
export type AudioSource = string | number | AudioSourceRecord;

interface AudioSourceRecord {
  readonly uri: string;
  readonly headers?: Record<string, string>;
  readonly name?: string;
}

/** How a player stands at one moment, times in seconds. */
export interface PlayerStatus {
  /** "idle", "buffering", "ready", "ended" or "error" */
  readonly playbackState: string;
  readonly isLoaded: boolean;
  readonly isBuffering: boolean;
  readonly playing: boolean;
  readonly didJustFinish: boolean;
  readonly currentTime: number;
  readonly duration: number;
}

export interface PlayerOptions {
  readonly keepAudioSessionActive?: boolean;
}

export interface PlatformPlayer {
  readonly id: string;
  status(): PlayerStatus;
  /** Reports every 100 ms while playing and at every change. */
  subscribe(listener: (status: PlayerStatus) => void): () => void;
  play(): void;
  pause(): void;
  seekTo(seconds: number): Promise<void>;
  /** Changes the speed and keeps the pitch. */
  setRate(rate: number): void;
  replace(source: AudioSource): void;
  release(): void;
}

export interface RecorderOptions {
  readonly numberOfChannels: number;
  readonly metering?: boolean;
}

export interface RecorderStatus {
  readonly durationMillis: number;
  readonly isRecording: boolean;
  readonly metering?: number;
  readonly url: string | null;
}

/** A recorder that stopped: as asked or at its limit, or because it failed. */
export type RecorderEnd = 'finished' | 'failed';

export interface PlatformRecorder {
  readonly uri: string | null;
  status(): RecorderStatus;
  subscribe(listener: (end: RecorderEnd) => void): () => void;
  prepare(): Promise<void>;
  record(maxSeconds?: number): void;
  /** Fails when what was recorded cannot be used. */
  stop(): Promise<void>;
  release(): void;
}
