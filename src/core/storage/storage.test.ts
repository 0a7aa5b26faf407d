import type { KeyValueStore } from '../../platform/textStores';
import { createLocationClosureStorage } from './locationClosures';
import {
  createInMemoryPreferencesStorage,
  createPreferencesStorage,
  PREFERENCE_KEYS,
} from './preferences';
import { createInMemorySecureStorage, createSecureStorage, SECURE_KEYS } from './secureStorage';
import { createTokenStore } from './tokenStore';

const broken = () => Promise.reject(new Error('disk'));
const brokenStore: KeyValueStore = {
  getItem: broken,
  setItem: broken,
  removeItem: broken,
  multiGet: broken,
};

let warnings: jest.SpyInstance;
beforeEach(() => {
  warnings = jest.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => warnings.mockRestore());
const warned = () => warnings.mock.calls.map(([prefix, message]) => `${prefix} ${message}`);

describe('preferences', () => {
  test.each<[string, boolean]>([
    ['pivra.accessToken', true],
    ['pivra.Access-TOKEN', true],
    ['pivra.refresh_token', true],
    ['user.password.2', true],
    ['photo.tpl', true],
    ['pivra.token', false],
    ...Object.values(PREFERENCE_KEYS).map((key): [string, boolean] => [key, false]),
  ])('%s is refused: %p', async (key, refused) => {
    const store = { ...brokenStore, getItem: jest.fn(), setItem: jest.fn(), removeItem: jest.fn() };
    const storage = createPreferencesStorage(store);
    const message = `Refusing to write credential-like key "${key}"`;
    for (const access of [storage.getJson(key), storage.setBoolean(key, true)]) {
      await (refused ? expect(access).rejects.toThrow(message) : access);
    }
    expect(store.getItem).toHaveBeenCalledTimes(refused ? 0 : 1);
    expect(store.setItem).toHaveBeenCalledTimes(refused ? 0 : 1);
    await storage.remove(key);
    expect(store.removeItem).toHaveBeenCalledWith(key);
  });

  test.each([
    ['true', true, true, 0],
    ['True', false, null, 1],
    ['', false, null, 0],
    ['{"a":[1]}', false, { a: [1] }, 0],
  ])('text %p as flag and as JSON', async (text, flag, json, count) => {
    const storage = createInMemoryPreferencesStorage();
    await storage.setString('k', text);
    expect([await storage.getBoolean('k'), await storage.getJson('k')]).toEqual([flag, json]);
    expect(warned()).toHaveLength(count);
    expect([await storage.getBoolean('none'), await storage.getJson('none')]).toEqual([null, null]);
  });

  test('a failing storage is logged and reads as empty', async () => {
    const storage = createPreferencesStorage(brokenStore);
    await storage.setString('k', 'v');
    await storage.remove('k');
    expect(await storage.getString('k')).toBeNull();
    expect(await storage.multiRead(['k', 'l'])).toEqual({ k: null, l: null });
    expect(warned()).toEqual([
      '[WARN][preferences] preference write failed',
      '[WARN][preferences] preference delete failed',
      '[WARN][preferences] preference read failed',
      '[WARN][preferences] preference multi-read failed',
    ]);
  });

  test('one credential-like key spoils a whole multi-read', async () => {
    const storage = createInMemoryPreferencesStorage();
    await storage.setString('k', 'v');
    expect(await storage.multiRead(['k', 'l'])).toEqual({ k: 'v', l: null });
    expect(await storage.multiRead(['k', 'otp'])).toEqual({ k: null, otp: null });
    expect(warned()).toHaveLength(1);
  });
});

describe('credentials', () => {
  test.each([
    [null, null, 0],
    ['', null, 0],
    ['{', null, 1],
    ['[1]', [1], 0],
    ['{"subjectId":"u1"}', { subjectId: 'u1' }, 0],
  ])('stored session metadata %p', async (text, metadata, count) => {
    const secure = createInMemorySecureStorage();
    if (text !== null) await secure.setItem(SECURE_KEYS.sessionMetadata, text);
    expect(await createTokenStore(secure).readSessionMetadata()).toEqual(metadata);
    expect(warned()).toHaveLength(count);
  });

  test('clearing removes all it can, then reports the first failure', async () => {
    const memory = createInMemorySecureStorage();
    const secure = createSecureStorage({
      ...memory,
      removeItem: (key) => (key === SECURE_KEYS.refreshToken ? broken() : memory.removeItem(key)),
    });
    const tokens = createTokenStore(secure);
    tokens.setAccessToken('a');
    await tokens.setRefreshToken('r');
    await tokens.writeSessionMetadata({ subjectId: 'u1', updatedAt: '2026-01-05T00:00:00Z' });
    expect(createTokenStore(memory).getAccessToken()).toBe('a');

    await expect(tokens.clearAll()).rejects.toThrow('disk');
    expect(tokens.getAccessToken()).toBeNull();
    expect(await tokens.readSessionMetadata()).toBeNull();
    expect(await tokens.getRefreshToken()).toBe('r');
    expect(warned()).toEqual(['[WARN][secure-storage] SecureStore delete failed']);
  });
});

test.each([
  [null, {}],
  ['{"a|b":{"key":"k","version":1}}', { 'a|b': { key: 'k', version: 1 } }],
  ['null', 'Invalid location closure state'],
  ['[]', 'Invalid location closure state'],
  ['{', /JSON/],
])('stored location closures %p', async (text, expected) => {
  const store = createLocationClosureStorage({ getItem: async () => text, setItem: broken });
  if (typeof expected === 'string' || expected instanceof RegExp) {
    await expect(store.read()).rejects.toThrow(expected);
  } else {
    expect(await store.read()).toEqual(expected);
  }
  await expect(store.write({})).rejects.toThrow('disk');
});
