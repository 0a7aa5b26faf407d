// Not the place that decides when a failed read is tried again: network and server failures never get
// this far. `network/readErrors.ts` has their delays, and `readRecovery.ts` repeats them while somebody
// looks. Chat's connection has delays of its own (`chat/realtime/`).
import {
  type InvalidateOptions,
  type InvalidateQueryFilters,
  type Query,
  QueryClient,
  type QueryKey,
} from '@tanstack/react-query';
import { isAppError } from '../errors/appError';
import { isRecoverableReadError } from '../network/readErrors';

export const DEFAULT_STALE_TIME_MS = 60_000;
export const DEFAULT_GC_TIME_MS = 300_000;
export const DEFAULT_RETRY_COUNT = 2;
export const DEFAULT_RETRY_BASE_DELAY_MS = 500;
export const MAX_RETRY_DELAY_MS = 8_000;

/** Network and server failures are left to read recovery, which knows what the user sees. */
export function shouldRetry(failureCount: number, error: unknown): boolean {
  if (isRecoverableReadError(error) || failureCount >= DEFAULT_RETRY_COUNT) return false;
  return isAppError(error) ? error.isRetryable : failureCount < 1;
}

export function retryDelay(failureCount: number): number {
  return Math.min(DEFAULT_RETRY_BASE_DELAY_MS * 2 ** failureCount, MAX_RETRY_DELAY_MS);
}

class AppQueryClient extends QueryClient {
  /**
   * The library joins a first read that is under way, and then takes its answer for fresh, though it
   * may be from before the change that made the caller invalidate it. So that one is read once more.
   */
  override async invalidateQueries<Key extends QueryKey = QueryKey>(
    filters?: InvalidateQueryFilters<Key>,
    options?: InvalidateOptions,
  ): Promise<void> {
    const mayBeOld =
      options?.cancelRefetch === false || filters?.refetchType === 'none'
        ? []
        : this.getQueryCache()
            .findAll({ ...filters, type: 'active', fetchStatus: 'fetching' })
            .filter(({ state }) => state.data === undefined);
    await super.invalidateQueries(filters, options);
    if (mayBeOld.length === 0) return;
    // One that failed brought nothing old.
    const isOld = (query: Query) => mayBeOld.includes(query) && query.state.data !== undefined;
    await super.invalidateQueries({ predicate: isOld }, options);
  }
}

export function createQueryClient(): QueryClient {
  return new AppQueryClient({
    defaultOptions: {
      queries: {
        retry: shouldRetry,
        retryDelay,
        staleTime: DEFAULT_STALE_TIME_MS,
        gcTime: DEFAULT_GC_TIME_MS,
        refetchOnWindowFocus: false,
        refetchOnReconnect: true,
        networkMode: 'online',
      },
      mutations: { retry: 0, networkMode: 'always' },
    },
  });
}

/** The one cache of all server reads. */
export const queryClient = createQueryClient();
