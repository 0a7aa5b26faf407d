// Recording, and the sending of voice messages and places, one at a time. Nothing here is stored.
import type { EphemeralAudioRecording } from '../../core/audio/useEphemeralAudioRecording';
import { createStore } from '../../core/state/store';
import { randomUuid } from '../../platform/crypto';
import type { ChatPlace } from '../api/records';
import { chatOutcomeUnknown } from '../common/sendErrors';
import type { Access } from '../conversation/access';
import type { ConversationContext } from '../conversation/context';
import type { Selection } from '../conversation/selection';
import { type CopyName, copyPair } from '../conversation/words';
import {
  type LocationSendIntent,
  locationIntent,
  sendLocationIntent,
  sendVoiceIntent,
  type VoiceSendIntent,
} from './intents';
import { mediaOwner } from './mediaOwner';

export interface MediaPorts {
  readonly recorder: Pick<EphemeralAudioRecording, 'getSnapshot' | 'record' | 'stop' | 'reset'>;
  readonly readBytes: (uri: string) => Promise<Uint8Array>;
  readonly readBase64: (uri: string) => Promise<string>;
}

export interface MediaState {
  readonly sending: 'voice' | 'location' | null;
  readonly voiceUnknown: boolean;
  readonly pickerShown: boolean;
  /** A place has been handed over, and only that one can be sent. */
  readonly pickerLocked: boolean;
  readonly locationUnknown: boolean;
}

export function createMediaSends(
  { id, ordinary, life, notices, resource, showNewest }: ConversationContext,
  access: Access,
  selection: Selection,
  { recorder, readBytes, readBase64 }: MediaPorts,
) {
  const { getSnapshot, subscribe, update } = createStore<MediaState>({
    sending: null,
    voiceUnknown: false,
    pickerShown: false,
    pickerLocked: false,
    locationUnknown: false,
  });
  let voice: VoiceSendIntent | null = null;
  let location: LocationSendIntent | null = null;
  /** Counts the recordings given up; one that was given up while it started has not failed. */
  let discarded = 0;

  const isFree = () => getSnapshot().sending === null && life.getSnapshot().focused;
  const replyId = () => selection.getSnapshot().reply?.message_id;
  const tellRecordingFailed = () => notices.show(copyPair('recordingError'));

  function dropVoice(): void {
    voice = null;
    update({ voiceUnknown: false });
  }

  function discardRecording(): void {
    discarded += 1;
    dropVoice();
    // A file that cannot be deleted shows when the next recording fails to start.
    recorder.reset().catch(() => {});
  }

  function dropLocation(): void {
    location = null;
    update({ pickerShown: false, pickerLocked: false, locationUnknown: false });
  }

  async function send(
    kind: 'voice' | 'location',
    attempt: (isCurrent: () => boolean) => Promise<boolean>,
    drop: () => void,
    failureText: CopyName,
  ): Promise<void> {
    const isCurrent = mediaOwner(life);
    update({ sending: kind });
    notices.clear();
    try {
      if (!(await attempt(isCurrent))) return;
      drop();
      selection.cancelReply();
      resource.invalidate();
      showNewest();
    } catch (failure) {
      if (!isCurrent()) return;
      const unknown = chatOutcomeUnknown(failure);
      update(kind === 'voice' ? { voiceUnknown: unknown } : { locationUnknown: unknown });
      notices.failed(failure);
      notices.show(copyPair(failureText));
    } finally {
      update({ sending: null });
    }
  }

  return {
    getSnapshot,
    subscribe,

    start() {
      let before = life.getSnapshot();
      return life.subscribe(() => {
        const now = life.getSnapshot();
        if (before.focused && !now.focused) discardRecording();
        else if (before.epoch !== now.epoch) dropVoice();
        before = now;
      });
    },

    async startRecording(): Promise<void> {
      if (!ordinary || access.getSnapshot().closed || !isFree()) return;
      const attempt = discarded;
      dropVoice();
      notices.clear();
      const began = await recorder.record();
      if (!began && attempt === discarded && life.isOpen()) tellRecordingFailed();
    },

    async stopRecording(): Promise<void> {
      const recording = await recorder.stop();
      if (!recording && recorder.getSnapshot().state === 'error') tellRecordingFailed();
    },

    cancelRecording(): void {
      if (getSnapshot().sending === null) discardRecording();
    },

    async sendVoice(): Promise<void> {
      const { recording } = recorder.getSnapshot();
      if (!ordinary || !recording || !isFree()) return;
      voice ??= {
        key: randomUuid(),
        conversation: id,
        recording: { ...recording },
        replyId: replyId(),
        uploaded: false,
      };
      const intent = voice;
      // By the system: in script a minute of speech would hold the phone up.
      const encode = () => readBase64(intent.recording.uri);
      await send(
        'voice',
        (isCurrent) => sendVoiceIntent(intent, ordinary, isCurrent, readBytes, encode),
        discardRecording,
        'voiceSendError',
      );
    },

    openPicker: () => update({ pickerShown: true }),

    closePicker(): void {
      if (getSnapshot().sending === null) dropLocation();
    },

    async sendPlace(place: ChatPlace): Promise<void> {
      if (!ordinary || !isFree()) return;
      location ??= locationIntent(id, randomUuid(), place, replyId());
      const intent = location;
      update({ pickerLocked: true });
      await send(
        'location',
        (isCurrent) => sendLocationIntent(intent, ordinary, isCurrent),
        dropLocation,
        'locationSendError',
      );
    },

    /** Absent in a date conversation, which plays no voice. */
    readVoice: ordinary
      ? async (message: string, asset: string) => {
          const isCurrent = mediaOwner(life);
          const grant = isCurrent() && (await ordinary.voice(id, message, asset));
          if (!grant || !isCurrent()) throw new Error('Inactive playback owner');
          return grant;
        }
      : undefined,
  };
}
