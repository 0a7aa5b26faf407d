import { useState } from 'react';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { useHeldData } from '../../social/queries/useHeldData';
import { useSocialQuery } from '../../social/queries/useSocialQuery';

/** What an account without a profile edits. It has no version, so its first save creates one. */
const BLANK_PROFILE: SocialProfileRecord = { id: '', display_name: '' };

/** Counts the profiles that were edited. The one that a first save creates is no other. */
function useProfileIdentity(id: string | undefined): number {
  const [known, setKnown] = useState({ id, count: 0 });
  if (id && id !== known.id) setKnown({ id, count: known.count + (known.id ? 1 : 0) });
  return known.count;
}

/** For one account: key the caller by it. */
export function useEditorReads() {
  const meRead = useSocialQuery(['me'], socialApi.me);
  const catalogRead = useSocialQuery(['catalog'], socialApi.catalog);
  const me = useHeldData(meRead);
  const catalog = useHeldData(catalogRead);
  const profile = me && (me.profile ?? BLANK_PROFILE);
  return {
    profile,
    catalog,
    identity: useProfileIdentity(profile?.id),
    profileError: meRead.error,
    catalogError: catalogRead.error,
    isProfilePending: meRead.isPending && !me,
    isCatalogPending: catalogRead.isPending && !catalog,
  };
}
