/*
 * Decides what a player's status means, without side effects. `judgeStatus` combines the status,
 * the user's last request and the app's phase into finished, failed or running; a running verdict
 * brings the progress to show and an updated intent. The caller must keep that intent and pass it
 * in next time, since `hasPlayed` and `becameReady` are remembered nowhere else here.
 */
import type { AudioSource, PlayerStatus } from '../../platform/audioTypes';

export type { AudioSource };

export type PlaybackState = 'idle' | 'loading' | 'playing' | 'paused' | 'stopped' | 'error';

export interface PlaybackSnapshot {
  readonly state: PlaybackState;
  readonly isPlaying: boolean;
  readonly isBuffering: boolean;
  readonly currentTimeSeconds: number;
  readonly durationSeconds: number;
  readonly sourceUri: string | null;
  readonly error: string | null;
}

export const IDLE_PLAYBACK_SNAPSHOT: PlaybackSnapshot = {
  state: 'idle',
  isPlaying: false,
  isBuffering: false,
  currentTimeSeconds: 0,
  durationSeconds: 0,
  sourceUri: null,
  error: null,
};

/**
 * The built-in source 7 becomes `built-in:7`. An object without an address is called `unnamed`, so
 * a loaded source has a text to show.
 */
export function describeAudioSource(source: AudioSource): string {
  if (typeof source === 'string') return source;
  return typeof source === 'number' ? `built-in:${source}` : source.uri || 'unnamed';
}

/** What the user last asked for, and what the player has shown since. */
export interface PlaybackIntent {
  readonly requested: 'play' | 'pause' | 'stop';
  readonly hasPlayed: boolean;
  readonly becameReady: boolean;
}

export const NO_INTENT: PlaybackIntent = {
  requested: 'stop',
  hasPlayed: false,
  becameReady: false,
};

type PlaybackProgress = Pick<
  PlaybackSnapshot,
  'state' | 'isPlaying' | 'isBuffering' | 'currentTimeSeconds' | 'durationSeconds'
>;

type StatusVerdict =
  | { readonly outcome: 'finished' | 'failed' }
  | {
      readonly outcome: 'running';
      readonly intent: PlaybackIntent;
      readonly progress: PlaybackProgress;
    };

/**
 * Missing, `NaN` and infinite times become 0, so an endless stream has a duration of 0.
 */
const finite = (value: number | undefined): number =>
  value !== undefined && Number.isFinite(value) ? value : 0;

export function judgeStatus(
  status: PlayerStatus,
  intent: PlaybackIntent,
  foreground: boolean,
): StatusVerdict {
  // Comes before the error check: a status that reports both a finish and an error counts as
  // finished.
  if (status.didJustFinish) return { outcome: 'finished' };
  const { playbackState } = status;
  if (playbackState === 'error' || playbackState === 'failed') return { outcome: 'failed' };

  // An idle player without media is normal before it was first ready. Afterwards it means the
  // media is gone, but this counts as a failure only in front and while play is wanted.
  const wanted = intent.requested === 'play';
  const lostMedia =
    playbackState === 'idle' && !status.isLoaded && !status.isBuffering && !status.playing;
  if (intent.becameReady && foreground && wanted && lostMedia) return { outcome: 'failed' };

  // A player that still sounds after a pause request is not shown as playing.
  const isPlaying =
    foreground && wanted && status.isLoaded && status.playing && !status.isBuffering;
  const isBuffering = wanted && status.isBuffering;
  // Once true, this stays true until the caller starts a new intent; `becameReady` below works the
  // same way.
  const hasPlayed = intent.hasPlayed || isPlaying;
  const state = playbackStateOf(intent.requested, isPlaying, isBuffering, hasPlayed);
  // The state 'paused' while play is wanted means the player stopped by itself. The intent then
  // becomes 'pause', so the next status is judged as a pause and not as a stop of its own again.
  return {
    outcome: 'running',
    intent: {
      requested: wanted && state === 'paused' ? 'pause' : intent.requested,
      hasPlayed,
      becameReady: intent.becameReady || playbackState === 'ready' || playbackState === 'buffering',
    },
    progress: {
      state,
      isPlaying,
      isBuffering,
      currentTimeSeconds: finite(status.currentTime),
      durationSeconds: finite(status.duration),
    },
  };
}

/**
 * The request outranks the player. Until the first sound everything is 'loading'; after it,
 * buffering still counts as 'playing', so a short stall does not look like a pause.
 */
function playbackStateOf(
  requested: PlaybackIntent['requested'],
  isPlaying: boolean,
  isBuffering: boolean,
  hasPlayed: boolean,
): PlaybackState {
  if (requested === 'stop') return 'stopped';
  if (requested === 'pause') return 'paused';
  if (isPlaying) return 'playing';
  if (!hasPlayed) return 'loading';
  return isBuffering ? 'playing' : 'paused';
}
