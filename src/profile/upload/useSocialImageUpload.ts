import { useEffect } from 'react';
import { removeQuietly } from '../../core/images/retainedImageFile';
import { useController } from '../../core/state/useController';
import { randomUuid } from '../../platform/crypto';
import { files } from '../../platform/files';
import { pickImages, requestPickerPermission } from '../../platform/imagePicker';
import type { UploadPurpose } from '../../social/api/profileRecords';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { createImageUpload, type OnUploaded } from './imageUpload';

export interface SocialImageUploadOptions {
  readonly purpose: UploadPurpose;
  /** The one given when the pick or the retry began is called. */
  readonly onUploaded: OnUploaded;
  readonly disabled?: boolean | undefined;
  readonly onPendingChange?: ((pending: boolean) => void) | undefined;
}

async function pickOne(purpose: UploadPurpose) {
  const crop = purpose === 'profile_cover' && { cropAspect: [2, 1] as const };
  return (await pickImages('library', { base64: true, quality: 0.9, ...crop }))?.[0];
}

export function useSocialImageUpload(options: SocialImageUploadOptions) {
  const { purpose, onUploaded, disabled = false, onPendingChange } = options;
  const scope = useAccountScope();
  const [state, upload] = useController(
    () =>
      createImageUpload({
        purpose,
        isSameAccount: scope.isCurrent,
        canSend: scope.canSend,
        askPermission: async () => (await requestPickerPermission('library')).granted,
        pick: () => pickOne(purpose),
        discard: (uri) => removeQuietly(files, uri),
        newKey: randomUuid,
      }),
    [scope, purpose],
  );

  const pending = state.busy || state.selection !== null;
  useEffect(() => {
    onPendingChange?.(pending);
  }, [onPendingChange, pending]);
  useEffect(() => () => onPendingChange?.(false), [onPendingChange]);

  return {
    ...state,
    pending,
    select: () => (disabled ? undefined : upload.select(onUploaded)),
    retry: () => (disabled ? undefined : upload.retry(onUploaded)),
    clear: upload.clear,
  };
}
