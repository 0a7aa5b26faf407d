import { StackActions, useRoute } from '@react-navigation/native';
import { logFailure } from '../../../core/logging/logger';
import { useQueryClient } from '../../../core/query';
import { useController } from '../../../core/state/useController';
import { useSocialNavigation } from '../../../navigation/entries/useSocialNavigation';
import { pickImages, requestPickerPermission } from '../../../platform/imagePicker';
import { releasePickerCopy } from '../../../platform/releasePickerCopy';
import { accountMap } from '../../../startup/auth/accountMap';
import { useAccountScope } from '../../../startup/auth/useAccountScope';
import { appealApi } from '../appealApi';
import { appealsKey } from '../appealReads';
import { createAppealForm, type LeftForm } from './appealForm';
import { type ImageLibrary, selectAppealImage } from './appealImage';
import type { submission, supplement } from './errands';

const library: ImageLibrary = {
  requestAccess: () => requestPickerPermission('library'),
  pick: (options) => pickImages('library', options),
  // A copy that will not go is left to the system, which empties the cache folder by itself.
  release: (uri) => void releasePickerCopy(uri).catch(logFailure),
};

/** By account and by decision or appeal. */
const leftForms = accountMap<LeftForm>();

/** Puts the appeal in this screen's place, also when a link has laid another screen over it. */
export function useReplaceWithAppeal(): (appealId: string) => void {
  const navigation = useSocialNavigation();
  const { key } = useRoute();
  return (appealId) =>
    navigation.dispatch({
      ...StackActions.replace('AppealDetail', { appealId }),
      source: key,
      target: navigation.getState().key,
    });
}

/** Belongs above the loading and error views: they hide the form, and must not empty it. */
export function useAppealForm(
  errand: typeof submission | typeof supplement,
  id: string,
  reread: () => Promise<unknown>,
) {
  const scope = useAccountScope();
  const client = useQueryClient();
  const openAppeal = useReplaceWithAppeal();
  const place = `${scope.key} ${id}`;
  return useController(
    () =>
      createAppealForm(errand(appealApi, id), {
        scope,
        api: appealApi,
        selectImage: (byteLimit) => selectAppealImage(byteLimit, library),
        invalidate: () => client.invalidateQueries({ queryKey: appealsKey(scope.account) }),
        reread,
        openAppeal,
        left: {
          read: () => leftForms.get(place),
          keep: (left) => void leftForms.set(place, left),
        },
      }),
    [scope, id],
  );
}
