import type { ImagePickerOptions } from 'expo-image-picker';
import type { PermissionAnswer } from './permission';
import type { PickedImage, PickerSource, PickOptions } from './pictureTypes';

export type { PickedImage, PickerSource, PickOptions };

// Loaded with the first call, so that what merely imports this file stays light.
const library = () => require('expo-image-picker') as typeof import('expo-image-picker');

/** Asks the person where that is needed. */
export const requestPickerPermission = async (source: PickerSource): Promise<PermissionAnswer> =>
  source === 'camera'
    ? library().requestCameraPermissionsAsync()
    : library().requestMediaLibraryPermissionsAsync();

/**
 * Copies of the chosen pictures, under "ImagePicker/" in the cache directory; null when the person
 * chose none. The camera asks for its permission itself and fails without it.
 */
export async function pickImages(
  source: PickerSource,
  { limit = 1, quality = 1, base64 = false, cropAspect }: PickOptions = {},
): Promise<PickedImage[] | null> {
  const several = source === 'library' && limit > 1 && !cropAspect;
  const options: ImagePickerOptions = {
    mediaTypes: ['images'],
    exif: false,
    quality,
    base64,
    allowsMultipleSelection: several,
    orderedSelection: several,
    selectionLimit: several ? limit : 1,
    ...(cropAspect && { allowsEditing: true, aspect: [...cropAspect] }),
  };
  const result = await (source === 'camera'
    ? library().launchCameraAsync(options)
    : library().launchImageLibraryAsync(options));
  if (result.canceled) return null;
  return result.assets.map((asset) => ({
    uri: asset.uri,
    width: asset.width,
    height: asset.height,
    fileSize: asset.fileSize ?? undefined,
    mimeType: asset.mimeType ?? undefined,
    base64: asset.base64 ?? undefined,
  }));
}
