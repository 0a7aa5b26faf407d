/*
 * Carries the list of image files over a restart. snapshotImages writes the records and
 * restoreImages takes them back: it registers each acceptable one as pending, which makes
 * prefetches wait, then checks and decodes them one by one. settle ends the wait whether or not
 * the file was kept. A full clear in between raises the generation and stops the loop.
 */
import { prepareBitmap } from './bitmapSet';
import type { ImageCacheState, PendingRestore, PublicImageRecord } from './imageCacheState';
import { isImageUri, isRemote, MAX_IMAGE_BYTES } from './imageServices';
import { removeQuietly, retainedImageFile } from './retainedImageFile';
import { keepImage, MAX_RETAINED, retainedBytes } from './retainedImages';

const MAX_RECORDS = 32;

/** The image files to find again after a restart, those still being restored included. */
export function snapshotImages(state: ImageCacheState): PublicImageRecord[] {
  const records: PublicImageRecord[] = [];
  for (const [url, file] of state.retained) {
    if (file.uri.startsWith('file://') && file.exists()) {
      records.push({ url, uri: file.uri, bytes: file.bytes });
    }
  }
  // An image just taken in can still have its pending entry for a moment; this keeps it from being
  // listed twice.
  const listed = new Set(records.map((record) => record.url));
  for (const [url, { record }] of state.restores) if (!listed.has(url)) records.push(record);
  return records;
}

/** Takes files of an earlier run back in. Records come from storage, so each is checked. */
export async function restoreImages(state: ImageCacheState, records: unknown): Promise<void> {
  if (!Array.isArray(records)) return;
  const { generation } = state;
  const accepted: PendingRestore[] = [];
  // The limit counts records before the check, so refused ones use up places too.
  for (const record of records.slice(0, MAX_RECORDS)) {
    if (!isAcceptable(state, record)) continue;
    const pending = pendingRestore(record);
    // Registered inside the loop, so a second record for the same URL is refused by isAcceptable.
    state.restores.set(record.url, pending);
    accepted.push(pending);
  }
  state.publish();
  await state.services.files.recover?.(accepted.map(({ record }) => record.uri));
  for (const pending of accepted) {
    if (generation !== state.generation) break;
    const kept = await restoreOne(state, pending, generation).catch(() => false);
    if (!kept) discardFile(state, pending.record.uri);
    settle(state, pending);
  }
  // After a break the remaining ones are still pending, and whoever awaits them would hang.
  // Settling a record twice does no harm.
  for (const pending of accepted) settle(state, pending);
}

function isAcceptable(state: ImageCacheState, record: unknown): record is PublicImageRecord {
  if (typeof record !== 'object' || record === null) return false;
  const { url, uri, bytes } = record as Partial<Record<string, unknown>>;
  return (
    typeof url === 'string' &&
    isRemote(url) &&
    typeof uri === 'string' &&
    isImageUri(state.services, uri) &&
    typeof bytes === 'number' &&
    Number.isFinite(bytes) &&
    bytes > 0 &&
    !state.retained.has(url) &&
    !state.prefetches.has(url) &&
    !state.restores.has(url)
  );
}

function pendingRestore({ url, uri, bytes }: PublicImageRecord): PendingRestore {
  let finish = () => {};
  const promise = new Promise<void>((resolve) => {
    finish = resolve;
  });
  return { record: { url, uri, bytes }, promise, finish, cancelled: false };
}

async function restoreOne(
  state: ImageCacheState,
  pending: PendingRestore,
  generation: number,
): Promise<boolean> {
  const { url, uri, bytes } = pending.record;
  // Asked before and after decoding, since a clear or another image may have changed the answer
  // meanwhile. Room is needed beforehand: unlike retainImage, a restore evicts no other file.
  const isWanted = () =>
    !pending.cancelled &&
    generation === state.generation &&
    !state.retained.has(url) &&
    !state.prefetches.has(url) &&
    state.retained.size < MAX_RETAINED &&
    retainedBytes(state) + bytes <= MAX_IMAGE_BYTES;
  if (!isWanted()) return false;
  const { files } = state.services;
  const found = files.details(uri);
  // A size that differs from the record means this is not the file that was saved.
  if (!found.exists || found.bytes !== bytes) return false;

  // A file whose bitmap finds no room is kept all the same: a view can still decode it.
  let overBudget = false;
  const decoded = await prepareBitmap(state, uri, {
    allowed: () => !pending.cancelled,
    evict: false,
    onOverBudget: () => {
      overBudget = true;
    },
  });
  if (!(decoded || overBudget) || !isWanted()) return false;
  keepImage(state, url, retainedImageFile(files, uri, bytes));
  return true;
}

/** Nothing will ask for a file again that could not be restored. */
function discardFile(state: ImageCacheState, uri: string): void {
  // The same file may be retained under some URL, and deleting it would break that image.
  if ([...state.retained.values()].some((file) => file.uri === uri)) return;
  state.bitmaps.delete(uri);
  removeQuietly(state.services.files, uri);
}

export function settle(state: ImageCacheState, pending: PendingRestore): void {
  const { url } = pending.record;
  // Compares the object, not just the URL, so a newer restore of the same URL keeps its entry.
  if (state.restores.get(url) === pending) {
    state.restores.delete(url);
    state.publish();
  }
  pending.finish();
}
