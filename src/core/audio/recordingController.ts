/*
 * Takes a clip from the microphone question to a finished file and publishes each step as a
 * snapshot. `record` resets, creates and prepares a capture, and `start` sets the limit and sample
 * timers; the user, the limit, recorder events and app phases then end it through `stop` or
 * `interrupt`. `reset` raises `generation`, which outdates pending work, and adds the old
 * capture's disposal to `cleanup`, which the next `record` waits for. `publish` also switches the
 * silence, so it follows the state.
 */
import { logFailure } from '../logging/logger';
import { createListeners } from '../state/store';
import type { RecordingPermission } from './audioService';
import type { CapturedAudio, CaptureEvents, CaptureHandle, CaptureOptions } from './captureHandle';

// Records one clip at a time, which lives until the next reset. Every reset starts a new
// generation; whatever was awaited or reported for an older one is dropped.

export type { CapturedAudio, CaptureOptions };

type StopReason = 'user' | 'limit' | 'interrupted';

export interface EphemeralRecordingSnapshot {
  readonly state: 'idle' | 'preparing' | 'recording' | 'stopping' | 'stopped' | 'error';
  readonly permission: RecordingPermission;
  readonly durationMillis: number;
  readonly recording: CapturedAudio | null;
  readonly stopReason: StopReason | null;
  readonly error:
    | 'unsupported'
    | 'permission_denied'
    | 'recording_failed'
    | 'cleanup_failed'
    | null;
}

export const EMPTY_EPHEMERAL_RECORDING: EphemeralRecordingSnapshot = {
  state: 'idle',
  permission: 'undetermined',
  durationMillis: 0,
  recording: null,
  stopReason: null,
  error: null,
};

export interface CapturePlatform {
  isSupported(): boolean;
  /** Nothing may play into the recording until the returned function is called. */
  silence(): () => void;
  create(
    options: CaptureOptions,
    events: CaptureEvents,
  ): Pick<CaptureHandle, 'prepare' | 'record' | 'stop' | 'sample' | 'dispose'>;
}

type Capture = ReturnType<CapturePlatform['create']>;

/**
 * In these states a new `record` is refused and other sounds are kept silent.
 */
const isRunning = ({ state }: EphemeralRecordingSnapshot) =>
  state === 'preparing' || state === 'recording' || state === 'stopping';

const SAMPLE_INTERVAL_MS = 120;
/**
 * The largest signed 32-bit number, about 24.8 days. Common JavaScript runtimes cannot hold a
 * longer timer delay and fire almost at once.
 */
const LONGEST_TIMER_MS = 2_147_483_647;
/** How long after the microphone question the app may take to come back to the front. */
const RETURN_LIMIT_MS = 2000;

export class EphemeralRecordingController {
  private readonly listeners = createListeners<[EphemeralRecordingSnapshot]>();
  private current = EMPTY_EPHEMERAL_RECORDING;
  private generation = 0;
  private disposed = false;
  private capture: Capture | null = null;
  private cleanup: Promise<unknown> = Promise.resolve();
  private stopping: Promise<CapturedAudio | null> | null = null;
  private limitTimer: ReturnType<typeof setTimeout> | undefined;
  private sampleTimer: ReturnType<typeof setInterval> | undefined;
  private endSilence: (() => void) | null = null;
  private foreground = true;
  /**
   * Holds the generation whose question is open, not a plain flag, so that an old question does
   * not protect a newer recording from being interrupted.
   */
  private askingFor: number | null = null;
  private onReturn: (() => void) | null = null;

  constructor(
    private readonly platform: CapturePlatform,
    private readonly options: CaptureOptions,
  ) {
    const { maxDurationMs } = options;
    // Written as a negation so that `NaN`, for which both comparisons are false, is refused too.
    if (!(maxDurationMs > 0 && maxDurationMs <= LONGEST_TIMER_MS)) {
      throw new RangeError('A positive, timer-safe recording duration is required.');
    }
  }

  get snapshot(): EphemeralRecordingSnapshot {
    return this.current;
  }

  /**
   * The listener hears the current snapshot at once, before any change.
   */
  subscribe(listener: (snapshot: EphemeralRecordingSnapshot) => void): () => void {
    const leave = this.listeners.subscribe(listener);
    listener(this.current);
    return leave;
  }

  /**
   * Resolves to true once the recorder has started. A refusal, a failure or a newer reset gives
   * false; the snapshot tells the reason.
   */
  async record(): Promise<boolean> {
    if (this.disposed || isRunning(this.current)) return false;
    if (!this.platform.isSupported()) {
      this.publish({
        ...EMPTY_EPHEMERAL_RECORDING,
        state: 'error',
        permission: 'unsupported',
        error: 'unsupported',
      });
      return false;
    }
    const cleaned = this.reset();
    // `reset` runs up to its first await before it returns, so this reads the raised generation.
    // 'preparing' is set before anything is awaited, so a second press already finds a running
    // recording.
    const { generation } = this;
    this.update({ state: 'preparing' });
    try {
      // The previous clip must be disposed of before a new capture is created.
      await cleaned;
      if (generation !== this.generation) return false;
      const capture = this.platform.create(this.options, this.eventsFor(generation));
      // Stored before `prepare`, so that a reset during the microphone question can dispose of it.
      this.capture = capture;
      const permission = await capture.prepare();
      if (generation !== this.generation) return false;
      // Put into the snapshot first because `reset`, which `abandon` calls, carries over the
      // permission it finds there.
      this.update({ permission });
      if (permission !== 'granted') {
        await this.abandon({ permission, error: 'permission_denied' });
        return false;
      }
      this.start(capture, generation);
      return true;
    } catch {
      if (generation === this.generation) await this.abandon({ error: 'recording_failed' });
      return false;
    }
  }

  /**
   * Further calls during a stop receive the same promise, so the capture is stopped once and all
   * callers get the same clip.
   */
  stop(reason: StopReason = 'user'): Promise<CapturedAudio | null> {
    if (this.stopping) return this.stopping;
    // The microphone question takes the finger off the button: nobody holds what would begin now.
    if (this.current.state === 'preparing') void this.interrupt();
    // After the interrupt above, the state is already 'idle' and the capture null, because `reset`
    // changes both before it first waits.
    if (!this.capture || this.current.state !== 'recording') return Promise.resolve(null);
    this.clearTimers();
    // Set before the capture stops, so that an end event caused by this stop is ignored in
    // `eventsFor`.
    this.update({ state: 'stopping' });
    const stopping = this.finish(this.capture, this.generation, reason).finally(() => {
      // A reset may have cleared this field and a newer stop filled it again; that promise must
      // stay.
      if (this.stopping === stopping) this.stopping = null;
    });
    this.stopping = stopping;
    return stopping;
  }

  /**
   * Everything up to the first await takes effect before the caller continues, which `record`,
   * `stop` and `interrupt` rely on. Just the disposal of files and recorder is left to wait for.
   */
  async reset(): Promise<void> {
    this.generation += 1;
    const { generation, capture } = this;
    this.clearTimers();
    this.capture = null;
    this.stopping = null;
    this.publish({ ...EMPTY_EPHEMERAL_RECORDING, permission: this.current.permission });
    // Joined to earlier disposals, so waiting for `cleanup` covers clips from several quick
    // resets.
    if (capture) this.cleanup = Promise.all([this.cleanup, capture.dispose()]);
    try {
      await this.cleanup;
    } catch (error) {
      // The error is thrown to each waiting caller, but the newest reset alone may show it in the
      // snapshot.
      if (generation === this.generation) this.update({ state: 'error', error: 'cleanup_failed' });
      throw error;
    }
  }

  async interrupt(): Promise<void> {
    const cleaned = this.reset();
    // Follows the synchronous part of `reset`, which has just cleared the reason. A failed
    // clean-up is logged and does not reject.
    this.update({ stopReason: 'interrupted' });
    await cleaned.catch(logFailure);
  }

  dispose(): Promise<void> {
    // Set first, so the snapshot published by `reset` reaches no listener, though it still ends
    // the silence.
    this.disposed = true;
    return this.reset();
  }

  /** Leaving the foreground interrupts, except while the system asks for the microphone. */
  appStateChanged(active: boolean): void {
    this.foreground = active;
    if (active) this.onReturn?.();
    else if (this.askingFor !== this.generation) void this.interrupt();
  }

  private eventsFor(generation: number): CaptureEvents {
    return {
      onEnd: (reason) => {
        // While stopping, `finish` already handles the end, so the event must not interrupt it.
        if (generation !== this.generation || this.current.state === 'stopping') return;
        void (reason === 'limit' ? this.stop('limit') : this.interrupt());
      },
      // Android puts the app into the background while its own question is open. Once answered,
      // the recording waits until the app is back, and is given up when the user went elsewhere.
      whileAsking: async (ask) => {
        this.askingFor = generation;
        try {
          const permission = await ask();
          const returned = await this.backInFront();
          // Not awaited: the clean-up waits for the very preparation that asks here.
          if (!returned && generation === this.generation) void this.interrupt();
          return permission;
        } finally {
          // A newer question may have put its own generation here, which must stay.
          if (this.askingFor === generation) this.askingFor = null;
        }
      },
    };
  }

  /**
   * Returning to the front and the timer both lead to `settle`. Back after 300 ms gives true. If
   * the timer fires at 2,000 ms with the app still away, the result is false; if timers stood
   * still and the user returns after ten minutes, the clock gives false as well.
   */
  private backInFront(): Promise<boolean> {
    if (this.foreground) return Promise.resolve(true);
    const answeredAt = Date.now();
    return new Promise((resolve) => {
      const settle = () => {
        clearTimeout(timer);
        this.onReturn = null;
        // Timers stand still in the background, so the clock has the last word.
        resolve(this.foreground && Date.now() - answeredAt < RETURN_LIMIT_MS);
      };
      const timer = setTimeout(settle, RETURN_LIMIT_MS);
      this.onReturn = settle;
    });
  }

  private start(capture: Capture, generation: number): void {
    const { maxDurationMs } = this.options;
    const startedAt = Date.now();
    // Called before the state changes: if it throws, no timer has been set and the catch in
    // `record` ends the attempt.
    capture.record();
    this.update({ state: 'recording' });
    this.limitTimer = setTimeout(() => void this.stop('limit'), maxDurationMs);
    this.sampleTimer = setInterval(() => {
      if (generation !== this.generation || this.current.state !== 'recording') return;
      try {
        // Notices a recorder that stopped without an end event. With a limit of 60,000 ms, one
        // found stopped at 60,050 ms counts as reaching the limit and its clip is kept; one found
        // stopped at 5,000 ms is interrupted and discarded.
        const { isRecording, durationMillis } = capture.sample();
        if (isRecording) this.update({ durationMillis });
        else if (Date.now() - startedAt >= maxDurationMs) void this.stop('limit');
        else void this.interrupt();
      } catch {
        void this.interrupt();
      }
    }, SAMPLE_INTERVAL_MS);
  }

  /**
   * Gives null for a failure and for a stop overtaken by a reset, which has then taken over the
   * capture's disposal.
   */
  private async finish(
    capture: Capture,
    generation: number,
    stopReason: StopReason,
  ): Promise<CapturedAudio | null> {
    try {
      const recording = await capture.stop();
      if (generation !== this.generation) return null;
      // Caught just below, so a stop without a clip ends like a failed one, in 'recording_failed'.
      if (!recording) throw new Error('Capture produced no audio.');
      const { durationMillis } = recording;
      this.update({ state: 'stopped', recording, durationMillis, stopReason });
      return recording;
    } catch {
      if (generation === this.generation) await this.abandon({ error: 'recording_failed' });
      return null;
    }
  }

  /**
   * Frees the capture first and shows the error afterwards. The generation is read after `reset`
   * because that call raised it; if another reset follows during the clean-up, the outcome is
   * dropped. The given error replaces a 'cleanup_failed' set meanwhile.
   */
  private async abandon(outcome: Partial<EphemeralRecordingSnapshot>): Promise<void> {
    const cleaned = this.reset();
    const { generation } = this;
    await cleaned.catch(logFailure);
    if (generation === this.generation) this.update({ state: 'error', ...outcome });
  }

  private clearTimers(): void {
    clearTimeout(this.limitTimer);
    clearInterval(this.sampleTimer);
  }

  private update(change: Partial<EphemeralRecordingSnapshot>): void {
    this.publish({ ...this.current, ...change });
  }

  private publish(snapshot: EphemeralRecordingSnapshot): void {
    this.current = snapshot;
    // `??=` takes the silence once, at 'preparing', and holds it through 'recording' and
    // 'stopping'. The first state outside these gives it back, before listeners are told.
    if (isRunning(snapshot)) this.endSilence ??= this.platform.silence();
    else {
      this.endSilence?.();
      this.endSilence = null;
    }
    if (!this.disposed) this.listeners.notify(snapshot);
  }
}
