/*
 * Runs the recording controller together with the actual `CaptureHandle`, on a fake recorder, a
 * fake microphone permission and fake timers. `setUp` builds a fresh set and writes recorder
 * creations and file deletions into `events`, so tests can check their order. Time passes when a
 * test advances it, and leaving or returning to the app is played by calling `appStateChanged`.
 */
import type { PlatformRecorder, RecorderEnd } from '../../platform/audioTypes';
import type { RecordingPermission } from './audioService';
import { CaptureHandle } from './captureHandle';
import { createAudioActivity } from './contentAudioActivity';
import { EphemeralRecordingController } from './recordingController';

const LIMIT_MS = 60_000;

/**
 * A test calls `end` to play a recorder that ends by itself; after unsubscribing, `end` does
 * nothing.
 */
class FakeRecorder implements PlatformRecorder {
  uri: string | null = null;
  recording = false;
  released = false;
  end: (end: RecorderEnd) => void = () => {};
  constructor(private readonly name: string) {}
  /**
   * The reported duration stays 0, so the durations expected below cannot come from the recorder.
   */
  status = () => ({ durationMillis: 0, isRecording: this.recording, url: this.uri });
  subscribe(listener: (end: RecorderEnd) => void) {
    this.end = listener;
    return () => {
      this.end = () => {};
    };
  }
  prepare = async () => {};
  record() {
    this.recording = true;
    this.uri = this.name;
  }
  stop = async () => {
    this.recording = false;
  };
  release() {
    this.released = true;
  }
}

function setUp(maxDurationMs = LIMIT_MS) {
  const recorders: FakeRecorder[] = [];
  const events: string[] = [];
  // `held` is what the permission check finds, `ask` the answer to the question. Both are read at
  // call time, so a test can replace them after `setUp`.
  const microphone = {
    held: 'granted' as RecordingPermission,
    ask: async (): Promise<RecordingPermission> => 'granted',
  };
  const services = {
    audio: {
      getRecordingPermission: async () => microphone.held,
      requestRecordingPermission: () => microphone.ask(),
      configureRecordingMode: async () => {},
    },
    createRecorder() {
      const recorder = new FakeRecorder(`file:///clip-${recorders.length + 1}`);
      recorders.push(recorder);
      events.push(`recorder ${recorders.length}`);
      return recorder;
    },
    deleteFile: (uri: string) => void events.push(`deleted ${uri}`),
  };
  // Shared with the controller through `silence`, so a test can see whether other sounds are held
  // back.
  const sounds = createAudioActivity();
  const controller = new EphemeralRecordingController(
    {
      isSupported: () => true,
      silence: sounds.silence,
      create: (options, callbacks) => new CaptureHandle(services, options, callbacks),
    },
    { maxDurationMs },
  );
  return { controller, recorders, events, microphone, sounds };
}

// Jest's fake timers replace `Date` as well, so durations measured by the clock move along with
// the advanced time.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('records, stops once for two presses, and deletes the clip before the next one', async () => {
  const { controller, events } = setUp();
  expect(await controller.stop()).toBeNull();
  expect(await controller.record()).toBe(true);
  expect(await controller.record()).toBe(false);
  await jest.advanceTimersByTimeAsync(1500);
  // The second press comes before the first has finished, and both receive the same clip object,
  // which `toBe` checks below.
  const [clip, again] = await Promise.all([controller.stop(), controller.stop()]);
  expect(clip).toEqual({
    uri: 'file:///clip-1',
    mimeType: 'audio/mp4',
    durationMillis: 1500,
    numberOfChannels: 1,
  });
  expect(again).toBe(clip);
  expect(controller.snapshot).toMatchObject({
    state: 'stopped',
    stopReason: 'user',
    recording: clip,
  });
  await controller.record();
  // The deletion stands between the two recorders: the old clip is gone before the next recorder
  // is created.
  expect(events).toEqual(['recorder 1', 'deleted file:///clip-1', 'recorder 2']);
});

// The first row lets the 60,000 ms limit run out; the others end the recorder after 5,000 ms,
// which counts as an interruption and leaves no clip.
test.each([
  ['the timer', LIMIT_MS, null, { state: 'stopped', stopReason: 'limit' }],
  ['an early end', 5000, 'finished', { state: 'idle', stopReason: 'interrupted' }],
  ['a broken recorder', 5000, 'failed', { state: 'idle', stopReason: 'interrupted' }],
] as const)('%s ends a recording', async (_name, ms, end, outcome) => {
  const { controller, recorders } = setUp();
  await controller.record();
  await jest.advanceTimersByTimeAsync(ms);
  if (end) recorders[0]?.end(end);
  // Advancing by zero lets promises started by the end event settle before the snapshot is read.
  await jest.advanceTimersByTimeAsync(0);
  expect(controller.snapshot).toMatchObject(outcome);
  if (!end) expect(controller.snapshot.durationMillis).toBeGreaterThanOrEqual(LIMIT_MS);
});

test('leaving the app discards a finished clip', async () => {
  const { controller, events } = setUp();
  await controller.record();
  await controller.stop();
  controller.appStateChanged(false);
  // `appStateChanged` returns nothing to await, so the deletion it starts is given a turn here.
  await jest.advanceTimersByTimeAsync(0);
  expect(controller.snapshot).toMatchObject({ state: 'idle', stopReason: 'interrupted' });
  expect(events.at(-1)).toBe('deleted file:///clip-1');
});

test('a refused microphone is remembered', async () => {
  const { controller, microphone } = setUp();
  microphone.held = 'denied';
  microphone.ask = async () => 'denied';
  expect(await controller.record()).toBe(false);
  const refused = { permission: 'denied', error: 'permission_denied' };
  expect(controller.snapshot).toMatchObject({ state: 'error', ...refused });
  // A reset clears the error but keeps the permission.
  await controller.reset();
  expect(controller.snapshot).toMatchObject({ state: 'idle', permission: 'denied', error: null });
});

// Android reports "background" while its own question is open.
test.each([
  ['comes back', 300, true, 'recording'],
  ['comes back much later', 600_000, false, 'idle'],
])('after the microphone question the user %s', async (_name, ms, started, state) => {
  const { controller, microphone } = setUp();
  microphone.held = 'denied';
  // The app leaves the front while the question is open, which must not interrupt the recording.
  microphone.ask = async () => {
    controller.appStateChanged(false);
    return 'granted';
  };
  const recording = controller.record();
  // The controller waits 2,000 ms for the return. After 300 ms it is still waiting and recording
  // starts; by 600,000 ms it has given up, so the return below no longer helps.
  await jest.advanceTimersByTimeAsync(ms);
  controller.appStateChanged(true);
  expect(await recording).toBe(started);
  expect(controller.snapshot.state).toBe(state);
});

test('letting go while the microphone question is open ends the recording, whatever is answered', async () => {
  const { controller, recorders, microphone, sounds } = setUp();
  microphone.held = 'denied';
  // Filled in once the question is asked, so the test decides when the answer arrives.
  let answer = (_: RecordingPermission) => {};
  microphone.ask = () => {
    controller.appStateChanged(false);
    return new Promise((resolve) => {
      answer = resolve;
    });
  };
  const recording = controller.record();
  // Lets `record` get as far as the open question.
  await jest.advanceTimersByTimeAsync(0);
  expect(sounds.silenced).toBe(true);
  expect(await controller.stop()).toBeNull();
  // The answer arrives after `stop` has already ended this attempt, so even 'granted' must not
  // start a recorder.
  answer('granted');
  microphone.held = 'granted';
  controller.appStateChanged(true);
  expect(await recording).toBe(false);
  // Runs the full limit to show that no timer or recorder was left behind and that the silence has
  // ended.
  await jest.advanceTimersByTimeAsync(LIMIT_MS);
  expect([controller.snapshot.state, recorders, sounds.silenced]).toEqual(['idle', [], false]);

  expect(await controller.record()).toBe(true);
});

test('a recorder that cannot finish ends in "recording_failed" and is freed', async () => {
  const { controller, recorders } = setUp();
  await controller.record();
  const recorder = recorders[0] as FakeRecorder;
  // Replaced on the instance, so the stop itself fails while the recorder can still be released.
  recorder.stop = () => Promise.reject(new Error('no sound'));
  expect(await controller.stop()).toBeNull();
  expect(controller.snapshot).toMatchObject({ state: 'error', error: 'recording_failed' });
  expect(recorder.released).toBe(true);
});

// 2 ** 31 is one more than the longest timer, 2,147,483,647 ms. `NaN` and infinity are refused as
// well.
test.each([0, -1, Number.POSITIVE_INFINITY, Number.NaN, 2 ** 31])(
  'refuses a limit of %d',
  (limit) => {
    expect(() => setUp(limit)).toThrow(RangeError);
  },
);
// Just builds the controller with the largest allowed limit; nothing is recorded.
test('accepts the longest timer', () => {
  expect(() => setUp(2 ** 31 - 1)).not.toThrow();
});
