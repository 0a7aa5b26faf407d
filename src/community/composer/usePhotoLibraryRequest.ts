import { useEffect, useRef } from 'react';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { dismissKeyboard } from '../../platform/keyboard';
import { usePostPhotoLibraryPreview } from '../library/libraryPreview';
import { openPostPhotoSelection, releasePostPhotoSelection } from '../library/photoSelection';
import type { PostPhotos } from '../photos/usePostPhotos';
import { MAX_POST_PHOTOS } from '../widgets/postLimits';

/** Opens the photo library for the draft, one request at a time. `owner` is null for who may not post. */
export function usePhotoLibraryRequest(owner: string | null, draft: PostPhotos): () => void {
  const navigation = useSocialNavigation();
  const { preview, read } = usePostPhotoLibraryPreview(owner !== null);
  const open = useRef<string>(null);
  useEffect(
    () => () => {
      if (open.current) releasePostPhotoSelection(open.current);
    },
    [],
  );

  return () => {
    const remaining = MAX_POST_PHOTOS - draft.photos.length;
    if (owner === null || open.current || remaining <= 0) return;
    dismissKeyboard();
    open.current = openPostPhotoSelection({
      owner,
      remaining,
      existingIds: draft.photos.flatMap(({ sourceId }) => sourceId ?? []),
      preview: preview.current,
      prepare: read,
      select: draft.append,
      closed() {
        open.current = null;
      },
    });
    navigation.navigate('SocialPostPhotoLibrary', { requestId: open.current });
  };
}
