import { createContext, useMemo } from 'react';
import type { SocialCapabilities, SocialMeRecord } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { DATA_ERROR_AND_STATUS, useSocialQuery } from '../../social/queries/useSocialQuery';

/** Who looks at the posts, and what is open to them. Either may still be loading. */
export interface PostOwnerFacts {
  readonly me: SocialMeRecord | undefined;
  readonly capability: SocialCapabilities | undefined;
}

/** A list gives it once, so that its cards need not follow the two reads each. */
export const PostOwnerFactsContext = createContext<PostOwnerFacts | null>(null);

/** The two reads, and `facts`: the context's value, which changes only with their data. */
export function useOwnerFacts() {
  const me = useSocialQuery(['me'], socialApi.me, true, false, DATA_ERROR_AND_STATUS);
  const capabilities = useSocialQuery(
    ['capabilities'],
    socialApi.capabilities,
    true,
    false,
    DATA_ERROR_AND_STATUS,
  );
  const facts = useMemo<PostOwnerFacts>(
    () => ({ me: me.data, capability: capabilities.data }),
    [me.data, capabilities.data],
  );
  return { me, capabilities, facts };
}

export const mayInteract = ({ me, capability }: PostOwnerFacts): boolean =>
  me?.profile?.eligibility?.interact === true && capability?.community === true;
