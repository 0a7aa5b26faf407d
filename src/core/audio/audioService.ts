/*
 * Stands between the app and the platform's audio, and decides what a failure means to the caller.
 * Setting a mode or making a player logs the failure and throws an `AudioFoundationError` with the
 * cause inside. Switching the audio on or off just logs it, and permission questions turn it into
 * an answer. Players are handed out wrapped in an `AudioPlayerHandle`, not as bare platform
 * objects.
 */
import * as platform from '../../platform/audio';
import type { AudioSource, PlayerOptions, RecorderStatus } from '../../platform/audioTypes';
import { createLogger } from '../logging/logger';
import { AudioFoundationError } from './audioError';
import { AudioPlayerHandle } from './playerHandle';

export type RecordingPermission = 'granted' | 'denied' | 'undetermined' | 'unsupported';

const log = createLogger('audio-service');

async function configure(set: () => Promise<void>, kind: string, message: string): Promise<void> {
  try {
    await set();
  } catch (error) {
    log.warn(`failed to configure ${kind} audio mode`, { error: String(error) });
    throw new AudioFoundationError(message, error);
  }
}

export const audioService = {
  isPlaybackSupported: (): boolean => true,
  isRecordingSupported: (): boolean => true,

  configurePlaybackMode: (): Promise<void> =>
    configure(platform.setPlaybackMode, 'playback', '无法配置音频播放模式。'),
  configureRecordingMode: (): Promise<void> =>
    configure(platform.setRecordingMode, 'recording', '无法配置录音模式。'),

  async setAudioActive(active: boolean): Promise<void> {
    // A failure ends here, so a caller that awaits this can't learn from it whether the switch
    // took place.
    try {
      await platform.setAudioActive(active);
    } catch (error) {
      log.warn('failed to toggle audio subsystem', { active, error: String(error) });
    }
  },

  async getRecordingPermission(): Promise<RecordingPermission> {
    if (!audioService.isRecordingSupported()) return 'unsupported';
    try {
      return (await platform.mayRecord()) ? 'granted' : 'denied';
    } catch (error) {
      log.warn('recording permission lookup failed', { error: String(error) });
      // A failed lookup says nothing about the user's choice. This answer, unlike a grant, makes
      // `CaptureHandle` go on to ask.
      return 'undetermined';
    }
  },

  async requestRecordingPermission(): Promise<RecordingPermission> {
    if (!audioService.isRecordingSupported()) return 'unsupported';
    try {
      return (await platform.askToRecord()) ? 'granted' : 'denied';
    } catch (error) {
      log.warn('recording permission request failed', { error: String(error) });
      // Asking was the last resort, so a failure counts as a refusal and the capture ends without
      // a recorder.
      return 'denied';
    }
  },

  createPlayer(source: AudioSource | null, options: PlayerOptions = {}): AudioPlayerHandle {
    if (source === null) {
      throw new AudioFoundationError('Cannot create a player without an audio source.');
    }
    try {
      return new AudioPlayerHandle(platform.createPlayer(source, options));
    } catch (error) {
      log.warn('player creation failed', { error: String(error) });
      throw new AudioFoundationError('无法创建音频播放器。', error);
    }
  },
};

export type AudioService = typeof audioService;

interface RecorderReading {
  readonly durationMillis: number;
  readonly isRecording: boolean;
  readonly metering: number | null;
  readonly url: string | null;
}

/**
 * Gives a full reading even before there is a status: null becomes 0 ms, not recording, no level
 * and no file. A metering of 0 stays 0, as `??` replaces null and undefined alone.
 */
export const readRecorderState = (status: RecorderStatus | null): RecorderReading => ({
  durationMillis: status?.durationMillis ?? 0,
  isRecording: status?.isRecording ?? false,
  metering: status?.metering ?? null,
  url: status?.url ?? null,
});
