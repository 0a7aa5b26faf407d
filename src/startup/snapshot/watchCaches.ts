import type { QueryClient } from '@tanstack/react-query';
import { endsAccess } from '../../core/errors/appError';

export interface CacheWatch {
  /** Hashes of the queries whose state is fresher than anything stored. */
  readonly touched: ReadonlySet<string>;
  /** Whether a write has begun; stored data may then be older than what the user just did. */
  readonly hasMutated: () => boolean;
  readonly stop: () => void;
}

/** Notes what happens to a client's caches while stored data is on its way. */
export function watchCaches(client: QueryClient): CacheWatch {
  const touched = new Set<string>();
  let mutated = false;
  const stopQueries = client.getQueryCache().subscribe((event) => {
    const isFresh =
      event.type === 'removed' ||
      (event.type === 'updated' &&
        (event.action.type === 'success' || event.action.type === 'invalidate')) ||
      endsAccess(event.query.state.error);
    if (isFresh) touched.add(event.query.queryHash);
  });
  const stopMutations = client.getMutationCache().subscribe((event) => {
    if (event.type === 'updated' && event.action.type === 'pending') mutated = true;
  });
  return {
    touched,
    hasMutated: () => mutated,
    stop() {
      stopQueries();
      stopMutations();
    },
  };
}
