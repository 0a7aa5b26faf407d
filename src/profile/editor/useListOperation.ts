import { useQueryClient } from '../../core/query';
import { activeItems } from '../../social/api/items';
import type {
  SocialMeRecord,
  SocialPhoto,
  SocialProfileRecord,
  SocialPrompt,
} from '../../social/api/profileRecords';
import { socialKey } from '../../social/queries/socialKeys';
import type { SocialOperation } from '../../social/queries/socialOperation';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialOperation } from '../../social/queries/useSocialOperation';

type List = 'photos' | 'prompts';

/** Addresses of pictures are left out: they may be others with each read. */
function contentOf(profile: SocialProfileRecord, list: List): string {
  const items = activeItems<SocialPhoto | SocialPrompt>(profile[list]);
  return JSON.stringify(
    items.map((item) => [item.id, item.position, 'answer' in item && item.answer]),
  );
}

/**
 * A write to one list of the shown profile. All parts of a profile share one version: a write that
 * was refused because another part has changed, perhaps a moment ago on this phone, is sent again
 * with the version read since.
 */
export function useListOperation<Input extends { readonly version: number }, Result>(
  profile: SocialProfileRecord,
  list: List,
  name: string,
  write: SocialOperation<Input, Result>['write'],
) {
  const cache = useQueryClient();
  const account = useSocialAccount();

  function renewed(input: Input): Input | null {
    const now = cache.getQueryData<SocialMeRecord>(socialKey(account, 'me'))?.profile;
    if (now?.version === undefined || now.version === input.version) return null;
    const isUntouched = contentOf(now, list) === contentOf(profile, list);
    return isUntouched ? { ...input, version: now.version } : null;
  }
  return useSocialOperation(name, write, { renewed });
}
