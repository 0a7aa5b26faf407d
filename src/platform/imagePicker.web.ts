import { type EncodedPicture, keepPicture, redraw, withBitmap } from './canvasPictures';
import { chooseFiles } from './fileChooser';
import { type PermissionAnswer, trialPermission } from './permission';
import type { CropArea, PickedImage, PickerSource, PickOptions } from './pictureTypes';
import { trialSwitch } from './trialSwitches';

export type { PickedImage, PickerSource, PickOptions };

export const requestPickerPermission = async (source: PickerSource): Promise<PermissionAnswer> =>
  trialPermission(trialSwitch(source === 'camera' ? 'camera' : 'photos'));

/** There is no step to choose the cut in, so it is the largest one about the centre. */
function centred(whole: ImageBitmap, [across, down]: readonly [number, number]): CropArea {
  const scale = Math.min(whole.width / across, whole.height / down);
  const width = Math.max(1, Math.round(across * scale));
  const height = Math.max(1, Math.round(down * scale));
  return {
    originX: (whole.width - width) / 2,
    originY: (whole.height - height) / 2,
    width,
    height,
  };
}

const prepare = (file: File, { quality = 1, cropAspect }: PickOptions): Promise<EncodedPicture> =>
  withBitmap(file, async (bitmap) => {
    if (quality >= 1 && !cropAspect) {
      return { content: file, width: bitmap.width, height: bitmap.height };
    }
    const actions = cropAspect ? [{ crop: centred(bitmap, cropAspect) }] : [];
    return redraw(bitmap, actions, file.type === 'image/png' ? file.type : 'image/jpeg', quality);
  });

/** Nothing outlives a page that was reloaded. */
export const interruptedPick = async (_owner: string): Promise<PickedImage[] | null> => null;

export async function pickImages(
  source: PickerSource,
  options: PickOptions = {},
): Promise<PickedImage[] | null> {
  const camera = source === 'camera';
  if (camera && trialSwitch('camera') !== 'granted') throw new Error('The camera was refused.');
  const limit = camera || options.cropAspect ? 1 : (options.limit ?? 1);
  const chosen = await chooseFiles({ accept: 'image/*', multiple: limit > 1, capture: camera });
  if (chosen.length === 0) return null;
  // All are read before any is kept: one that is no picture leaves no copies of the others behind.
  const pictures: EncodedPicture[] = [];
  // A file chooser, like an older phone's picker, knows no limit: the caller says what is too many.
  for (const file of chosen) {
    const picture = await prepare(file, options).catch((failure) => {
      if (options.unchecked) return { content: file, width: 0, height: 0 };
      throw failure;
    });
    pictures.push(picture);
  }
  return Promise.all(
    pictures.map(async (picture) => ({
      ...(await keepPicture('ImagePicker', picture, options.base64 ?? false)),
      fileSize: picture.content.size,
      mimeType: picture.content.type,
    })),
  );
}
