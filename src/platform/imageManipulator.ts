import type { CropArea, ImageAction, ImageOutput, PictureFile } from './pictureTypes';

export type { CropArea, ImageAction, ImageOutput, PictureFile };

// Loaded with the first call, so that what merely imports this file stays light.
const library = () => require('expo-image-manipulator') as typeof import('expo-image-manipulator');

/** Turns a picture upright, applies the actions in order and writes a new file to the cache. */
export async function manipulateImage(
  uri: string,
  actions: readonly ImageAction[],
  { format = 'jpeg', quality = 1, base64 = false }: ImageOutput = {},
): Promise<PictureFile> {
  const { ImageManipulator, SaveFormat } = library();
  const context = ImageManipulator.manipulate(uri);
  try {
    for (const action of actions) {
      if ('rotate' in action) context.rotate(action.rotate);
      else if ('crop' in action) context.crop(action.crop);
      else context.resize(action.resize);
    }
    const image = await context.renderAsync();
    try {
      const saved = await image.saveAsync({
        format: format === 'png' ? SaveFormat.PNG : SaveFormat.JPEG,
        compress: quality,
        base64,
      });
      return { ...saved, base64: saved.base64 ?? undefined };
    } finally {
      // A photo's pixels take 50 MB, of which the garbage collector knows nothing.
      image.release();
    }
  } finally {
    context.release();
  }
}
