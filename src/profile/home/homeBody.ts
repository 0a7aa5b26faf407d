/*
 * Decides what fills the social home from the state of its reads; the order of the checks matters,
 * as the first match wins.
 */
import { isAppError, toldKind } from '../../core/errors/appError';
import { isNetworkReadError } from '../../core/network/readErrors';

export type HomePage = 'posts' | 'about' | 'management' | 'status';
type HomeBody = 'access' | 'loading' | 'offline' | 'refused' | 'error' | 'profile' | 'new';

interface HomeReads {
  readonly hasAccount: boolean;
  readonly isPending: boolean;
  readonly hasProfile: boolean;
  readonly meError: unknown;
  readonly capabilitiesError: unknown;
}

const isUnauthorized = (error: unknown) => isAppError(error) && toldKind(error) === 'unauthorized';

/** What fills the social home. */
export function homeBody({
  hasAccount,
  isPending,
  hasProfile,
  meError,
  capabilitiesError,
}: HomeReads): HomeBody {
  if (!hasAccount || isUnauthorized(meError) || isUnauthorized(capabilitiesError)) return 'access';
  if (isNetworkReadError(meError)) return hasProfile ? 'profile' : 'offline';
  // Stands before the pending check so that a failure is not hidden by a loading state. Kinds
  // 'server' and 'unknown', and values that are no app error, give the general 'error'; other
  // kinds give 'refused'.
  if (meError) {
    return isAppError(meError) && !['server', 'unknown'].includes(meError.kind)
      ? 'refused'
      : 'error';
  }
  if (isPending) return 'loading';
  return hasProfile ? 'profile' : 'new';
}
