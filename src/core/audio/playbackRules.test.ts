/*
 * Checks `judgeStatus` with two tables. The first covers statuses that leave the player running
 * and the progress they produce, the second the verdicts for a player that had been ready before.
 * The statuses are variations of one ready status, and a case names just the intent fields it
 * depends on.
 */
import type { PlayerStatus } from '../../platform/audioTypes';
import { judgeStatus, type PlaybackIntent } from './playbackRules';

/**
 * Loaded but silent, at 2 of 9 seconds.
 */
const ready: PlayerStatus = {
  playbackState: 'ready',
  isLoaded: true,
  isBuffering: false,
  playing: false,
  didJustFinish: false,
  currentTime: 2,
  duration: 9,
};
const sounding = { ...ready, playing: true };
const buffering = { ...ready, playbackState: 'buffering', isLoaded: false, isBuffering: true };
const empty = { ...ready, playbackState: 'idle', isLoaded: false };

type Case = [string, Partial<PlaybackIntent>, PlayerStatus, object];

// 'loaded, not yet playing' and 'stopped by itself' share the same status; `hasPlayed` alone turns
// 'loading' into 'paused'.
test.each<Case>([
  ['sound comes out', {}, sounding, { state: 'playing', isPlaying: true }],
  ['loaded, not yet playing', {}, ready, { state: 'loading', isPlaying: false }],
  ['buffering before any sound', {}, buffering, { state: 'loading', isBuffering: true }],
  [
    'buffering in between',
    { hasPlayed: true },
    buffering,
    { state: 'playing', isPlaying: false, isBuffering: true },
  ],
  ['stopped by itself', { hasPlayed: true }, ready, { state: 'paused', isPlaying: false }],
  [
    'paused, still sounding',
    { requested: 'pause' },
    sounding,
    { state: 'paused', isPlaying: false },
  ],
  [
    'stopped, buffering',
    { requested: 'stop' },
    buffering,
    { state: 'stopped', isBuffering: false },
  ],
  ['nothing loaded yet', {}, empty, { state: 'loading' }],
  [
    'endless stream',
    {},
    { ...sounding, currentTime: Number.NaN, duration: Number.POSITIVE_INFINITY },
    { currentTimeSeconds: 0, durationSeconds: 0 },
  ],
])('%s', (_name, intent, status, progress) => {
  // The case's intent is spread last so that it overrides these defaults.
  const asked: PlaybackIntent = {
    requested: 'play',
    hasPlayed: false,
    becameReady: false,
    ...intent,
  };
  // `toMatchObject` compares the named fields alone, so a case may leave out the rest of the
  // progress.
  expect(judgeStatus(status, asked, true)).toMatchObject({ outcome: 'running', progress });
});

// The first row also carries an error state, to show that a finish outranks it. The last two
// differ in `foreground` alone.
test.each([
  ['its end', { ...ready, didJustFinish: true, playbackState: 'error' }, true, 'finished'],
  ['an error', { ...ready, playbackState: 'failed' }, true, 'failed'],
  ['lost media', empty, true, 'failed'],
  ['lost media in the background', empty, false, 'running'],
])('a player that was ready reports %s', (_name, status, foreground, outcome) => {
  const intent = { requested: 'play', hasPlayed: false, becameReady: true } as const;
  expect(judgeStatus(status, intent, foreground).outcome).toBe(outcome);
});
