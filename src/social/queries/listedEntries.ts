// A list is read again page by page, which takes long after a long way down. So what a write has
// changed is put into the lists that show it.
import {
  type InfiniteData,
  type QueryClient,
  type QueryKey,
  replaceEqualDeep,
} from '@tanstack/react-query';
import type { SocialPage } from '../api/profileRecords';
import { socialKey } from './socialKeys';

/** `change` gives an entry as it is now, or null when it has left the list of that key. */
export function changeListed<Entry>(
  cache: QueryClient,
  account: string,
  kinds: readonly unknown[],
  change: (entry: Entry, key: QueryKey) => Entry | null,
): void {
  const lists = cache.getQueryCache().findAll({
    queryKey: socialKey(account),
    predicate: ({ queryKey }) => kinds.includes(queryKey[2]),
  });
  for (const query of lists) {
    const apply = () => {
      const before = query.state.data as InfiniteData<SocialPage<Entry>> | undefined;
      if (!before) return;
      const pages = before.pages.map((page) => ({
        ...page,
        items: page.items.flatMap((entry) => change(entry, query.queryKey) ?? []),
      }));
      const data = replaceEqualDeep(before, { ...before, pages });
      // Only the data: a list that is due to be read again still is.
      if (data !== before) query.setState({ data });
    };
    apply();
    // A read that began earlier brings the old entries once more, and so does giving it up.
    if (query.state.fetchStatus !== 'idle') query.promise?.then(apply, apply);
  }
}
