import { randomUuid } from '../../platform/crypto';
import { files } from '../../platform/files';
import { images } from '../../platform/images';
import { beginTransfer, preloadRuntime } from '../http/preloadRuntime';

/** What the image cache asks of the phone and of the activity monitor. */
export const imageServices = {
  files,
  images,
  randomUuid,
  beginTransfer,
  record: preloadRuntime.record,
};

export type ImageServices = typeof imageServices;

export const MAX_IMAGE_BYTES = 8 * 1024 * 1024;

const FILE_PREFIX = 'tab-preload-';

/** Where the next image file goes. */
export function newImageUri({ files, randomUuid }: ImageServices): string {
  const directory = files.cacheDirectory();
  if (!directory) throw new Error('Media cache unavailable');
  return `${directory}${FILE_PREFIX}${randomUuid()}`;
}

/** Whether a URI names an image file of this cache, and no other file of the phone. */
export function isImageUri({ files }: ImageServices, uri: string): boolean {
  const directory = files.cacheDirectory();
  if (!directory || !uri.startsWith(directory + FILE_PREFIX)) return false;
  return /^[A-Za-z0-9-]+$/.test(uri.slice(directory.length + FILE_PREFIX.length));
}

export const isRemote = (url: string): boolean => /^https?:\/\//.test(url);
