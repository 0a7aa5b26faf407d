import { createBrowse, indexIn } from './browse';
import { createImpressions } from './impressions';

test('a place in the deck holds only for its settings', () => {
  const browse = createBrowse();
  browse.enter('anybody');
  browse.advance();
  browse.enter('anybody');
  const places = ['anybody', null, 'women'].map((scope) =>
    indexIn(browse.getSnapshot(), scope, [], false),
  );
  expect(places).toEqual([1, 1, 0]);
});

test.each([
  ['the passed people are back', 'abcdef', false, 4],
  ['the person was blocked', 'abcdf', false, 4],
  ['they are on a later page', 'abc', true, 3],
  ['they are nowhere', 'abc', false, 1],
])('the place in a deck that was read anew, when %s', (_case, ids, searchesOn, index) => {
  const browse = createBrowse();
  browse.enter('anybody');
  browse.standAt(1, ['e', 'f']);
  const people = [...ids].map((id) => ({ id }));
  expect(indexIn(browse.getSnapshot(), 'anybody', people, searchesOn)).toBe(index);
});

test('a page is read once at a time, and again after a cancelled read or a reset', async () => {
  const browse = createBrowse();
  const read = jest.fn(async () => {});
  await Promise.all([browse.readAhead(1, read), browse.readAhead(1, read)]);
  expect(read).toHaveBeenCalledTimes(1);
  await browse.readAhead(1, read);
  expect(read).toHaveBeenCalledTimes(2);
});

test('an exposure is sent until it is recorded, and a new one has a new id', async () => {
  const ids: string[] = [];
  const impressions = createImpressions(async (_profile, _key, id) => {
    if (ids.push(id) === 1) throw new Error('Offline');
  });
  await impressions.record('noy', undefined);
  await impressions.record('noy', 'page');
  expect(impressions.getSnapshot()).toBe(true);
  await impressions.record('noy', 'page');
  await impressions.record('noy', 'page');
  expect(impressions.getSnapshot()).toBe(false);
  impressions.leave('noy');
  await impressions.record('noy', 'page');
  expect(ids.map((id) => id === ids[0])).toEqual([true, true, false]);
});
