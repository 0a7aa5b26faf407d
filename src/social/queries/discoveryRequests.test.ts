import { InfiniteQueryObserver, QueryClient } from '@tanstack/react-query';
import { connectTestBackend } from '../../core/http/testing';
import type { DiscoveryPage } from '../api/discoveryRecords';
import {
  discoveryRequest,
  recommendationFor,
  resetSocialDiscoveryRequests,
  restartExpiredDiscovery,
} from './discoveryRequests';
import { nextSocialCursor, socialKey } from './socialKeys';

const KEY = socialKey('me', 'discovery', 'single', {});
const PEOPLE: Record<string, [ids: string[], next: string | null]> = {
  first: [['a', 'b', 'c'], 'c1'],
  c1: [['d', 'e'], 'c2'],
  c2: [['f'], null],
};

const pageOf = (key: string, ids: string[], next: string | null): DiscoveryPage => ({
  items: ids.map((id) => ({ id, display_name: id })),
  pagination: { has_more: next !== null, next_cursor: next },
  recommendation_key: key,
});

let disconnect: () => void;
afterEach(() => disconnect());

function deck(restored?: { pages: DiscoveryPage[]; pageParams: unknown[] }) {
  const server = { keys: [] as string[], bodies: [] as unknown[], refusal: '' };
  disconnect = connectTestBackend(async (request) => {
    const body = await request.json();
    const key = request.headers.get('idempotency-key') ?? '';
    server.keys.push(key);
    server.bodies.push(body);
    if (server.refusal) {
      const failure = { code: 'VALIDATION_ERROR', request_id: 'r', message: server.refusal };
      return Response.json(failure, { status: 422 });
    }
    return Response.json(pageOf(key, ...(PEOPLE[body.cursor ?? 'first'] ?? [[], null])));
  });
  const cache = new QueryClient();
  if (restored) cache.setQueryData(KEY, restored);
  const observer = new InfiniteQueryObserver(cache, {
    queryKey: KEY,
    retry: false,
    initialPageParam: null as string | null,
    getNextPageParam: (page: DiscoveryPage) => nextSocialCursor(page),
    queryFn: ({ pageParam }) => discoveryRequest(cache, KEY, 'single', {}, pageParam),
  });
  const pages = () => cache.getQueryData<{ pages: DiscoveryPage[] }>(KEY)?.pages ?? [];
  const shown = () => pages().flatMap(({ items }) => items.map(({ id }) => id));
  return { cache, observer, server, pages, shown };
}

test('each page keeps its own key until the keys are reset', async () => {
  const { cache, observer, server, pages } = deck();
  await observer.refetch();
  await observer.fetchNextPage();
  await observer.refetch();
  const [first, second] = server.keys;
  expect(server.keys).toEqual([first, second, first, second]);
  expect(server.bodies[1]).toEqual({ mode: 'single', surface: 'partner', cursor: 'c1' });
  expect(recommendationFor(pages(), 'e')).toBe(second);

  resetSocialDiscoveryRequests(cache, 'me');
  await observer.refetch();
  expect(new Set(server.keys).size).toBe(4);
});

test('after a cold start the people already passed do not come back', async () => {
  const { cache, observer, server, shown } = deck({
    pages: [pageOf('K1', ['c'], 'c1'), pageOf('K2', ['d', 'e'], 'c2')],
    pageParams: [null, 'c1'],
  });
  await observer.refetch();
  await observer.fetchNextPage();
  expect(server.keys).toEqual(['K1', 'K2', expect.stringMatching(/-/)]);
  expect(shown()).toEqual(['c', 'd', 'e', 'f']);

  resetSocialDiscoveryRequests(cache, 'me');
  await observer.refetch();
  expect(shown()).toEqual(['a', 'b', 'c', 'd', 'e', 'f']);
});

test.each([
  ['筛选已变化，请刷新', null, true],
  ['分页已失效，请刷新', null, false],
  ['分页已失效，请刷新', 'c1', true],
  ['年龄不正确', 'c1', false],
])('"%s" with the next cursor %s restarts, once: %s', async (refusal, next, restarts) => {
  const restored = { pages: [pageOf('K1', ['a'], next)], pageParams: [null] };
  const { cache, observer, server, shown } = deck(restored);
  server.refusal = refusal;
  await observer.refetch();
  expect(restartExpiredDiscovery(cache, KEY)).toBe(restarts);
  expect(shown()).toEqual(restarts ? [] : ['a']);

  cache.setQueryData(KEY, restored);
  await observer.refetch();
  expect(restartExpiredDiscovery(cache, KEY)).toBe(false);
});
