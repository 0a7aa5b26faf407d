// A voice message or a place on its way. The intent outlives a failed attempt, so that the next one
// is the same message and repeats no step that has succeeded.
import type { CapturedAudio } from '../../core/audio/captureHandle';
import type { chatApi } from '../api/chatApi';
import type { ChatLocationBody, ChatPlace } from '../api/records';

export const LONGEST_VOICE_MS = 60_000;

export interface VoiceSendIntent {
  readonly key: string;
  readonly conversation: string;
  readonly recording: Pick<CapturedAudio, 'uri' | 'mimeType' | 'durationMillis'>;
  readonly replyId?: string | undefined;
  uploaded: boolean;
  assetId?: string;
}

export interface LocationSendIntent {
  readonly conversation: string;
  readonly body: ChatLocationBody;
}

export const quoting = (replyId: string | undefined) =>
  replyId ? { reply_to_message_id: replyId } : {};

export function locationIntent(
  conversation: string,
  key: string,
  place: ChatPlace,
  replyId?: string,
): LocationSendIntent {
  return { conversation, body: { client_message_id: key, ...place, ...quoting(replyId) } };
}

/** True when the message was accepted and the caller is still current. */
export async function sendLocationIntent(
  { conversation, body }: LocationSendIntent,
  api: Pick<typeof chatApi, 'sendLocation'>,
  isCurrent: () => boolean,
): Promise<boolean> {
  if (!isCurrent()) return false;
  await api.sendLocation(conversation, body);
  return isCurrent();
}

/** True when the message was accepted and the caller is still current. */
export async function sendVoiceIntent(
  intent: VoiceSendIntent,
  api: Pick<typeof chatApi, 'uploadRequest' | 'upload' | 'sendVoice'>,
  isCurrent: () => boolean,
  readBytes: (uri: string) => Promise<Uint8Array>,
  encode: (bytes: Uint8Array) => string | Promise<string>,
): Promise<boolean> {
  const { conversation, recording } = intent;
  if (!isCurrent()) return false;
  if (!intent.uploaded || !intent.assetId) {
    // Both at once: the recorder deletes its file as soon as the page is left.
    const bytes = await readBytes(recording.uri);
    const content = await encode(bytes);
    if (!isCurrent()) return false;
    if (!intent.assetId) {
      const fields = { content_type: recording.mimeType, byte_size: bytes.length };
      const slot = await api.uploadRequest(conversation, 'voice', fields);
      if (!isCurrent()) return false;
      intent.assetId = slot.asset_id;
    }
    await api.upload(intent.assetId, content);
    if (!isCurrent()) return false;
    intent.uploaded = true;
  }
  await api.sendVoice(conversation, {
    client_message_id: intent.key,
    asset_id: intent.assetId,
    duration_ms: Math.min(LONGEST_VOICE_MS, Math.max(1, Math.round(recording.durationMillis))),
    ...quoting(intent.replyId),
  });
  return isCurrent();
}
