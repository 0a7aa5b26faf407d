import { randomUUID } from 'node:crypto';
import type { DiscoveryBody, PartnerSettings } from '../../../src/social/api/discoveryRecords';
import { socialApi } from '../../../src/social/api/socialApi';
import { accountOf } from '../../backend';
import { type Connection, connectSandbox, TEST_TIME } from '../../testing';

const DECK = { mode: 'single', surface: 'partner' } as const;
const VIENTIANE = { latitude: 17.9757, longitude: 102.6331 };

let connection: Connection;
beforeEach(() => {
  connection = connectSandbox({ at: TEST_TIME });
});

const read = (body: DiscoveryBody) => socialApi.discovery(body, randomUUID());

async function save(settings: PartnerSettings) {
  const { version } = await socialApi.partnerSettings();
  return socialApi.applyPartnerSettings({ ...settings, expected_version: version }, randomUUID());
}

async function wholeRun(body: DiscoveryBody = DECK) {
  let page = await read(body);
  const pages = [page];
  while (page.pagination.next_cursor) {
    page = await read({ ...body, cursor: page.pagination.next_cursor });
    pages.push(page);
  }
  return { pages, people: pages.flatMap(({ items }) => items) };
}

test.each(['manivanh', 'xiaoyu'])(
  '%s has three pages, few of another gender, nobody of 90',
  async (who) => {
    connection.signInAs(who);
    const { pages, people } = await wholeRun();
    expect(pages).toHaveLength(3);
    expect((await wholeRun()).people).toEqual(people);
    expect((await read({ mode: 'list', filters: { gender: 'other' } })).items).toHaveLength(1);
    expect((await read({ mode: 'list', filters: { age_min: 90 } })).items).toEqual([]);
  },
);

test.each([
  [{ place_id: 'lpq-city' }, ['琅勃拉邦']],
  [{ region: { country: 'CN', admin1: 'CN-YN', city: 'CN-YN-kunming' } }, ['昆明']],
  [{ max_distance_km: 20 }, ['万象']],
])('the filters %j leave people of %j', async (filters, cities) => {
  connection.sandbox.world.social.locations.place(connection.account.id, VIENTIANE);
  await save({ filters });
  const { people } = await wholeRun();
  expect([...new Set(people.flatMap(({ city }) => city ?? []))]).toEqual(cities);
});

test('the four sorts begin differently', async () => {
  const firsts = new Set<string>();
  for (const sort of ['default', 'online', 'popular', 'new'] as const) {
    await save({ filters: {}, sort });
    firsts.add(
      (await read(DECK)).items
        .slice(0, 3)
        .map(({ id }) => id)
        .join(),
    );
  }
  expect(firsts.size).toBe(4);
});

test('preferences bind both sides', async () => {
  const { sandbox, signInAs, account } = connection;
  const preferences = await socialApi.preferences();
  await socialApi.savePreferences({ ...preferences, genders: ['male'] }, 0, randomUUID());
  expect((await wholeRun()).people.every(({ gender }) => gender === 'male')).toBe(true);
  signInAs('xiaoyu');
  const deck = sandbox.world.discovery.deckOf(accountOf(sandbox, 'xiaoyu').id);
  expect(deck.map(({ accountId }) => accountId)).not.toContain(account.id);
});

test.each([
  ['分页已失效，请刷新', async () => connection.sandbox.clock.advance(30 * 60_000)],
  ['筛选已变化，请刷新', () => save({ filters: {} })],
])('a run ends with "%s"', async (message, meanwhile) => {
  const cursor = (await read(DECK)).pagination.next_cursor ?? '';
  await meanwhile();
  await expect(read({ ...DECK, cursor })).rejects.toMatchObject({
    code: 'VALIDATION_ERROR',
    message,
  });
});

test.each([
  { gender: null },
  { age_min: 40, age_max: 30 },
  { place_id: 'atlantis' },
  { region: { country: 'LA', admin1: 'CN-YN' } },
  { place_id: 'vte-city', region: { country: 'LA' } },
])('the filters %j are refused', async (filters) => {
  const body = { filters, expected_version: 0 };
  const { code } = await connection.call('/api/v1/social/me/partner-settings', body);
  expect(code).toBe('VALIDATION_ERROR');
});

test('an impression counts only for somebody on that page', async () => {
  const { pages } = await wholeRun();
  const note = (page: number) =>
    socialApi.impression(
      pages[0]?.items[0]?.id ?? '',
      pages[page]?.recommendation_key ?? '',
      randomUUID(),
    );
  await note(0);
  await expect(note(1)).rejects.toMatchObject({ code: 'VALIDATION_ERROR' });
  expect(connection.sandbox.world.discovery.impressions.size).toBe(1);
});
