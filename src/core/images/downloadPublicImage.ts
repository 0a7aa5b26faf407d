/*
 * Downloads an image into a new cache file and hands that file to the caller. One AbortController
 * joins the reasons to stop: the caller's signal, the time limit and too many bytes. When a check
 * of the answer fails, the target is removed, so the caller gets either a checked file or an
 * error; timer, listener and transfer are released both ways.
 */
import { type ImageServices, imageServices, MAX_IMAGE_BYTES, newImageUri } from './imageServices';
import { type RetainedImageFile, removeQuietly, retainedImageFile } from './retainedImageFile';

export type { RetainedImageFile } from './retainedImageFile';

const TIME_LIMIT_MS = 30_000;

/** Downloads a public image, without signing in, into a new file of the cache directory. */
export async function downloadPublicImage(
  url: string,
  signal: AbortSignal,
  services: ImageServices = imageServices,
): Promise<RetainedImageFile> {
  const transfer = services.beginTransfer(signal);
  const stop = new AbortController();
  const abort = () => stop.abort();
  // A signal that is already aborted fires no further event, so the listener alone would miss it.
  if (signal.aborted) abort();
  signal.addEventListener('abort', abort);
  const timer = setTimeout(abort, TIME_LIMIT_MS);
  try {
    const target = newImageUri(services);
    if (stop.signal.aborted) throw new Error('Image cancelled');
    try {
      return await downloadTo(target, url, stop, transfer.progress, services);
    } catch (error) {
      removeQuietly(services.files, target);
      throw error;
    }
  } finally {
    clearTimeout(timer);
    signal.removeEventListener('abort', abort);
    transfer.finish();
  }
}

async function downloadTo(
  target: string,
  url: string,
  stop: AbortController,
  report: (bytes: number) => void,
  { files }: ImageServices,
): Promise<RetainedImageFile> {
  let written = 0;
  const answer = await files
    .download(url, target, {
      signal: stop.signal,
      onProgress(bytes) {
        written = bytes;
        report(bytes);
        // Stops an oversized image on its way instead of after the whole transfer; the check of
        // the stop signal below then turns it into an error.
        if (bytes > MAX_IMAGE_BYTES) stop.abort();
      },
    })
    .catch((cause: unknown) => {
      throw new Error('Image cancelled or unavailable', { cause });
    });
  if (stop.signal.aborted || !answer || answer.status < 200 || answer.status >= 300) {
    throw new Error('Image cancelled or unavailable');
  }
  if (!answer.headers['content-type']?.toLowerCase().startsWith('image/')) {
    throw new Error('Invalid public image');
  }
  // Progress may lag behind the finished file, so the larger number counts against the limit.
  const bytes = Math.max(written, files.details(target).bytes);
  report(bytes);
  if (bytes > MAX_IMAGE_BYTES) throw new Error('Image too large');
  return retainedImageFile(files, target, bytes);
}
