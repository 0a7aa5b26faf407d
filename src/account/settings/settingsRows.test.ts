/*
 * Feeds made-up facts and mocked actions to the builder of the settings rows and checks what comes
 * back. The first table checks the value of the learning direction against what is known of the
 * account. The second presses a row with and without a session and compares the name of the mock
 * that was called.
 */
import { settingsSections } from './settingsRows';

const ACTIONS = {
  navigate: jest.fn(),
  signIn: jest.fn(),
  choose: jest.fn(),
  askToSignOut: jest.fn(),
};

/**
 * A fact passed as undefined still replaces its default, which is how a case takes away what the
 * account learns.
 */
function rows(facts: Partial<Parameters<typeof settingsSections>[0]> = {}) {
  const sections = settingsSections(
    {
      lang: 'zh',
      session: { status: 'authenticated' },
      learns: 'lo',
      learningLanguage: 'zh',
      themeName: 'Quorvelin Light',
      ...facts,
    },
    ACTIONS,
  );
  return sections.flatMap((section) => section.rows);
}

it.each([
  ['zh', 'authenticated', 'lo', '学老挝语'],
  ['lo', 'authenticated', 'lo', 'ຮຽນພາສາລາວ'],
  ['zh', 'authenticated', undefined, '—'],
  ['zh', 'retryable', 'lo', '学老挝语'],
  ['zh', 'retryable', undefined, '学中文'],
] as const)('%s, %s, learning %s: the direction reads %s', (lang, status, learns, expected) => {
  const direction = rows({ lang, session: { status }, learns }).find(
    ({ key }) => key === 'learning-direction',
  );
  expect(direction?.value).toBe(expected);
});

it.each([
  ['game-learning-preferences', 'navigate', 'navigate'],
  ['learning-direction', 'navigate', 'navigate'],
  ['interface-language', 'choose', 'choose'],
  ['theme', 'choose', 'choose'],
  ['account-security', 'navigate', 'signIn'],
  ['social-management', 'navigate', 'navigate'],
  ['dictionary-history', 'navigate', 'signIn'],
  ['announcements', 'navigate', 'navigate'],
  ['help-appeals', 'navigate', 'navigate'],
  ['logout', 'askToSignOut', undefined],
] as const)('%s: %s when signed in, else %s', (key, signedIn, otherwise) => {
  const press = (status: 'authenticated' | 'retryable') => {
    // The mocks are shared, so a call left from the first press would be found again after the
    // second.
    jest.clearAllMocks();
    rows({ session: { status } })
      .find((row) => row.key === key)
      ?.action();
    return Object.entries(ACTIONS).find(([, action]) => action.mock.calls.length)?.[0];
  };
  expect([press('authenticated'), press('retryable')]).toEqual([signedIn, otherwise]);
});
