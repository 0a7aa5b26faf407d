/*
 * Takes one recording through its life: `prepare` gets the permission and makes the recorder,
 * `record` starts it, `stop` yields the file's description, and `dispose` frees the recorder and
 * deletes the file. The three asynchronous steps each keep their promise, so repeated calls share
 * one run and one outcome, even a failed one. Disposal may begin at any moment, which is why the
 * preparation looks at `disposing` after its waits. Whoever wants to keep the audio must be done
 * with the file before disposing.
 */
import type { PlatformRecorder, RecorderEnd, RecorderOptions } from '../../platform/audioTypes';
import { logFailure } from '../logging/logger';
import type { AudioService, RecordingPermission } from './audioService';

export interface CapturedAudio {
  readonly uri: string;
  readonly mimeType: 'audio/mp4';
  readonly durationMillis: number;
  readonly numberOfChannels: number;
}

export interface CaptureOptions {
  readonly maxDurationMs: number;
  readonly numberOfChannels?: number;
}

export interface CaptureEvents {
  /** The recorder ended on its own: at the limit, or else failed or stopped early. */
  onEnd(reason?: 'limit'): void;
  /** Runs the microphone question, and settles once the app may go on. */
  whileAsking(ask: () => Promise<RecordingPermission>): Promise<RecordingPermission>;
}

interface CaptureServices {
  readonly audio: Pick<
    AudioService,
    'getRecordingPermission' | 'requestRecordingPermission' | 'configureRecordingMode'
  >;
  createRecorder(options: RecorderOptions): PlatformRecorder;
  deleteFile(uri: string): void;
}

/** One recording, from the microphone question to the deletion of its file. */
export class CaptureHandle {
  private readonly numberOfChannels: number;
  private recorder: PlatformRecorder | null = null;
  private unsubscribe: (() => void) | null = null;
  private preparing: Promise<RecordingPermission> | null = null;
  private stopping: Promise<CapturedAudio | null> | null = null;
  private disposing: Promise<void> | null = null;
  private startedAt: number | null = null;
  /**
   * True once the recorder's own preparation succeeded. `recorder` is set earlier, so that a
   * recorder whose preparation failed can still be freed.
   */
  private prepared = false;
  private finishedByItself = false;

  constructor(
    private readonly services: CaptureServices,
    private readonly options: CaptureOptions,
    private readonly events: CaptureEvents,
  ) {
    this.numberOfChannels = options.numberOfChannels ?? 1;
  }

  prepare(): Promise<RecordingPermission> {
    this.preparing ??= this.makeReady();
    return this.preparing;
  }

  record(): void {
    if (this.disposing || !this.recorder || !this.prepared) {
      throw new Error('Capture is not prepared.');
    }
    this.startedAt = Date.now();
    // The platform takes seconds: a limit of 60,000 ms is passed as 60.
    this.recorder.record(this.options.maxDurationMs / 1000);
  }

  stop(): Promise<CapturedAudio | null> {
    this.stopping ??= this.finish();
    return this.stopping;
  }

  sample(): { durationMillis: number; isRecording: boolean } {
    if (this.disposing || !this.recorder) return { durationMillis: 0, isRecording: false };
    const { durationMillis, isRecording } = this.recorder.status();
    return { durationMillis, isRecording };
  }

  dispose(): Promise<void> {
    this.disposing ??= this.cleanUp();
    return this.disposing;
  }

  private async makeReady(): Promise<RecordingPermission> {
    const { audio, createRecorder } = this.services;
    let permission = await audio.getRecordingPermission();
    // Disposal may have begun during the wait. Stopping here keeps the user from being asked, or a
    // recorder from being made, for a capture that is over.
    if (this.disposing) return permission;
    if (permission !== 'granted') {
      // The method is passed without its object, so an implementation must not rely on `this`.
      permission = await this.events.whileAsking(audio.requestRecordingPermission);
      if (this.disposing || permission !== 'granted') return permission;
    }
    await audio.configureRecordingMode();
    if (this.disposing) return permission;
    this.recorder = createRecorder({ numberOfChannels: this.numberOfChannels });
    this.unsubscribe = this.recorder.subscribe((end) => this.ended(end));
    await this.recorder.prepare();
    this.prepared = true;
    return permission;
  }

  private ended(end: RecorderEnd): void {
    // Noted even during a stop or disposal, because `finish` must know not to stop a recorder that
    // has already ended.
    if (end === 'finished') this.finishedByItself = true;
    if (this.disposing || this.stopping) return;
    // With a limit of 60,000 ms, an end at 60,020 ms is reported as "limit", while one at 12,000
    // ms is reported without a reason.
    const atLimit = end === 'finished' && this.elapsed() >= this.options.maxDurationMs;
    this.events.onEnd(atLimit ? 'limit' : undefined);
  }

  private elapsed(): number {
    return this.startedAt === null ? 0 : Date.now() - this.startedAt;
  }

  private async finish(): Promise<CapturedAudio | null> {
    const { recorder, numberOfChannels } = this;
    if (!recorder) return null;
    let durationMillis = this.elapsed();
    try {
      // The longer of the two counts: 4,900 ms by the recorder and 5,000 ms by the clock give
      // 5,000.
      durationMillis = Math.max(durationMillis, recorder.status().durationMillis);
    } catch {
      // The clock's answer will do.
    }
    if (!this.finishedByItself) await recorder.stop();
    const { uri } = recorder;
    // A recorder that was prepared but not started has nothing to hand over, even if it already
    // names a file.
    if (!uri || this.startedAt === null) return null;
    return { uri, mimeType: 'audio/mp4', durationMillis, numberOfChannels };
  }

  private async cleanUp(): Promise<void> {
    // A recorder still being made has to be waited for, or nobody would free it.
    await this.preparing?.catch(logFailure);
    const { recorder } = this;
    if (!recorder) return;
    this.unsubscribe?.();
    let uri: string | null = null;
    try {
      // Shares the result of an earlier `stop`, and a failure to stop must not keep the recorder
      // from being released.
      await this.stop().catch(logFailure);
      // Read after the stop and before the release, while the recorder can still be asked for its
      // file.
      uri = recorder.uri;
      recorder.release();
    } finally {
      this.recorder = null;
      if (uri?.startsWith('file://')) this.services.deleteFile(uri);
    }
  }
}
