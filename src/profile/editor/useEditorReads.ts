import { useState } from 'react';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { keepsContent } from '../../social/queries/socialKeys';
import { type SocialQuery, useSocialQuery } from '../../social/queries/useSocialQuery';

/** What an account without a profile edits. It has no version, so its first save creates one. */
const BLANK_PROFILE: SocialProfileRecord = { id: '', display_name: '' };

/** The last data stays while it is read again after a reset, or a form would lose its input. */
function useHeld<Data>({ data, error }: SocialQuery<Data>): Data | undefined {
  const [held, setHeld] = useState(data);
  const current = data ?? (keepsContent(error) ? held : undefined);
  if (current !== held) setHeld(current);
  return current;
}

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
  const me = useHeld(meRead);
  const catalog = useHeld(catalogRead);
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
