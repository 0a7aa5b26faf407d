/*
 * Drives a real `PlaybackController` with real player handles and a real activity, over faked
 * platform players, files and app phases. `setUp` wires these together and returns the levers: a
 * test can hold a download back, report a player's status or change the phase, then read the
 * snapshot. The players record the calls they get, so that tests can check silence as well as
 * state. Controllers given the same activity compete for the one voice, as two screens would.
 */
import type { AppPhase } from '../../platform/appState';
import type { AudioSource, PlatformPlayer, PlayerStatus } from '../../platform/audioTypes';
import { createAudioActivity } from './contentAudioActivity';
import { PlaybackController } from './playbackController';
import { AudioPlayerHandle } from './playerHandle';

/**
 * Stands in for the platform's player. `play` and `pause` change the status silently, so the
 * controller hears of a change when a test calls `report`.
 */
class FakePlayer implements PlatformPlayer {
  readonly id = '1';
  readonly calls: string[] = [];
  now: PlayerStatus = {
    playbackState: 'ready',
    isLoaded: true,
    isBuffering: false,
    playing: false,
    didJustFinish: false,
    currentTime: 0,
    duration: 10,
  };
  seeking: Promise<void> = Promise.resolve();
  private listener: ((status: PlayerStatus) => void) | null = null;

  constructor(readonly source: AudioSource) {}
  status = () => this.now;
  subscribe(listener: (status: PlayerStatus) => void) {
    this.listener = listener;
    return () => {
      this.listener = null;
    };
  }
  /**
   * The status is replaced before the listener runs, so that both the argument and a fresh
   * `status()` show the change.
   */
  report(change: Partial<PlayerStatus>) {
    this.now = { ...this.now, ...change };
    this.listener?.(this.now);
  }
  play() {
    this.calls.push('play');
    this.now = { ...this.now, playing: true };
  }
  pause() {
    this.calls.push('pause');
    this.now = { ...this.now, playing: false };
  }
  seekTo(seconds: number) {
    this.calls.push(`seek ${seconds}`);
    return this.seeking;
  }
  setRate(rate: number) {
    this.calls.push(`rate ${rate}`);
  }
  replace() {}
  release() {
    this.calls.push('release');
  }
}

const URL_A = 'https://sound.example/a.mp3';
const URL_B = 'https://sound.example/b.mp3';
const flush = () => new Promise((resolve) => setImmediate(resolve));

function setUp(options = { releaseOnBackground: false }, activity = createAudioActivity()) {
  const players: FakePlayer[] = [];
  const released: string[] = [];
  const downloads = new Map<string, () => void>();
  // URLs put in here wait in `acquire` until `finishDownload` is called; others are served without
  // that wait.
  const held = new Set<string>();
  let tellPhase = (_phase: AppPhase) => {};
  const controller = new PlaybackController({
    service: {
      configurePlaybackMode: async () => {},
      setAudioActive: async () => {},
      createPlayer(source) {
        const player = new FakePlayer(source ?? '');
        players.push(player);
        return new AudioPlayerHandle(player);
      },
    },
    files: {
      async acquire(url) {
        if (held.has(url)) await new Promise<void>((resolve) => downloads.set(url, resolve));
        return { uri: `file:///${url.slice(-5)}`, release: () => released.push(url) };
      },
    },
    activity,
    appState: {
      current: () => 'active',
      onChange(listener) {
        // Keeps the controller's listener, so that `phase` can play the system's part. Until
        // `mount` subscribes, a phase change reaches nobody.
        tellPhase = listener;
        return () => {};
      },
    },
  });
  controller.configure({ updateIntervalMs: 200, ...options });
  const unmount = controller.mount();
  const latest = () => {
    const player = players.at(-1);
    if (!player) throw new Error('No player was made.');
    return player;
  };
  return {
    controller,
    unmount,
    activity,
    players,
    released,
    held,
    // Does nothing before the held `acquire` has begun to wait, which is why tests flush first.
    finishDownload: (url: string) => downloads.get(url)?.(),
    phase: (phase: AppPhase) => tellPhase(phase),
    latest,
    view: () => controller.getSnapshot(),
  };
}

let open: (() => void) | undefined;
/**
 * Remembers just the latest app for the clean-up after the test. A test that mounts a second one
 * has to unmount the other itself.
 */
function mounted(...options: Parameters<typeof setUp>) {
  const app = setUp(...options);
  open = app.unmount;
  return app;
}
afterEach(() => open?.());

test('plays the cached file under the name of its URL, to the end', async () => {
  const { controller, latest, view, activity, released } = mounted();
  const flips = jest.fn();
  activity.subscribe(flips);
  await controller.load(URL_A, 3, 0.65);
  expect(latest().source).toBe('file:///a.mp3');
  // Rate and position are set before the sound starts, so nothing is heard at the wrong speed or
  // place.
  expect(latest().calls).toEqual(['rate 0.65', 'seek 3', 'play']);
  expect(view()).toMatchObject({ state: 'playing', sourceUri: URL_A, durationSeconds: 10 });
  expect(activity.active).toBe(true);

  latest().report({ didJustFinish: true, playing: false });
  expect(view()).toMatchObject({ state: 'idle', sourceUri: null, finishedSequence: 1 });
  expect(latest().calls.slice(-2)).toEqual(['pause', 'release']);
  expect(released).toEqual([URL_A]);
  // One flip to active and one back. The steps between loading and playing must not look like
  // silence to the listeners.
  expect(flips).toHaveBeenCalledTimes(2);
});

test('a second load overtakes the first, whose file is given back when it arrives', async () => {
  const { controller, players, held, finishDownload, released, view } = mounted();
  held.add(URL_A);
  const first = controller.load(URL_A);
  // Lets the first load get as far as its held download, so that the second really overtakes it.
  await flush();
  await controller.load(URL_B);
  finishDownload(URL_A);
  await first;
  await flush();
  // The late file never gets a player, yet it must be released, or the cache could not delete it.
  expect(players.map((player) => player.source)).toEqual(['file:///b.mp3']);
  expect(released).toEqual([URL_A]);
  expect(view()).toMatchObject({ state: 'playing', sourceUri: URL_B });
});

test.each([
  ['pause', 'paused'],
  ['stop', 'stopped'],
] as const)('%s while the start position is sought keeps it silent', async (press, state) => {
  const { controller, latest, view, held, finishDownload } = mounted();
  held.add(URL_A);
  const loading = controller.load(URL_A, 5);
  await flush();
  let sought = () => {};
  const seeking = new Promise<void>((resolve) => {
    sought = resolve;
  });
  // The player doesn't exist until the download ends, so the prototype is patched. It holds one
  // seek back, and later ones work as usual.
  const seekTo = jest.spyOn(FakePlayer.prototype, 'seekTo').mockReturnValueOnce(seeking);
  finishDownload(URL_A);
  await flush();
  // The press falls between the seek and the start. The load must notice it after its wait, or it
  // would play against the user's wish.
  controller[press]();
  sought();
  await loading;
  seekTo.mockRestore();
  expect(latest().calls).not.toContain('play');
  expect(view().state).toBe(state);
});

test('an unsupported rate, an error of the player and lost media end in "error"', async () => {
  const { controller, latest, view, activity } = mounted();
  await controller.load(URL_A, 0, 0.7);
  expect(view()).toMatchObject({
    state: 'error',
    sourceUri: URL_A,
    error: 'Unsupported learning playback rate.',
  });
  // Each failure follows a new load, which also shows that a controller in "error" can be used
  // again.
  for (const failure of [
    { playbackState: 'error' },
    { playbackState: 'idle', isLoaded: false, playing: false },
  ]) {
    await controller.load(URL_B);
    latest().report(failure);
    expect(view()).toMatchObject({ state: 'error', sourceUri: URL_B, error: '音频播放失败。' });
  }
  expect(activity.active).toBe(false);
});

test('leaving the foreground pauses, coming back resumes nothing', async () => {
  const { controller, latest, view, phase } = mounted();
  await controller.load(URL_A);
  phase('background');
  expect(view()).toMatchObject({ state: 'paused', pauseOnBackground: true });
  // A press in the background has no effect and is not saved up: the calls below hold a single
  // "play".
  controller.play();
  phase('active');
  expect(view().state).toBe('paused');
  expect(latest().calls).toEqual(['play', 'pause']);
  controller.play();
  // Playing again in the foreground clears the mark that the background had caused the pause.
  expect(view()).toMatchObject({ state: 'playing', pauseOnBackground: false });
});

test('leaving the foreground ends what loads, and everything where the screen asks for it', async () => {
  const loading = mounted();
  loading.held.add(URL_A);
  void loading.controller.load(URL_A);
  loading.phase('background');
  // A sound still loading has no position worth keeping, so it goes to "idle" and not to "paused".
  expect(loading.view().state).toBe('idle');
  loading.unmount();

  const strict = mounted({ releaseOnBackground: true });
  await strict.controller.load(URL_A);
  // With this option "inactive" is enough to end the playback, and no pause is left to be marked.
  strict.phase('inactive');
  expect(strict.view()).toMatchObject({ state: 'idle', pauseOnBackground: false });
});

test('one voice sounds at a time, and none while a microphone listens', async () => {
  const first = mounted();
  // Shares the first one's activity, through which each learns that the other begins.
  const second = setUp(undefined, first.activity);
  const states = () => [first.view().state, second.view().state];
  await first.controller.load(URL_A);
  await second.controller.load(URL_B);
  expect(states()).toEqual(['paused', 'playing']);
  first.controller.play();
  expect(states()).toEqual(['playing', 'paused']);

  second.held.add(URL_A);
  // Not awaited, because this download is held and is not finished in this test.
  void second.controller.load(URL_A);
  const endSilence = first.activity.silence();
  // The silence ends the load that was under way, while the voice already paused keeps its place.
  expect(states()).toEqual(['paused', 'idle']);
  first.controller.play();
  // This URL is not held, so the load settles. It is the listening microphone that keeps it from
  // playing.
  await second.controller.load(URL_B);
  expect(states()).toEqual(['paused', 'idle']);
  endSilence();
  first.controller.play();
  // The end of the silence starts nothing by itself; the first plays because it was asked to
  // again.
  expect(states()).toEqual(['playing', 'idle']);
  second.unmount();
});

test('sound taken by another app stays off when the system gives it back', async () => {
  const { controller, latest, view } = mounted();
  await controller.load(URL_A);
  // The player falls silent without a call from the controller, as when the system takes the sound
  // away.
  latest().report({ playing: false });
  expect(view().state).toBe('paused');
  // The controller pauses the player as well, so that it has no play request left to resume.
  expect(latest().calls.at(-1)).toBe('pause');
});

test('a released handle refuses use and reads as silent', () => {
  const player = new FakePlayer(URL_A);
  const handle = new AudioPlayerHandle(player);
  handle.seek(-5);
  handle.play();
  handle.release();
  handle.release();
  // A negative position becomes 0, the release pauses first, and the second release does nothing.
  expect(player.calls).toEqual(['seek 0', 'play', 'pause', 'release']);
  // The fake still reports loaded media of 10 seconds, so these values come from the handle, which
  // no longer asks its player.
  expect(handle).toMatchObject({ isPlaying: false, isLoaded: false, duration: 0 });
  for (const use of [
    () => handle.play(),
    () => handle.stop(),
    () => handle.seek(1),
    () => handle.setPlaybackRate(3),
    () => handle.replace(null),
  ]) {
    expect(use).toThrow('This audio player has already been released.');
  }
});
