// Players and recorders. Both stop with the app's window and go on with it.
import { CodedError } from '../border/refuse';
import { appState } from '../events';
import { SharedObject } from '../expo/emitter';
import { device, time } from '../outside';
import { CACHE, storeFile } from './files';
import { askPermission, permission } from './permissions';
import { open } from './sources';

const SOUND_MS = 400;

let ids = 0;

interface Source {
  readonly uri?: string | null;
  readonly headers?: Record<string, string> | null;
}

class AudioPlayer extends SharedObject {
  readonly #id = ++ids;
  #state: 'idle' | 'buffering' | 'ready' | 'ended' = 'idle';
  #source: Source | null;
  #wanted = false;
  #at = 0;
  #stop: (() => void) | null = null;

  constructor(source: unknown) {
    super();
    this.#source = source as Source | null;
    appState.followers.add(this.#follow);
    this.#load();
  }

  get id() {
    return this.#id;
  }

  get playing() {
    return this.#stop !== null;
  }

  get isLoaded() {
    return this.#state === 'ready' || this.#state === 'ended';
  }

  get currentTime() {
    return this.#at;
  }

  get duration() {
    return this.#state === 'idle' ? 0 : SOUND_MS / 1000;
  }

  get currentStatus() {
    return this.#status();
  }

  get shouldCorrectPitch() {
    return true;
  }

  set shouldCorrectPitch(_: boolean) {}

  play() {
    this.#wanted = true;
    this.#go();
  }

  pause() {
    this.#wanted = false;
    this.#halt();
  }

  replace(source: Source) {
    this.#halt();
    this.#source = source;
    this.#at = 0;
    this.#load();
  }

  seekTo(seconds: number) {
    this.#at = seconds;
    if (this.#state === 'ended') this.#state = 'ready';
  }

  setPlaybackRate() {}

  remove() {
    this.#halt();
    appState.followers.delete(this.#follow);
  }

  readonly #follow = (state: 'active' | 'background') => {
    if (state === 'background') this.#halt();
    else if (this.#wanted) this.#go();
  };

  #status(more: object = {}) {
    return {
      id: this.#id,
      currentTime: this.#at,
      playbackState: this.#state,
      timeControlStatus: this.#stop ? 'playing' : 'paused',
      reasonForWaitingToPlay: null,
      mute: false,
      duration: this.#state === 'idle' ? 0 : SOUND_MS / 1000,
      playing: this.#stop !== null,
      loop: false,
      didJustFinish: false,
      isLoaded: this.#state === 'ready' || this.#state === 'ended',
      playbackRate: 1,
      shouldCorrectPitch: true,
      isBuffering: this.#state === 'buffering',
      isLive: false,
      currentOffsetFromLive: null,
      error: null,
      ...more,
    };
  }

  #tell(more?: object) {
    this.emit('playbackStatusUpdate', this.#status(more));
  }

  #load() {
    const source = this.#source;
    if (!source?.uri) return;
    this.#state = 'buffering';
    open(source.uri, source.headers ?? {}, (isThere) => {
      if (source !== this.#source) return;
      this.#state = isThere ? 'ready' : 'idle';
      this.#tell(isThere ? {} : { error: 'Source error' });
      if (this.#wanted) this.#go();
    });
  }

  #go() {
    if (this.#state !== 'ready' || this.#stop) return;
    this.#stop = time.schedule(() => {
      this.#stop = null;
      this.#wanted = false;
      this.#state = 'ended';
      this.#at = SOUND_MS / 1000;
      device.heard.push(this.#source?.uri ?? '');
      this.#tell({ didJustFinish: true });
    }, SOUND_MS);
    this.#tell();
  }

  #halt() {
    if (!this.#stop) return;
    this.#stop();
    this.#stop = null;
    this.#tell();
  }
}

const recording = new Set<AudioRecorder>();
export const isRecording = () => recording.size > 0;

/** A recording shorter than this is none. */
const SHORTEST_MS = 50;

class AudioRecorder extends SharedObject {
  readonly #id = ++ids;
  #file = '';
  #isPrepared = false;
  #before = 0;
  #since: number | null = null;
  #limit: (() => void) | null = null;

  constructor() {
    super();
    appState.followers.add(this.#follow);
  }

  get id() {
    return this.#id;
  }

  get uri() {
    return this.#file;
  }

  get isRecording() {
    return this.#since !== null;
  }

  get currentTime() {
    return this.#milliseconds() / 1000;
  }

  prepareToRecordAsync() {
    if (device.permissions.microphone.status !== 'granted')
      throw new CodedError('ERR_AUDIO_PERMISSIONS', 'Missing the permission to record.');
    if (this.#isPrepared)
      throw new CodedError('ERR_AUDIO_RECORDER_ALREADY_PREPARED', 'It has been prepared already.');
    this.#isPrepared = true;
    this.#file = `${CACHE}Audio/recording-${this.#id}-${time.now()}.m4a`;
  }

  record(options?: { forDuration?: number | null }) {
    if (!this.#isPrepared) return;
    this.#since = time.now();
    recording.add(this);
    const seconds = options?.forDuration;
    if (seconds) this.#limit = time.schedule(() => this.#end(), seconds * 1000);
  }

  stop() {
    return this.#end();
  }

  getStatus() {
    return {
      canRecord: this.#isPrepared,
      isRecording: this.#since !== null,
      durationMillis: this.#milliseconds(),
      metering: -20,
      url: this.#file,
    };
  }

  readonly #follow = (state: 'active' | 'background') => {
    if (!recording.has(this)) return;
    this.#before = this.#milliseconds();
    this.#since = state === 'active' ? time.now() : null;
  };

  #milliseconds(): number {
    return Math.round(this.#before + (this.#since === null ? 0 : time.now() - this.#since));
  }

  #end() {
    const durationMillis = this.#milliseconds();
    const hasError = durationMillis < SHORTEST_MS;
    const url = hasError ? null : this.#file;
    this.#limit?.();
    this.#isPrepared = false;
    this.#before = 0;
    this.#since = null;
    recording.delete(this);
    if (url) storeFile(url, new Uint8Array(4000).fill(7));
    const error = hasError ? 'stop failed' : null;
    const update = { id: this.#id, isFinished: true, hasError, error, url };
    time.schedule(() => this.emit('recordingStatusUpdate', update), 1);
    return { canRecord: false, isRecording: false, durationMillis, ...(url && { url }) };
  }
}

export const audioAnswers = {
  ExpoAudio: {
    setAudioModeAsync() {},
    setIsAudioActiveAsync() {},
    getRecordingPermissionsAsync: () => permission('microphone'),
    requestRecordingPermissionsAsync: () => askPermission('microphone'),
    classes: { AudioPlayer, AudioRecorder },
  },
};
