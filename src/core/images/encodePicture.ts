import { files } from '../../platform/files';
import { manipulateImage } from '../../platform/imageManipulator';
import type { ImageAction } from '../../platform/pictureTypes';
import { removeQuietly } from './retainedImageFile';

/**
 * What is sent of a picture on the phone, as Base64: a JPEG without the place that the camera noted in
 * it. It takes megabytes, so ask for it when it is sent, and anew for every attempt.
 */
export async function encodePicture(
  uri: string,
  actions: readonly ImageAction[] = [],
): Promise<string> {
  const output = { format: 'jpeg', quality: 0.9, base64: true } as const;
  const { uri: made, base64 } = await manipulateImage(uri, actions, output);
  removeQuietly(files, made);
  if (!base64) throw new Error('The picture has no content');
  return base64;
}
