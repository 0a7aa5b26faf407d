import { useController } from '../../core/state/useController';
import { randomUuid } from '../../platform/crypto';
import { manipulateImage } from '../../platform/imageManipulator';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { createPostPhotos } from './postPhotos';
import { discardFile } from './temporaryFiles';

export function usePostPhotos() {
  const scope = useAccountScope();
  const [state, photos] = useController(
    () =>
      createPostPhotos({
        newId: randomUuid,
        manipulate: manipulateImage,
        discardFile,
        isSameAccount: scope.isCurrent,
      }),
    [scope],
  );
  const { append, edit, replace, remove, move, clear, forgetUploads, uploadAll } = photos;
  return { ...state, append, edit, replace, remove, move, clear, forgetUploads, uploadAll };
}

export type PostPhotos = ReturnType<typeof usePostPhotos>;
