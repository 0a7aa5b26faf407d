import { SerialQueue } from '../../core/async/SerialQueue';
import { serverNow } from '../../core/http/serverClock';
import { isNetworkReadError } from '../../core/network/readErrors';
import { imageErrorReason } from './imageErrors';
import type { PrivateImageState } from './imageRecords';
import { imageTranslationApi } from './imageTranslationApi';

interface StoredPhoto {
  readonly id: string;
  readonly status: string;
  readonly expiresAt: string | undefined;
}

const LONGEST_TIMER_MS = 2_147_483_647;

// Every read is a whole photo, so a list of thumbnails takes turns: two at a time.
const lanes = [new SerialQueue(), new SerialQueue()] as const;
let turn = 0;

/**
 * Tells what becomes of a stored photo, from its read to its expiry, until `signal` fires. Its bytes
 * go to `show` and into no cache.
 */
export async function watchPrivatePhoto(
  { id, status, expiresAt }: StoredPhoto,
  signal: AbortSignal,
  show: (photo: PrivateImageState) => void,
  onRead: (failure: unknown) => void,
): Promise<void> {
  const without = (reason: PrivateImageState['status']) => show({ uri: null, status: reason });
  if (status === 'unavailable') return without(status);
  if (status !== 'available' || Date.parse(expiresAt ?? '') <= serverNow())
    return without('expired');

  let timer: ReturnType<typeof setTimeout> | undefined;
  signal.addEventListener('abort', () => clearTimeout(timer));
  function expireAt(time: number): void {
    const left = time - serverNow();
    if (left > 0) timer = setTimeout(() => expireAt(time), Math.min(left, LONGEST_TIMER_MS));
    else without('expired');
  }

  without('loading');
  try {
    const lane = lanes[turn++ % 2 === 0 ? 0 : 1];
    const photo = await lane.run(() =>
      signal.aborted ? null : imageTranslationApi.image(id, signal),
    );
    if (!photo || signal.aborted) return;
    onRead(null);
    const end = Date.parse(photo.expires_at);
    if (end > serverNow()) {
      show({ uri: `data:${photo.content_type};base64,${photo.base64}`, status: 'available' });
    }
    expireAt(end);
  } catch (failure) {
    if (signal.aborted) return;
    onRead(failure);
    if (imageErrorReason(failure) === 'image_expired') without('expired');
    else if (!isNetworkReadError(failure)) without('unavailable');
  }
}
