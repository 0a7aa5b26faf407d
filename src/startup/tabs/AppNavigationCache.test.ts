/*
 * Plays several starts of the app over one stored map to check which navigation configuration is
 * in force and which is kept for later. A start reads the stored one and activates it; a check
 * then asks for news and may store it, leaving the active one alone.
 */
import { AppNavigationCache } from './AppNavigationCache';
import { PROMOTION_NAVIGATION } from './navigationConfiguration';

const configuration = (version: number, default_tab = 'chats') => ({
  schema_version: 2,
  tabs: ['chats', 'learning', 'profile'],
  default_tab,
  version,
});

/**
 * Each call of start makes a cache with no memory of the last, over the same texts.
 */
function phone() {
  const texts = new Map<string, string>();
  const storage = {
    getItem: async (key: string) => texts.get(key) ?? null,
    setItem: async (key: string, text: string) => void texts.set(key, text),
  };
  const source = { server: 'https://api.test//', environment: 'staging', platform: 'android' };
  return { texts, storage, start: () => new AppNavigationCache(storage, source) };
}

test('an update waits for the next start, and then stays until the process ends', async () => {
  const { texts, start } = phone();
  const first = start();
  expect(first.activate(await first.read())).toEqual(PROMOTION_NAVIGATION);

  const answer = { changed: true, configuration: configuration(3) };
  // The fetch is handed the version already known, which is 0 while the built-in navigation is
  // active.
  expect(await first.check(async (known) => known === 0 && answer)).toBe(true);
  expect(first.snapshot()).toEqual(PROMOTION_NAVIGATION);
  // The trailing slashes of the server are gone from the key, so both spellings share one item.
  expect([...texts.keys()]).toEqual([
    '@quorvelin/app-navigation/%5B%22https%3A%2F%2Fapi.test%22%2C%22staging%22%2C%22android%22%2C2%5D',
  ]);

  const second = start();
  const active = second.activate(await second.read());
  expect(active).toEqual(configuration(3));
  expect(Object.isFrozen(active) && Object.isFrozen(active.tabs)).toBe(true);
  // Later calls hand back the very object that was activated first, whatever they are given.
  expect(second.activate(configuration(9))).toBe(active);
});

// Version 3 is active. The result tells whether the answer was usable, not whether it brought
// anything new: the same version passes only with the same content.
test.each<[string, unknown, boolean]>([
  ['nothing new', { changed: false, schema_version: 2, version: 3 }, true],
  ['nothing new since another version', { changed: false, schema_version: 2, version: 4 }, false],
  ['an older one', { changed: true, configuration: configuration(2) }, false],
  ['the same again', { changed: true, configuration: configuration(3) }, true],
  [
    'other content as the same',
    { changed: true, configuration: configuration(3, 'profile') },
    false,
  ],
  ['a broken one', { changed: true, configuration: { ...configuration(4), tabs: [] } }, false],
  ['neither yes nor no', { configuration: configuration(4) }, false],
  ['nothing at all', null, false],
])('an answer with %s', async (_name, answer, result) => {
  const { texts, start } = phone();
  const cache = start();
  cache.activate(configuration(3));
  expect(await cache.check(async () => answer)).toBe(result);
  // Where something was stored, it can only be version 3; a refused answer must leave no trace.
  for (const text of texts.values()) expect(JSON.parse(text)).toEqual(configuration(3));
});

test('a stored text that cannot be used counts as none', async () => {
  const { texts, storage, start } = phone();
  await start().check(async () => ({ changed: true, configuration: configuration(1) }));
  // The key is taken from a real write, so the test need not know how it is built.
  const [key = ''] = texts.keys();
  const old = { ...configuration(1), schema_version: 1 };
  for (const text of ['{', 'null', JSON.stringify(old)]) {
    await storage.setItem(key, text);
    expect(await start().read()).toBeNull();
  }
});

test('asks once at a time, and again after a failure', async () => {
  const cache = phone().start();
  const fetch = jest.fn(async () => {
    throw new Error('offline');
  });
  const results = await Promise.all([cache.check(fetch), cache.check(fetch)]);
  // A failed fetch gives false and does not reject, and the second caller shares the first one's
  // request.
  expect(results).toEqual([false, false]);
  expect(fetch).toHaveBeenCalledTimes(1);
  await cache.check(fetch);
  expect(fetch).toHaveBeenCalledTimes(2);
});
