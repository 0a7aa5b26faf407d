import { createInMemoryPreferencesStorage, PREFERENCE_KEYS } from '../storage/preferences';
import { completeFirstOpenLanguageSelection, resolveFirstOpenLanguageState } from './firstOpen';
import { deriveProfile, fmt, type LanguageCode, normalizeLanguageCode } from './languageProfile';
import { lo } from './tables/lo';
import { zh } from './tables/zh';

test.each([
  ['zh', 'zh'],
  ['ZH-cn', 'zh'],
  ['Chinese', 'zh'],
  ['lo', 'lo'],
  ['LAO', 'lo'],
  ['lo-LA', 'lo'],
  ['en', null],
  [' zh', null],
  [null, null],
  [7, null],
])('language code %p becomes %p', (value, code) => {
  expect(normalizeLanguageCode(value)).toBe(code);
});

test.each([
  ['当前版本 v{version}', { version: '1.2' }, '当前版本 v1.2'],
  ['当前版本 v{version}', { version: 0 }, '当前版本 v0'],
  ['当前版本 v{version}', {}, '当前版本 v'],
  ['{a} {a} {b_2}', { a: 'x', b_2: null }, 'x x '],
  ['{a-b} {名} {} plain', { 'a-b': 1, 名: 2 }, '{a-b} {名} {} plain'],
])('%p is filled', (template, values, text) => {
  expect(fmt(template, values)).toBe(text);
});

type Stored = [onboarding: string, learning: string, interfaceLanguage: string];

test.each<[string, Stored, LanguageCode | null]>([
  ['a full choice', ['true', 'lo', 'zh'], 'zh'],
  ['an interface language of its own', ['true', 'LAO', 'lo-la'], 'lo'],
  ['a flag in another form', ['TRUE', 'lo', 'zh'], null],
  ['an unknown language', ['true', 'lo', 'fr'], null],
])('first open with %s', async (_, [onboarding, learning, interfaceLanguage], expected) => {
  const storage = createInMemoryPreferencesStorage();
  await storage.setString(PREFERENCE_KEYS.onboardingCompleted, onboarding);
  await storage.setString(PREFERENCE_KEYS.learningLanguage, learning);
  await storage.setString(PREFERENCE_KEYS.interfaceLanguage, interfaceLanguage);
  expect(await resolveFirstOpenLanguageState(storage)).toEqual(
    expected
      ? { status: 'completed', profile: { ...deriveProfile('lo'), interfaceLanguage: expected } }
      : { status: 'required' },
  );
});

test('a first choice counts only when it was really kept', async () => {
  const storage = createInMemoryPreferencesStorage();
  const profile = await completeFirstOpenLanguageSelection(storage, 'lo');
  expect(profile).toEqual({
    nativeLanguage: 'zh',
    learningLanguage: 'lo',
    interfaceLanguage: 'zh',
  });
  expect(await resolveFirstOpenLanguageState(storage)).toEqual({ status: 'completed', profile });

  const message = 'The language choice could not be saved. Please try again.';
  const full = { ...createInMemoryPreferencesStorage(), setString: async () => {} };
  await expect(completeFirstOpenLanguageSelection(full, 'lo')).rejects.toThrow(message);
  const broken = { ...storage, getString: () => Promise.reject(new Error('disk')) };
  await expect(completeFirstOpenLanguageSelection(broken, 'lo')).rejects.toThrow(message);
});

test('both tables fill the same placeholders, and none is empty', () => {
  const texts = (table: object, path = ''): [string, string][] =>
    Object.entries(table).flatMap(([key, value]) =>
      typeof value === 'string' ? [[`${path}${key}`, value]] : texts(value, `${path}${key}.`),
    );
  const placeholders = (table: object) =>
    texts(table).map(([path, text]) => [path, text !== '', text.match(/\{\w+\}/g)]);
  expect(placeholders(lo)).toEqual(placeholders(zh));
});
