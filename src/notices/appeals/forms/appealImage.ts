import { randomUuid } from '../../../platform/crypto';
import type { PickedImage, PickOptions } from '../../../platform/pictureTypes';

export interface SelectedAppealImage {
  readonly key: string;
  /** Null as soon as the server has the content. */
  readonly base64: string | null;
  readonly assetId: string | null;
  /** The key of this image's request for an upload slot, the same in every retry. */
  readonly allocationId: string;
  readonly ready: boolean;
  readonly failed: boolean;
}

export interface ImageLibrary {
  readonly requestAccess: () => Promise<{ readonly granted: boolean }>;
  readonly pick: (
    options: PickOptions,
  ) => Promise<readonly Pick<PickedImage, 'uri' | 'base64'>[] | null>;
  /** Deletes the copy that the picker has made. */
  readonly release: (uri: string) => void;
}

function imageByteLength(base64: string): number {
  const padding = base64.endsWith('==') ? 2 : base64.endsWith('=') ? 1 : 0;
  return Math.floor((base64.length * 3) / 4) - padding;
}

export class PhotoTooLarge extends Error {}

/** Null when the person chose none. */
export async function selectAppealImage(
  byteLimit: number,
  library: ImageLibrary,
): Promise<SelectedAppealImage | null> {
  if (!(await library.requestAccess()).granted) throw new Error('image_permission');
  const picked = await library.pick({ limit: 1, base64: true, quality: 0.9 });
  if (!picked) return null;
  for (const { uri } of picked) library.release(uri);
  const base64 = picked[0]?.base64;
  if (!base64) throw new Error('image_invalid');
  if (imageByteLength(base64) > byteLimit) throw new PhotoTooLarge('image_invalid');
  return {
    key: randomUuid(),
    base64,
    assetId: null,
    allocationId: randomUuid(),
    ready: false,
    failed: false,
  };
}
