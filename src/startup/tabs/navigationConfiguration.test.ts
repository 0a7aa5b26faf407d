import {
  parseNavigationConfiguration,
  parseNavigationLayout,
  upgradeNavigationLayout,
} from './navigationConfiguration';
import { navigationLabel } from './navigationLabel';

const TABS = ['chats', 'learning', 'profile'];
const base = { schema_version: 2, tabs: TABS, default_tab: 'chats', version: 7 };
const FIVE = ['profile', 'learning', 'discover', 'chats', 'community'];
const first = { schema_version: 1, tabs: FIVE, default_tab: 'chats' };
const titled = (zh: unknown) => ({ ...base, labels: { chats: { zh } } });

test.each<[string, unknown]>([
  ['no record', [base]],
  ['two tabs', { ...base, tabs: ['chats', 'profile'] }],
  ['seven tabs', { ...base, tabs: [...FIVE, 'translate', 'chats'] }],
  ['an unknown tab', { ...base, tabs: [...TABS, 'games'] }],
  ['a repeated tab', { ...base, tabs: [...TABS, 'chats'] }],
  ['a default outside the tabs', { ...base, default_tab: 'discover' }],
  ['a schema of the future', { ...base, schema_version: 3 }],
  ['labels that are null', { ...base, labels: null }],
  ['labels in a list', { ...base, labels: [] }],
  ['a label for no tab', { ...base, labels: { games: {} } }],
  ['a title in a third language', { ...base, labels: { chats: { en: 'Chats' } } }],
  ['a title that is no text', titled(1)],
  ['a line break that trimming would remove', titled('消息\n')],
  ['41 characters', titled('字'.repeat(41))],
  ['half a version', { ...base, version: 1.5 }],
  ['a version below 0', { ...base, version: -1 }],
  ['a version in a text', { ...base, version: '7' }],
  ['a version too large to count with', { ...base, version: 2 ** 53 }],
])('refuses %s', (_name, value) => {
  expect(parseNavigationConfiguration(value)).toBeNull();
});

test('gives the canonical record, whatever the order and the blanks of what was sent', () => {
  const sent = {
    extra: true,
    labels: {
      translate: { lo: ' ແປ ', zh: `  ${'𠮷'.repeat(40)}  ` },
      chats: { zh: '  ' },
    },
    ...base,
  };
  expect(JSON.stringify(parseNavigationConfiguration(sent))).toBe(
    JSON.stringify({
      schema_version: 2,
      tabs: TABS,
      default_tab: 'chats',
      labels: { translate: { zh: '𠮷'.repeat(40), lo: 'ແປ' } },
      version: 7,
    }),
  );
  expect(parseNavigationLayout({ ...base, labels: { chats: { zh: ' ' } } })).not.toHaveProperty(
    'labels',
  );
});

test('understands the first schema, which knew neither labels nor other sets of tabs', () => {
  expect(upgradeNavigationLayout(first)).toEqual({ ...first, schema_version: 2 });
  const others = ['profile', 'learning', 'discover', 'translate', 'community'];
  expect(upgradeNavigationLayout({ ...first, labels: null })).toBeNull();
  expect(upgradeNavigationLayout({ ...first, tabs: TABS })).toBeNull();
  expect(upgradeNavigationLayout({ ...first, tabs: others, default_tab: 'learning' })).toBeNull();
});

test.each([
  ['learning', 'zh', 'zh', '课堂'],
  ['learning', 'lo', 'zh', 'ຮຽນພາສາຈີນ'],
  ['learning', 'lo', undefined, 'ຮຽນ'],
  ['chats', 'zh', 'lo', '消息'],
] as const)('titles %s in %s for a learner of %s: %s', (tab, language, learnt, title) => {
  const labels = { learning: { zh: '课堂' } };
  expect(navigationLabel({ labels }, tab, language, learnt)).toBe(title);
});
