// One social write from its key to its effect on the cache, which the operation's name chooses.
import type { QueryClient } from '@tanstack/react-query';
import { isAppError } from '../../core/errors/appError';
import type { AccountScope } from '../../startup/auth/useAccountScope';
import type { OperationKeys } from '../api/OperationKeys';
import { refreshCommunityRelationship } from './communityRefresh';
import { resetSocialDiscoveryRequests } from './discoveryRequests';
import { socialKey } from './socialKeys';

const RELATION = 'relation:';

export interface SocialOperation<Input, Result> {
  readonly name: string;
  readonly write: (input: Input, idempotencyKey: string) => Promise<Result>;
  /** For a follow button that stands in the community feed. */
  readonly preserveCommunityFeed?: boolean | undefined;
}

export interface OperationPorts {
  readonly cache: QueryClient;
  readonly scope: Pick<AccountScope, 'account' | 'isCurrent' | 'canSend'>;
  readonly keys: OperationKeys;
  /** Keeps the next cold start from showing the state before the write. */
  readonly discardStored: () => void;
}

function outdatesStored(name: string): boolean {
  return (
    name.startsWith('delete-') ||
    name.startsWith(RELATION) ||
    ['profile-state', 'save-profile', 'save-cover'].includes(name)
  );
}

/** A write that fails so resets every social read. */
export const isOutOfReach = (failure: unknown): boolean =>
  isAppError(failure) && ['forbidden', 'not_found'].includes(failure.kind);

function resetAll(cache: QueryClient, account: string): Promise<void> {
  resetSocialDiscoveryRequests(cache, account);
  return cache.resetQueries({ queryKey: socialKey(account) });
}

/** The deck's key holds the settings: reading the old deck again would be a wasted run. */
async function afterPartnerSettings(cache: QueryClient, account: string): Promise<void> {
  const deck = socialKey(account, 'discovery', 'single');
  await cache.cancelQueries({ queryKey: deck });
  await cache.invalidateQueries({ queryKey: deck, refetchType: 'none' });
  await cache.invalidateQueries({
    queryKey: socialKey(account),
    predicate: ({ queryKey }) => queryKey[2] !== 'discovery' || queryKey[3] !== 'single',
  });
}

async function refreshAfter<Input>(
  { name, preserveCommunityFeed }: SocialOperation<Input, unknown>,
  input: Input,
  cache: QueryClient,
  account: string,
): Promise<void> {
  if (name === 'partner-settings') return afterPartnerSettings(cache, account);
  if (name.startsWith('report:')) {
    return cache.invalidateQueries({ queryKey: socialKey(account, 'reports') });
  }
  const isRelation = name.startsWith(RELATION);
  if (isRelation && preserveCommunityFeed && (input === 'follow' || input === 'unfollow')) {
    const profileId = name.slice(RELATION.length);
    return refreshCommunityRelationship(cache, account, profileId, input === 'unfollow');
  }
  if (!isRelation && name !== 'unblock-list' && name !== 'profile-state') {
    return cache.invalidateQueries({ queryKey: socialKey(account) });
  }
  await cache.cancelQueries({ queryKey: socialKey(account) });
  return resetAll(cache, account);
}

export async function runSocialOperation<Input, Result>(
  operation: SocialOperation<Input, Result>,
  input: Input,
  { cache, scope, keys, discardStored }: OperationPorts,
): Promise<Result> {
  const { name, write } = operation;
  const { account } = scope;
  if (account === null || !scope.canSend()) throw new Error('Login required');

  let result: Result;
  try {
    result = await write(input, keys.get(name, input));
  } catch (failure) {
    // What the screens show has led to this write, so it is no longer to be trusted.
    if (isOutOfReach(failure) && scope.isCurrent()) await resetAll(cache, account);
    throw failure;
  }
  if (!scope.isCurrent()) throw new Error('Session superseded');

  if (outdatesStored(name)) discardStored();
  keys.succeeded(name);
  await refreshAfter(operation, input, cache, account);
  return result;
}
