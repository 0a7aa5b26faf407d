/*
 * Reads the picture through `files`, so stored files and blob URLs both serve as sources, and
 * gives it as a bitmap to `redraw` with the actions. `keepPicture` then makes the returned file.
 */
import { keepPicture, redraw, withBitmap } from './canvasPictures';
import { files } from './files';
import type { CropArea, ImageAction, ImageOutput, PictureFile } from './pictureTypes';

export type { CropArea, ImageAction, ImageOutput, PictureFile };

export async function manipulateImage(
  uri: string,
  actions: readonly ImageAction[],
  { format = 'jpeg', quality = 1, base64 = false }: ImageOutput = {},
): Promise<PictureFile> {
  const content = new Blob([new Uint8Array(await files.readBytes(uri))]);
  const picture = await withBitmap(content, (bitmap) =>
    redraw(bitmap, actions, `image/${format}`, quality),
  );
  return keepPicture('ImageManipulator', picture, base64);
}
