import type { Query, QueryClient, QueryKey } from '@tanstack/react-query';

/** The cached query of a key, found by the hash that the client's defaults give it. */
export function queryByKey(client: QueryClient, key: QueryKey): Query | undefined {
  const { queryHash } = client.defaultQueryOptions({ queryKey: key });
  return client.getQueryCache().get(queryHash);
}
