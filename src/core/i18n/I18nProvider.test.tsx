import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { createInMemoryPreferencesStorage, PREFERENCE_KEYS } from '../storage/preferences';
import type { I18nValue } from './context';
import type { LanguageStorage } from './firstOpen';
import { I18nProvider, useI18n } from './I18nProvider';

let i18n: I18nValue;

function Probe() {
  i18n = useI18n();
  return <Text>{i18n.t.common.back}</Text>;
}

async function open(storage: LanguageStorage) {
  render(
    <I18nProvider storage={storage}>
      <Probe />
    </I18nProvider>,
  );
  expect(i18n.isHydrated).toBe(false);
  await act(async () => {});
  expect(i18n.isHydrated).toBe(true);
}

test.each([
  [null, null, 'zh', 'lo', 'zh'],
  ['zh', null, 'lo', 'zh', 'lo'],
  ['LAO', 'Zh-Cn', 'zh', 'lo', 'zh'],
  ['lo', 'fr', 'zh', 'lo', 'zh'],
  ['fr', null, 'zh', 'lo', 'zh'],
  ['lo', 'lo', 'zh', 'lo', 'lo'],
])('stored %p and %p', async (learning, shown, native, learned, lang) => {
  const storage = createInMemoryPreferencesStorage();
  if (learning) await storage.setString(PREFERENCE_KEYS.learningLanguage, learning);
  if (shown) await storage.setString(PREFERENCE_KEYS.interfaceLanguage, shown);
  await open(storage);
  expect(i18n.profile).toEqual({
    nativeLanguage: native,
    learningLanguage: learned,
    interfaceLanguage: lang,
  });
  expect(screen.getByText(lang === 'lo' ? 'ກັບຄືນ' : '返回')).toBeTruthy();
});

test('a change of language shows at once and outlives the app', async () => {
  const storage = createInMemoryPreferencesStorage();
  await open(storage);
  act(() => i18n.setInterfaceLanguage('lo'));
  expect(screen.getByText('ກັບຄືນ')).toBeTruthy();

  await act(() => i18n.setLearningLanguage('zh'));
  await act(async () => i18n.setInterfaceLanguage('zh'));
  const profile = { nativeLanguage: 'lo', learningLanguage: 'zh', interfaceLanguage: 'zh' };
  expect(i18n.profile).toEqual(profile);

  screen.unmount();
  await open(storage);
  expect(i18n.profile).toEqual(profile);
});

test('a storage that fails leaves the default language, and a failed first choice changes nothing', async () => {
  await open({ getString: () => Promise.reject(new Error('disk')), setString: async () => {} });
  expect(i18n.lang).toBe('zh');
  await act(() =>
    expect(i18n.completeInitialLanguageSelection('zh')).rejects.toThrow('not be saved'),
  );
  expect(i18n.lang).toBe('zh');
});
