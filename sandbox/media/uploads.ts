import { invalid } from '../answers';
import type { Bytes } from './Media';

export type PictureType = 'image/jpeg' | 'image/png' | 'image/webp';

export interface UploadedPicture {
  bytes: Bytes;
  contentType: PictureType;
}

const LARGEST_PICTURE = 10 * 1024 * 1024;

/** The bytes of an upload, which travels as base64. */
export function uploadedBytes(base64: string): Bytes {
  if (!base64 || /[^A-Za-z0-9+/]/.test(base64.replace(/={1,2}$/, ''))) {
    throw invalid('The content is no base64.');
  }
  return new Uint8Array(Buffer.from(base64, 'base64'));
}

function pictureTypeOf(bytes: Bytes): PictureType | null {
  const head = String.fromCharCode(...bytes.subarray(0, 12));
  if (head.startsWith('\xff\xd8\xff')) return 'image/jpeg';
  if (head.startsWith('\x89PNG\r\n\x1a\n')) return 'image/png';
  if (head.startsWith('RIFF') && head.slice(8) === 'WEBP') return 'image/webp';
  return null;
}

/** JPEG, PNG or WebP by its first bytes, whatever its sender calls it; anything else is refused. */
export function checkedPicture(
  content: string | Bytes,
  largest = LARGEST_PICTURE,
): UploadedPicture {
  const bytes = typeof content === 'string' ? uploadedBytes(content) : content;
  if (bytes.length > largest) throw invalid('The picture is too large.');
  const contentType = pictureTypeOf(bytes);
  if (!contentType) throw invalid('This is no JPEG, PNG or WebP picture.');
  return { bytes, contentType };
}
