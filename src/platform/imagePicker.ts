import type { ImagePickerAsset, ImagePickerOptions, ImagePickerResult } from 'expo-image-picker';
import { keyValueStore } from './keyValueStore';
import type { PermissionAnswer } from './permission';
import type { PickedImage, PickerSource, PickOptions } from './pictureTypes';

export type { PickedImage, PickerSource, PickOptions };

// Loaded with the first call, so that what merely imports this file stays light.
const library = () => require('expo-image-picker') as typeof import('expo-image-picker');
const appState = () => require('./appState') as typeof import('./appState');

/** Asks the person where that is needed. */
export const requestPickerPermission = async (source: PickerSource): Promise<PermissionAnswer> =>
  source === 'camera'
    ? library().requestCameraPermissionsAsync()
    : library().requestMediaLibraryPermissionsAsync();

const LAST_OWNER = 'pivra.image_picker.owner';

const pictureOf = (asset: ImagePickerAsset): PickedImage => ({
  uri: asset.uri,
  width: asset.width,
  height: asset.height,
  fileSize: asset.fileSize ?? undefined,
  mimeType: asset.mimeType ?? undefined,
  base64: asset.base64 ?? undefined,
});

/**
 * A picker whose window Android took down counts as open: the next one is cancelled before anybody
 * has seen it, and only the one after that opens. Those that open send the app to the background.
 */
async function launched(
  source: PickerSource,
  options: ImagePickerOptions,
): Promise<ImagePickerResult> {
  const launch = () =>
    source === 'camera'
      ? library().launchCameraAsync(options)
      : library().launchImageLibraryAsync(options);
  let hasOpened = false;
  const unfollow = appState().onAppStateChange(() => {
    hasOpened = true;
  });
  try {
    const result = await launch();
    return result.canceled && !hasOpened ? await launch() : result;
  } finally {
    unfollow();
  }
}

/**
 * Copies of the chosen pictures, under "ImagePicker/" in the cache directory; null when the person
 * chose none. The camera asks for its permission itself and fails without it.
 */
export async function pickImages(
  source: PickerSource,
  { limit = 1, quality = 1, base64 = false, cropAspect, owner = '' }: PickOptions = {},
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
  // Written for those without a name too, or their pictures would go to whoever asked before them.
  await keyValueStore.setItem(LAST_OWNER, owner).catch(() => {});
  const result = await launched(source, options);
  return result.canceled ? null : result.assets.map(pictureOf);
}

/**
 * A phone with little memory ends the app behind the camera. What `owner` was to get then, it gets
 * here after the next start, once.
 */
export async function interruptedPick(owner: string): Promise<PickedImage[] | null> {
  if ((await keyValueStore.getItem(LAST_OWNER)) !== owner) return null;
  const result = await library().getPendingResultAsync();
  return result && 'assets' in result && result.assets ? result.assets.map(pictureOf) : null;
}
