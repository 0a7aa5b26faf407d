import { useEffect, useEffectEvent, useState } from 'react';
import { createScopedAction } from '../../core/async/scopedAction';
import { isAppError } from '../../core/errors/appError';
import { socialImageUrl } from '../../core/images/socialImages';
import { useQueryClient } from '../../core/query';
import { useFeedback } from '../../design/feedback/useFeedback';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { useSocialText } from '../../social/kit/useSocialText';
import { CACHED_READ, socialKey } from '../../social/queries/socialKeys';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialOperation } from '../../social/queries/useSocialOperation';
import type { UploadedImage } from '../upload/uploadSteps';
import { useSocialImageUpload } from '../upload/useSocialImageUpload';

/** An uploaded cover, from the start of its save until that has succeeded. */
interface SaveIntent {
  readonly image: UploadedImage;
  readonly version: number;
}

/** One change of the cover, for one account: key the caller by it. */
export function useProfileCoverEditor(profile: SocialProfileRecord | null | undefined) {
  const t = useSocialText();
  const feedback = useFeedback();
  const cache = useQueryClient();
  const account = useSocialAccount();
  const [intent, setIntent] = useState<SaveIntent | null>(null);
  const [isRereading, setRereading] = useState(false);
  const [refreshError, setRefreshError] = useState<unknown>(null);
  const [reread] = useState(createScopedAction);
  useEffect(() => reread.cancel, [reread]);

  const save = useSocialOperation(
    'save-cover',
    (input: { assetId: string; version: number }, key) =>
      socialApi.setCover(input.assetId, input.version, key),
  );
  const conflict = isAppError(save.error) && save.error.code === 'STALE_VERSION_CONFLICT';

  // Said with the messages of the present drawing: the picker has interrupted the earlier ones.
  const tellSaved = useEffectEvent(() => feedback.success(t('封面已更新', 'ອັບເດດຮູບໜ້າປົກແລ້ວ')));
  useEffect(() => {
    if (save.isSuccess) tellSaved();
  }, [save.isSuccess]);

  function commit(next: SaveIntent): void {
    setIntent(next);
    save.mutate(
      { assetId: next.image.assetId, version: next.version },
      { onSuccess: () => setIntent(null) },
    );
  }

  // Its answer was lost, but it is there.
  const shown = socialImageUrl(profile?.cover);
  const { isError, reset } = save;
  const hasArrived = isError && Boolean(shown) && shown === intent?.image.imageUrls.original;
  useEffect(() => {
    if (!hasArrived) return;
    // Its failure would be told in place of a later one.
    reset();
    setIntent(null);
    tellSaved();
  }, [hasArrived, reset]);

  const version = profile?.version;
  const canChange = version !== undefined && profile?.profile_status !== 'closed';
  const upload = useSocialImageUpload({
    purpose: 'profile_cover',
    disabled: !canChange || save.isPending || intent !== null,
    onUploaded: (image) => version !== undefined && commit({ image, version }),
  });

  const confirmAfresh = (image: UploadedImage) =>
    reread.run(async ({ isCurrent }) => {
      setRereading(true);
      setRefreshError(null);
      try {
        const { profile: fresh } = await cache.fetchQuery({
          ...CACHED_READ,
          queryKey: socialKey(account, 'me'),
          queryFn: ({ signal }) => socialApi.me(signal),
          staleTime: 0,
          retry: false,
          networkMode: 'always',
        });
        if (isCurrent() && fresh?.version !== undefined && fresh.id === profile?.id) {
          commit({ image, version: fresh.version });
        }
      } catch (error) {
        setRefreshError(error);
      } finally {
        setRereading(false);
      }
    });

  function retrySave(): void {
    if (!intent || save.isPending || isRereading) return;
    if (conflict) void confirmAfresh(intent.image);
    else commit(intent);
  }

  const busy = upload.busy || save.isPending || isRereading;
  return { upload, save, intent, conflict, refreshError, retrySave, busy, canChange };
}
