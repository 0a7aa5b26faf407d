import { hashKey } from '@tanstack/react-query';
import { ListAnchors } from './ListAnchors';
import { type SelectionSource, selectEntries } from './selectEntries';
import { shapeData } from './storableEntries';
import type { SnapshotEntry } from './types';

const entry = (key: unknown[], data: unknown = {}, updatedAt = 10): SnapshotEntry => ({
  key,
  data,
  updatedAt,
});
const social = (...tail: unknown[]) => ['social', 'A', ...tail];
const page = (...ids: string[]) => ({
  items: ids.map((id) => ({ id })),
  recommendation_key: 'r',
  pagination: { has_more: false },
});

function select(entries: SnapshotEntry[], source: Partial<SelectionSource> = {}) {
  const selection = selectEntries({
    header: {
      version: 1,
      scope: 's',
      account: 'A',
      savedAt: 1,
      tab: null,
      views: {},
      anchors: {},
      anchorOffsets: {},
      media: [{ url: 'https://cdn/cached', uri: 'file:///1', bytes: 1 }],
    },
    entries: new Map(entries.map((one) => [hashKey(one.key), one])),
    consumed: new Set(),
    socialDenied: false,
    socialCutoff: 0,
    feed: [],
    ownImages: [],
    ...source,
  });
  let step = selection.next();
  while (!step.done) step = selection.next();
  return step.value;
}

test('what the first screens draw goes first', () => {
  const settings = { city: 'Luang Prabang' };
  const image = (path: string, url = 'https://cdn/other') => entry(social('image', path), url, 99);
  const { text, entries } = select(
    [
      image('/elsewhere'),
      image('/posts/p2/photo'),
      image('/profiles/author/avatar'),
      image('/mine'),
      image('/any', 'https://cdn/cached'),
      entry(['daily-sentence'], {}, 5),
      entry(social('feed'), { pages: [page('p1')], pageParams: [0] }, 7),
      entry(social('profile', 'stranger')),
      entry(social('profile', 'card'), {}, 1),
      entry(social('discovery', 'single', settings), { pages: [page('card')], pageParams: [0] }, 2),
      entry(social('partner-settings'), settings, 3),
    ],
    {
      feed: [{ id: 'p1', author: { id: 'author' } }, { id: 'p2' }],
      ownImages: ['/mine'],
    },
  );
  expect(entries.map(({ key }) => key.slice(key[0] === 'social' ? 2 : 0, 4).join(' '))).toEqual([
    'partner-settings',
    'discovery single',
    'profile card',
    'feed',
    'daily-sentence',
    'image /mine',
    'image /any',
    'image /profiles/author/avatar',
    'image /posts/p2/photo',
    'image /elsewhere',
  ]);
  expect(JSON.parse(text).entries).toEqual(entries);
});

test('an entry that does not fit leaves room for smaller ones', () => {
  const large = 'ລ'.repeat(300000);
  const { text, entries } = select([
    entry(['daily-sentence', 1], { large }, 4),
    entry(['daily-sentence', 2], { large }, 3),
    entry(['daily-sentence', 3], {}, 2),
    ...Array.from({ length: 90 }, (_, index) => entry(['daily-sentence', 'small', index], {}, 1)),
  ]);
  expect(entries.slice(0, 2).map(({ key }) => key[1])).toEqual([1, 3]);
  expect(entries).toHaveLength(80);
  expect(new TextEncoder().encode(text).length).toBeLessThanOrEqual(1048576);
});

const pages = (count: number) => ({
  pages: Array.from({ length: count }, (_, index) => page(`item ${index}`)),
  pageParams: Array.from({ length: count }, (_, index) => index),
});
test.each([
  ['a list without a place', social('feed'), 5, undefined, [], [0]],
  ['a list in its midst', social('feed'), 5, 'item 2', [], [0, 1, 2]],
  ['a list further down', social('feed'), 5, 'item 3', [], [0]],
  ['a list at its first page', ['dates-discovery', 'A'], 5, 'item 0', [], [0, 1]],
  ['a deck', social('discovery', 'single'), 5, undefined, ['item 1'], [0, 2, 3]],
  ['a deck seen to its end', social('discovery', 'single'), 1, undefined, ['item 0'], undefined],
])('of %s the pages up to the reader are kept', (_, key, count, anchorId, consumed, kept) => {
  const shaped = shapeData(key, pages(count), { anchorId, consumed: new Set(consumed) });
  expect((shaped as { pageParams: unknown[] } | undefined)?.pageParams).toEqual(kept);
});

test('eight places are kept, the ones set last', () => {
  const anchors = new ListAnchors();
  for (let list = 0; list < 8; list += 1) anchors.set(`list ${list}`, 'id', list);
  expect(anchors.set('list 0', 'id', 250000.6)).toBe(true);
  expect(anchors.set('list 0', 'id', 100000)).toBe(false);
  expect(anchors.set('list 8', 'x'.repeat(129), 0)).toBe(false);
  expect(anchors.set('list 8', 'x'.repeat(128), Number.NaN)).toBe(true);
  expect(anchors.id('list 1')).toBeUndefined();
  expect(anchors.record.anchorOffsets).toEqual({
    'list 0': 100000,
    ...Object.fromEntries([2, 3, 4, 5, 6, 7].map((list) => [`list ${list}`, list])),
    'list 8': 0,
  });
});
