import { serverNow } from '../../core/http/serverClock';
import type { AudioPlayback, ContentAudio } from './material';

interface ExpiryOptions {
  /** A link that runs out within this time counts as expired already. */
  readonly marginMs?: number;
  /** Whether an expiry that is no time counts as expired. */
  readonly unreadableExpires?: boolean;
}

/** An expired link is never played: its holder reads the record again. */
export function isLinkExpired(
  { expiresAt }: Pick<AudioPlayback, 'expiresAt'>,
  { marginMs = 0, unreadableExpires = false }: ExpiryOptions = {},
  now = serverNow(),
): boolean {
  if (expiresAt === null) return false;
  const time = Date.parse(expiresAt);
  return Number.isNaN(time) ? unreadableExpires : time <= now + marginMs;
}

/** The link of an audio that is available. */
export function playbackOf(audio: ContentAudio | null | undefined): AudioPlayback | null {
  return audio?.status === 'available' ? audio.playback : null;
}
