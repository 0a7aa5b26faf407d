/*
 * Drives the phone's player and recorder against a mocked `expo-audio`. Creating a player puts its
 * status listener into `report`, through which a test then speaks for Android. What the mocked
 * recorder answers to `stop` is whatever `stopAnswer` holds at that moment.
 */
import { createPlayer, createRecorder, type PlayerStatus } from './audio';

const now = { playbackState: 'ready', isLoaded: true, isBuffering: false, playing: true };
const player = {
  id: 1,
  currentStatus: { ...now, currentTime: 1, duration: 2 },
  play: jest.fn(),
  pause: jest.fn(),
  addListener: (_name: string, listener: typeof report) => {
    report = listener;
    return { remove() {} };
  },
};
let report = (_status: object) => {};
let stopAnswer: object = {};

beforeAll(() => {
  // The library is loaded with the first sound, so this is early enough.
  jest.doMock('expo-audio', () => ({
    createAudioPlayer: () => player,
    RecordingPresets: { HIGH_QUALITY: {} },
    AudioModule: {
      AudioRecorder: class {
        stop = async () => stopAnswer;
      },
    },
  }));
});

test('a player that Android starts again after a pause is paused again', () => {
  const handle = createPlayer('file:///a.mp3');
  handle.play();
  report(now);
  expect(player.pause).not.toHaveBeenCalled();
  handle.pause();
  report(now);
  // Once by the handle itself, and once by the listener, which heard `playing` while `wanted` was
  // false.
  expect(player.pause).toHaveBeenCalledTimes(2);
});

test('a failure, which is reported once and in a field of its own, becomes the state', () => {
  const handle = createPlayer('file:///a.mp3');
  const seen: PlayerStatus[] = [];
  handle.subscribe((status) => seen.push(status));
  // `currentStatus` goes on saying "ready", so the "error" read afterwards can only come from the
  // flag that this report set.
  report({ ...now, error: 'Source error' });
  expect(seen[0]?.playbackState).toBe('error');
  expect(handle.status().playbackState).toBe('error');
});

test('a recording that Android could not finish is a failure', async () => {
  const recorder = createRecorder({ numberOfChannels: 1 });
  stopAnswer = { url: 'file:///clip.m4a' };
  await expect(recorder.stop()).resolves.toBeUndefined();
  // An answer without a `url` is what makes `stop` reject; the duration plays no part.
  stopAnswer = { durationMillis: 40 };
  await expect(recorder.stop()).rejects.toThrow('could not be finished');
});
