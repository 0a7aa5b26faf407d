import { createRecorder } from '../../platform/audio';
import { files } from '../../platform/files';
import { audioService } from './audioService';
import { CaptureHandle } from './captureHandle';
import { contentAudioActivity } from './contentAudioActivity';
import type { CapturePlatform } from './recordingController';

const services = { audio: audioService, createRecorder, deleteFile: files.remove };

export const ephemeralRecordingPlatform: CapturePlatform = {
  isSupported: audioService.isRecordingSupported,
  silence: contentAudioActivity.silence,
  create: (options, events) => new CaptureHandle(services, options, events),
};
