// Following from the deck. It leaves the deck's pages as they are, so the person keeps their place.
import type { QueryClient } from '@tanstack/react-query';
import { createStore } from '../../core/state/store';
import { randomUuid } from '../../platform/crypto';
import type {
  SocialProfileRecord,
  SocialRelationshipRecord,
} from '../../social/api/profileRecords';
import { socialKey } from '../../social/queries/socialKeys';
import type { AccountScope } from '../../startup/auth/useAccountScope';
import type { CardAction } from '../actions/cardMotion';

interface FollowState {
  readonly pending: boolean;
  readonly error: unknown;
}

interface FollowPorts {
  readonly cache: QueryClient;
  readonly scope: Pick<AccountScope, 'account' | 'isCurrent' | 'canSend'>;
  readonly send: (idempotencyKey: string) => Promise<unknown>;
  /** Keeps the next cold start from showing the person as not followed. */
  readonly discardStored: () => void;
}

export function createFollow(
  profileId: string,
  { cache, scope, send, discardStored }: FollowPorts,
) {
  const { getSnapshot, subscribe, update } = createStore<FollowState>({
    pending: false,
    error: null,
  });
  const key = randomUuid();

  function noteFollowing(): void {
    const { account } = scope;
    cache.setQueryData<SocialRelationshipRecord>(
      socialKey(account, 'relationship', profileId),
      (relationship) => relationship && { ...relationship, following: true },
    );
    cache.setQueryData<SocialProfileRecord>(
      socialKey(account, 'profile', profileId),
      (profile) =>
        profile?.relationship && {
          ...profile,
          relationship: { ...profile.relationship, following: true },
        },
    );
    discardStored();
    void cache.invalidateQueries({ queryKey: socialKey(account, 'relationships') });
  }

  /** The card flies out only once the server has the follow. */
  async function run(action: CardAction): Promise<void> {
    update({ pending: true, error: null });
    try {
      if (!scope.canSend() || !action.current()) throw new Error('Session superseded');
      await send(key);
      // The follow stands even if the card has been left meanwhile, and the cache must know it.
      if (scope.isCurrent()) noteFollowing();
      await action.advance('right');
    } catch (error) {
      if (action.current()) update({ error });
    } finally {
      action.release();
      update({ pending: false });
    }
  }

  return { getSnapshot, subscribe, run, dismiss: () => update({ error: null }) };
}
