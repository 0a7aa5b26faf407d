import { NetworkError } from '../../core/errors/appError';
import type { DictionaryEntryRecord } from '../data/contentRecords';
import { later, settle, testScope } from '../data/testing';
import { type DictionaryClient, DictionarySearchController } from './DictionarySearchController';

const page = (ids: string[], nextCursor: string | null = null) => ({
  items: ids.map((entry_id) => ({ entry_id }) as DictionaryEntryRecord),
  nextCursor,
});

function setUp() {
  const client: jest.Mocked<DictionaryClient> = { search: jest.fn(), recordHistory: jest.fn() };
  client.search.mockResolvedValue(page(['a', 'b'], 'more'));
  let keys = 0;
  const makeKey = () => `key-${++keys}`;
  const search = new DictionarySearchController(testScope().scope, 'zh_lo', client, makeKey);
  const recorded = () =>
    client.recordHistory.mock.calls.map(([input, key]) => [input.queryText, key]);
  return { client, search, recorded };
}

test('a newer search aborts the older one, which leaves no trace', async () => {
  const { client, search, recorded } = setUp();
  const slow = later<ReturnType<typeof page>>();
  client.search.mockReturnValueOnce(slow.promise);
  const first = search.submit('花');
  await settle();
  await search.submit(' 水 ');
  await Promise.all([search.submit('  '), search.submit('长'.repeat(257))]);
  slow.resolve(page(['stale']));
  await first;
  expect(client.search.mock.calls[0]?.[3]?.aborted).toBe(true);
  expect(search.state).toMatchObject({ query: '水', ...page(['a', 'b'], 'more') });
  expect(recorded()).toEqual([['水', 'key-1']]);
});

test('a Lao word is asked for as dictionaries spell it, and remembered as typed', async () => {
  const { client, search, recorded } = setUp();
  await search.submit('ນໍ້າ');
  expect(client.search.mock.calls[0]?.[0]).toBe('ນ້ຳ');
  expect(recorded()).toEqual([['ນໍ້າ', 'key-1']]);
});

test('a further page can be tried again, and adds only what is new', async () => {
  const { client, search } = setUp();
  await search.submit('花');
  client.search.mockRejectedValueOnce(new NetworkError()).mockResolvedValueOnce(page(['b', 'c']));
  await search.more();
  expect(search.state).toMatchObject({ error: { kind: 'network' }, nextCursor: 'more' });
  await search.more();
  expect(search.state).toMatchObject({ ...page(['a', 'b', 'c']), error: null, moreLoading: false });
});

test('the history record keeps its key through a retry', async () => {
  const { client, search, recorded } = setUp();
  client.recordHistory.mockRejectedValueOnce(new NetworkError());
  await search.submit('花');
  expect(search.state).toMatchObject({ saveState: 'failed', error: null, searched: true });
  await Promise.all([search.save(), search.save()]);
  await search.save();
  expect(recorded()).toEqual([
    ['花', 'key-1'],
    ['花', 'key-1'],
  ]);
});
