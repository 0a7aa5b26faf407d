import { membershipApi } from './membershipApi';
import { translationGround } from './testing';
import { readTranslationFavorite, toggleTranslationFavorite } from './translationFavorite';

const path = '/api/v1/learning/translation-bookmarks';

async function setUp() {
  const { sandbox, ports } = await translationGround();
  const [item] = (await membershipApi.translationHistory()).items;
  if (!item) throw new Error('The samples have no text.');
  return {
    sandbox,
    item,
    ports,
    toggle: () => toggleTranslationFavorite(ports.favorites, item),
    writes: () => sandbox.switches.callsOf(path).filter(({ method }) => method === 'POST').length,
  };
}

test('two presses at once are one write', async () => {
  const { toggle, writes } = await setUp();
  const [first, second] = await Promise.all([toggle(), toggle()]);
  expect(first).toEqual({ bookmarked: true, bookmarkId: expect.any(String) });
  expect(second).toEqual(first);
  expect(writes()).toBe(1);
});

test.each([
  { write: 'after', readFails: false, first: true, second: true, writes: 2 },
  { write: 'before', readFails: false, first: 'FAVORITE_WRITE_FAILED', second: true, writes: 2 },
  { write: 'after', readFails: true, first: 'FAVORITE_RESULT_UNKNOWN', second: true, writes: 1 },
  {
    write: 'before',
    readFails: true,
    first: 'FAVORITE_RESULT_UNKNOWN',
    second: 'FAVORITE_WRITE_FAILED',
    writes: 1,
  },
] as const)('a write lost $write it is applied, read-back failing: $readFails', async (row) => {
  const { sandbox, toggle, writes } = await setUp();
  sandbox.switches.add({ path, method: 'POST', times: 1, drop: row.write });
  if (row.readFails) sandbox.switches.add({ path, method: 'GET', times: 1, drop: 'before' });
  const outcome = () =>
    toggle().then(
      ({ bookmarked }) => bookmarked,
      ({ code }) => code,
    );
  expect([await outcome(), await outcome(), writes()]).toEqual([row.first, row.second, row.writes]);
});

test('the read-back walks every page, and a saved side is not the whole', async () => {
  const { sandbox, item, ports, toggle } = await setUp();
  await membershipApi.setTranslationSideBookmark(item.id, 'source', true);
  expect(await readTranslationFavorite(item.id)).toEqual({ id: null, bookmarked: false });

  const { bookmarkId } = await toggle();
  const { translations } = sandbox.world;
  for (const record of translations.history(ports.subject, 'conversation')) {
    translations.setFavorite(record, null, true);
  }
  expect(await readTranslationFavorite(item.id)).toEqual({ id: bookmarkId, bookmarked: true });
});
