/*
 * Takes one audio source from loading to its end and publishes a snapshot to listeners. `load`
 * fetches the file, prepares the audio session and creates the player handle; after that, handle
 * events, the poll timer and direct calls meet in `evaluate`, which asks `judgeStatus` for a
 * verdict and then publishes progress, tears down or fails. `generation` ties awaits and callbacks
 * to the load that began them, and `teardown` raises it. App phases and the starts of other
 * players are followed between `mount` and its returned cleanup.
 */
import { isInFront } from '../../platform/appPhase';
import type { AppPhase } from '../../platform/appState';
import { createListeners } from '../state/store';
import type { CachedAudioFile } from './audioFileCache';
import type { AudioService } from './audioService';
import type { AudioActivity } from './contentAudioActivity';
import {
  type AudioSource,
  describeAudioSource,
  IDLE_PLAYBACK_SNAPSHOT,
  judgeStatus,
  NO_INTENT,
  type PlaybackSnapshot,
} from './playbackRules';
import type { AudioPlayerHandle, PlayerStatus } from './playerHandle';

// Plays one source at a time. Every teardown starts a new generation; whatever was awaited or
// reported for an older one is dropped.

interface PlaybackDependencies {
  readonly service: Pick<AudioService, 'configurePlaybackMode' | 'setAudioActive' | 'createPlayer'>;
  readonly files: { acquire(url: string): Promise<CachedAudioFile> };
  readonly activity: AudioActivity;
  readonly appState: {
    current(): AppPhase;
    onChange(listener: (phase: AppPhase) => void): () => void;
  };
}

export interface PlaybackView extends PlaybackSnapshot {
  /** How many plays have reached their natural end. */
  readonly finishedSequence: number;
  /** Playback was paused because the app left the foreground. */
  readonly pauseOnBackground: boolean;
}

/**
 * A failure travels as a value, so an acquisition that fails while `load` is still busy with the
 * session setup causes no unhandled rejection.
 */
type Acquired = { readonly file: CachedAudioFile | null } | { readonly failure: unknown };

const PLAYBACK_FAILED = '音频播放失败。';

export class PlaybackController {
  private readonly listeners = createListeners();
  private view: PlaybackView = {
    ...IDLE_PLAYBACK_SNAPSHOT,
    finishedSequence: 0,
    pauseOnBackground: false,
  };
  private mounted = true;
  private foreground: boolean;
  private generation = 0;
  private intent = NO_INTENT;
  private handle: AudioPlayerHandle | null = null;
  private unsubscribe: (() => void) | null = null;
  private releaseFile: (() => void) | null = null;
  private polling: ReturnType<typeof setInterval> | null = null;
  private updateIntervalMs = 200;
  private releaseOnBackground = false;

  constructor(private readonly deps: PlaybackDependencies) {
    this.foreground = isInFront(deps.appState.current());
  }

  /**
   * Field initialisers run from top to bottom, so `listeners` has to stay declared above this
   * line.
   */
  readonly subscribe = this.listeners.subscribe;

  readonly getSnapshot = (): PlaybackView => this.view;

  /**
   * Reads the phase again because it may have changed since construction, when nothing was
   * following it yet.
   */
  readonly mount = (): (() => void) => {
    this.mounted = true;
    this.foreground = isInFront(this.deps.appState.current());
    const unfollow = this.deps.appState.onChange((phase) => this.appStateChanged(phase));
    const unlisten = this.deps.activity.onBegin((owner) => {
      // Publishing marks this controller active too; without the owner check it would pause itself
      // on its own start.
      if (owner !== this) this.giveWay();
    });
    return () => {
      unfollow();
      unlisten();
      this.mounted = false;
      this.teardown();
      // Nobody is told, but a component that React brings back must not find a dead player's state.
      this.view = { ...this.view, ...IDLE_PLAYBACK_SNAPSHOT };
    };
  };

  /**
   * A changed interval restarts a running timer. Without a player the new value waits for the
   * `poll` call in `load`.
   */
  configure(options: { updateIntervalMs: number; releaseOnBackground: boolean }): void {
    this.releaseOnBackground = options.releaseOnBackground;
    if (this.updateIntervalMs === options.updateIntervalMs) return;
    this.updateIntervalMs = options.updateIntervalMs;
    if (this.handle) this.poll();
  }

  /**
   * Failures end in the 'error' state instead of a rejected promise. The release comes first, so
   * `load(null)` simply unloads, and a load asked for in the background or under silence still
   * ends the previous one and stays idle.
   */
  readonly load = async (source: AudioSource | null, startSeconds = 0, rate = 1): Promise<void> => {
    if (!this.mounted) return;
    this.release();
    if (source === null || !this.maySound()) return;

    const generation = this.generation;
    const isCurrent = () => generation === this.generation && this.foreground;
    this.intent = { ...NO_INTENT, requested: 'play' };
    this.publish(
      { ...IDLE_PLAYBACK_SNAPSHOT, sourceUri: describeAudioSource(source), state: 'loading' },
      { pauseOnBackground: false },
    );

    // Started before the session calls so that both advance together; the result is not looked at
    // until the session is ready.
    const acquiring = this.acquire(source);
    let fileKept = false;
    try {
      await this.deps.service.configurePlaybackMode();
      if (!isCurrent()) return;
      await this.deps.service.setAudioActive(true);
      if (!isCurrent()) return;
      const acquired = await acquiring;
      if (!isCurrent()) return;
      if ('failure' in acquired) throw acquired.failure;

      // From here on `teardown` gives the file back, also when creating the player throws.
      // `fileKept` stops the `finally` block from releasing it a second time.
      if (acquired.file) this.releaseFile = acquired.file.release;
      fileKept = true;
      const handle = this.deps.service.createPlayer(localSource(source, acquired.file));
      this.handle = handle;
      // The handle throws on a rate it does not support, which ends this load in the 'error'
      // state.
      if (rate !== 1) handle.setPlaybackRate(rate);
      this.unsubscribe = handle.subscribe((status) => this.evaluate(handle, generation, status));
      this.poll();
      // Sought before playing, so that a start at 30 seconds does not first sound from zero.
      if (startSeconds > 0) await handle.seek(startSeconds);
      if (!isCurrent()) return;
      // The user may have pressed pause or stop while the start position was sought.
      if (this.intent.requested === 'play') handle.play();
      // Publishes the present status at once; otherwise listeners would wait for the next event or
      // poll, by default up to 200 ms.
      this.evaluate(handle, generation, handle.status);
    } catch (error) {
      // Checks the generation alone: a failure that arrives in the background is still shown, one
      // from a replaced load is not.
      if (generation === this.generation) this.fail(error);
    } finally {
      if (!fileKept) {
        // The load ended before it took the file over, so a file that arrives later is released
        // here. A failed acquisition has no `file` key, and a built-in source has a null file.
        void acquiring.then((late) => {
          if ('file' in late) late.file?.release();
        });
      }
    }
  };

  /**
   * Clears `hasPlayed` because a player that has not resumed yet reports `playing: false`. With
   * `hasPlayed` still true, `judgeStatus` would read that as stopped by itself and turn the new
   * request into a pause; with false it stays 'loading'.
   */
  readonly play = (): void => {
    const { handle, generation } = this;
    if (!handle || !this.maySound()) return;
    this.intent = { ...this.intent, requested: 'play', hasPlayed: false };
    this.publish({ state: 'loading', isPlaying: false }, { pauseOnBackground: false });
    this.attempt(() => {
      handle.play();
      this.evaluate(handle, generation, handle.status);
    });
  };

  /**
   * The intent changes before the player does, so a `load` still waiting for its start position
   * sees it and does not begin to play. Before a handle exists, a pause drops the load altogether.
   */
  readonly pause = (): void => {
    const { handle } = this;
    this.intent = { ...this.intent, requested: 'pause' };
    this.attempt(() => {
      if (!handle) return this.release();
      handle.pause();
      this.publish({ state: 'paused', isPlaying: false, isBuffering: false });
    });
  };

  /**
   * Keeps the handle and its file, so a later `play` needs no new load. Before a handle exists, it
   * drops the load as `pause` does.
   */
  readonly stop = (): void => {
    const { handle } = this;
    this.intent = { ...this.intent, requested: 'stop' };
    this.attempt(() => {
      if (!handle) return this.release();
      handle.stop();
      this.publish({
        state: 'stopped',
        isPlaying: false,
        isBuffering: false,
        currentTimeSeconds: 0,
      });
    });
  };

  readonly seek = async (seconds: number): Promise<void> => {
    const { handle, generation } = this;
    if (!handle) return;
    try {
      await handle.seek(seconds);
      // If the player was released during the seek, the handle answers with its fixed idle status
      // and `evaluate` drops it by its generation.
      this.evaluate(handle, generation, handle.status);
    } catch (error) {
      if (generation === this.generation) this.fail(error);
    }
  };

  readonly release = (): void => {
    this.teardown();
    this.publish(IDLE_PLAYBACK_SNAPSHOT);
  };

  private async acquire(source: AudioSource): Promise<Acquired> {
    if (typeof source === 'number') return { file: null };
    try {
      // Built-in sources, given as numbers, have returned above; the rest are fetched by their
      // address.
      const url = typeof source === 'string' ? source : source.uri;
      return { file: await this.deps.files.acquire(url) };
    } catch (failure) {
      return { failure };
    }
  }

  private evaluate(handle: AudioPlayerHandle, generation: number, status: PlayerStatus): void {
    if (generation !== this.generation || handle !== this.handle) return;
    const verdict = judgeStatus(status, this.intent, this.foreground);
    if (verdict.outcome === 'running') {
      // `judgeStatus` changes the request in one case: play was wanted, sound had already come
      // out, and the player now neither plays nor buffers. 'play' then comes back as 'pause'.
      const stoppedByItself = verdict.intent.requested !== this.intent.requested;
      this.intent = verdict.intent;
      // Another app took the sound: without this the system would play on under a control that
      // says "paused" once it gives the sound back.
      if (stoppedByItself) this.attempt(() => handle.pause());
      // The pause above may have failed and torn the player down; publishing progress then would
      // overwrite the 'error' state.
      if (handle === this.handle) this.publish(verdict.progress);
    } else if (verdict.outcome === 'finished') {
      // The counter lets listeners tell a natural end from a release, since both leave the idle
      // snapshot: 3 becomes 4 here and stays 3 on a release.
      this.teardown();
      this.publish(IDLE_PLAYBACK_SNAPSHOT, { finishedSequence: this.view.finishedSequence + 1 });
    } else {
      this.fail(new Error(PLAYBACK_FAILED));
    }
  }

  /**
   * Replaces a running timer, so there is one at most. Handle and generation are read on each
   * tick, and a status read that throws ends in `fail`.
   */
  private poll(): void {
    if (this.polling) clearInterval(this.polling);
    this.polling = setInterval(() => {
      const { handle, generation } = this;
      if (handle) this.attempt(() => this.evaluate(handle, generation, handle.status));
    }, this.updateIntervalMs);
  }

  private attempt(action: () => void): void {
    try {
      action();
    } catch (error) {
      this.fail(error);
    }
  }

  private fail(error: unknown): void {
    // The idle snapshot has a null `sourceUri`, so the old one is carried over to show which
    // source failed.
    const { sourceUri } = this.view;
    this.teardown();
    this.publish({
      ...IDLE_PLAYBACK_SNAPSHOT,
      sourceUri,
      state: 'error',
      error: error instanceof Error ? error.message : PLAYBACK_FAILED,
    });
  }

  /**
   * Raises the generation first, so that a status reported while the player is being released is
   * already outdated. The file goes back after the player that reads from it. All fields end as
   * null, so a repeated call releases nothing twice.
   */
  private teardown(): void {
    this.generation += 1;
    this.intent = NO_INTENT;
    if (this.polling) clearInterval(this.polling);
    this.unsubscribe?.();
    this.handle?.release();
    this.releaseFile?.();
    this.polling = this.unsubscribe = this.handle = this.releaseFile = null;
    this.deps.activity.set(this, false);
  }

  private publish(
    change: Partial<PlaybackSnapshot>,
    marks: Partial<Pick<PlaybackView, 'finishedSequence' | 'pauseOnBackground'>> = {},
  ): void {
    if (!this.mounted) return;
    const next: PlaybackView = { ...this.view, ...change, ...marks };
    const { state, isBuffering } = next;
    // Set before the comparison below, so the activity mark is renewed even when no field changed.
    this.deps.activity.set(this, state === 'loading' || state === 'playing' || isBuffering);
    const fields = Object.keys(next) as (keyof PlaybackView)[];
    // Polling a paused player yields the same values each time, and this keeps listeners quiet. It
    // compares with `===`, which works for the times because `finite` has removed `NaN`, a value
    // unequal to itself.
    if (fields.every((field) => next[field] === this.view[field])) return;
    this.view = next;
    this.listeners.notify();
  }

  private maySound(): boolean {
    return this.foreground && !this.deps.activity.silenced;
  }

  /**
   * A load is dropped, as there is no sound to hold. Otherwise the marks are published first and
   * survive, because `pause` does not touch them. A player already paused or stopped gets no mark.
   */
  private giveWay(marks: Partial<Pick<PlaybackView, 'pauseOnBackground'>> = {}): void {
    const { state, isPlaying, isBuffering } = this.view;
    if (state === 'loading') {
      this.release();
    } else if (isPlaying || isBuffering) {
      this.publish({}, marks);
      this.pause();
    }
  }

  private appStateChanged(phase: AppPhase): void {
    // Set first, since `evaluate` and a waiting `load` read it. Coming back to the front
    // reactivates the audio session but does not resume playback; `pauseOnBackground` stays set
    // until the next `load` or `play` clears it.
    this.foreground = phase === 'active';
    if (!this.foreground) {
      if (this.releaseOnBackground) this.release();
      else this.giveWay({ pauseOnBackground: true });
    }
    void this.deps.service.setAudioActive(this.foreground);
  }
}

function localSource(source: AudioSource, file: CachedAudioFile | null): AudioSource {
  if (!file || typeof source === 'number') return source;
  // An object source keeps its other properties; just the address is swapped for the local file.
  return typeof source === 'string' ? file.uri : { ...source, uri: file.uri };
}
