import { useEffect } from 'react';
import { useQueryClient } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import type { SocialMeRecord, SocialProfileRecord } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { socialKey } from '../../social/queries/socialKeys';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialOperation } from '../../social/queries/useSocialOperation';
import { useAuth } from '../../startup/auth/AuthContext';
import type { ProfileField } from '../fields/profileFields';
import {
  createProfileForm,
  isChanged,
  isInputField,
  isStale,
  type ProfileInput,
} from './profileForm';

interface Save {
  readonly input: ProfileInput;
  readonly version: number | undefined;
}

export function useProfileForm(
  profile: SocialProfileRecord,
  field: ProfileField | undefined,
  onChanged: () => void,
) {
  const cache = useQueryClient();
  const account = useSocialAccount();
  const native = useAuth().session.learningDirection?.native_language;
  const { mutateAsync } = useSocialOperation('save-profile', ({ input, version }: Save, key) =>
    isInputField(field) && version !== undefined
      ? socialApi.patchProfile({ [field]: input[field] }, version, key)
      : socialApi.saveProfile(input, version, key),
  );
  const latest = useLatest({ profile, native, onChanged });

  const [state, actions] = useController(
    () =>
      createProfileForm({
        field,
        profile: () => latest.current.profile,
        cachedProfile: () => cache.getQueryData<SocialMeRecord>(socialKey(account, 'me'))?.profile,
        nativeLanguage: () => latest.current.native,
        write: (input, version) => mutateAsync({ input, version }),
        onChanged: () => latest.current.onChanged(),
      }),
    [account, field],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: a profile that was read again may hold a lost save.
  useEffect(actions.settle, [actions, profile]);
  // The cache tells the screen a moment after the save has ended; until then it knows better.
  const newest = cache.getQueryData<SocialMeRecord>(socialKey(account, 'me'))?.profile ?? profile;
  return { ...state, actions, changed: isChanged(state), stale: isStale(state, newest) };
}

export type ProfileFormView = ReturnType<typeof useProfileForm>;
