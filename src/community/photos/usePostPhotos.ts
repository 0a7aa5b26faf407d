import { encodePicture } from '../../core/images/encodePicture';
import { removeQuietly } from '../../core/images/retainedImageFile';
import { useController } from '../../core/state/useController';
import { randomUuid } from '../../platform/crypto';
import { files } from '../../platform/files';
import { manipulateImage } from '../../platform/imageManipulator';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { createPostPhotos } from './postPhotos';

/** Makes the editor's temporary pictures, and deletes them. */
export const photoFiles = {
  manipulate: manipulateImage,
  discardFile: (uri: string) => removeQuietly(files, uri),
};

export function usePostPhotos() {
  const scope = useAccountScope();
  const [state, photos] = useController(
    () =>
      createPostPhotos({
        encode: encodePicture,
        discardFile: photoFiles.discardFile,
        newId: randomUuid,
        isSameAccount: scope.isCurrent,
        canSend: scope.canSend,
      }),
    [scope],
  );
  const { append, edit, replace, remove, move, clear, forgetUploads, uploadAll } = photos;
  return { ...state, append, edit, replace, remove, move, clear, forgetUploads, uploadAll };
}

export type PostPhotos = ReturnType<typeof usePostPhotos>;
