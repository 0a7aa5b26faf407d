/*
 * Counts the reads of an active query that is invalidated during its first fetch, before any data
 * exists.
 */
import { QueryObserver } from '@tanstack/react-query';
import { createQueryClient } from './queryClient';

test.each([
  ['read once more after a change', {}, 2],
  ['only joined on return to a page', { cancelRefetch: false }, 1],
])('a first read that is under way is %s', async (_, options, reads) => {
  const client = createQueryClient();
  const queryFn = jest.fn(async () => 'balance');
  const stop = new QueryObserver(client, { queryKey: ['wallet'], queryFn }).subscribe(() => {});
  // Subscribing has started the first read; with cancelRefetch false no second pass follows.
  await client.invalidateQueries({ queryKey: ['wallet'] }, options);
  expect(queryFn).toHaveBeenCalledTimes(reads);
  stop();
  client.clear();
});
