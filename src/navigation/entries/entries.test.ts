/*
 * Checks where a tab target leads under different tab configurations, and which navigation states
 * count as translation. Nothing is rendered: the states are plain objects, and a recorder in place
 * of the navigation writes down each call for comparison with the expected list.
 */
import type { NavigationState, PartialState } from '@react-navigation/native';
import {
  openConfiguredTab,
  openNavigationEntry,
  openTranslation,
  type TabOpener,
} from './openTabs';
import { resolveTabAnchor, type TabSet } from './tabEntries';
import { isTranslationBranch } from './translationBranch';

type State = PartialState<NavigationState>;

/**
 * Has no `community`, so that entry falls to the default tab or opens as a screen.
 */
const FIVE: TabSet = {
  tabs: ['learning', 'translate', 'discover', 'chats', 'profile'],
  default_tab: 'learning',
};
const THREE: TabSet = { tabs: ['chats', 'learning', 'profile'], default_tab: 'chats' };
const SOCIAL: TabSet = { tabs: ['community', 'chats', 'profile'], default_tab: 'profile' };

// The registered learning route is `learn-zh` throughout: `learn-lao` is first turned into the
// entry `learning` and then into that route.
test.each([
  ['community', FIVE, 'learn-zh'],
  ['learn-lao', FIVE, 'learn-zh'],
  ['discover', FIVE, 'discover'],
  ['translate', THREE, 'learn-zh'],
  ['discover', THREE, 'chats'],
  ['translate', SOCIAL, 'profile'],
  ['learning', SOCIAL, 'profile'],
] as const)('%s leads to a tab that exists', (target, tabs, route) => {
  expect(resolveTabAnchor(target, 'learn-zh', tabs)).toBe(route);
});

/** Writes down where it is sent. */
function recorder(routes: State['routes'] = []) {
  // Each call becomes its name followed by its arguments, as in `['navigate', 'TranslationHub']`.
  const calls: unknown[] = [];
  const note =
    (name: string) =>
    (...place: unknown[]) =>
      void calls.push([name, ...place]);
  const state = { getState: () => ({ routes }) };
  const navigation = { ...state, navigate: note('navigate'), popTo: note('popTo') };
  return { calls, navigation: navigation as unknown as TabOpener };
}

test('a learning tab opens as the one that is registered', () => {
  // The learning tab lies one level down, so the search has to enter the state of `MainTabs` to
  // find it.
  const nested = { routes: [{ name: 'chats' }, { name: 'learn-zh' }] };
  const { calls, navigation } = recorder([{ name: 'Pinyin' }, { name: 'MainTabs', state: nested }]);
  openConfiguredTab(navigation, 'learn-lao');
  // With no routes the search finds nothing; this recorder's calls are not kept, so the line shows
  // just that nothing throws.
  openConfiguredTab(recorder().navigation, 'learn-zh');
  expect(calls).toEqual([['popTo', 'MainTabs', { screen: 'learn-zh' }]]);
});

test('an entry without a tab opens as a screen', () => {
  const { calls, navigation } = recorder();
  openNavigationEntry(navigation, 'discover', 'users', FIVE);
  openNavigationEntry(navigation, 'discover', 'users', THREE);
  openNavigationEntry(navigation, 'community', undefined, FIVE);
  openTranslation(navigation, FIVE);
  openTranslation(navigation, THREE);
  // Without `popTo`, as for a screen in the tabs, the same target goes through `navigate`, which
  // still writes to the same list.
  const { popTo: _, ...withoutPop } = navigation;
  openTranslation(withoutPop, FIVE);
  expect(calls).toEqual([
    ['popTo', 'MainTabs', { screen: 'discover', params: { section: 'users' } }],
    ['navigate', 'DiscoveryEntry', { section: 'users' }],
    ['navigate', 'SocialCommunity'],
    ['popTo', 'MainTabs', { screen: 'translate' }],
    ['navigate', 'TranslationHub'],
    ['navigate', 'MainTabs', { screen: 'translate' }],
  ]);
});

/**
 * Index 1 opens the named tab; `x` comes first, so reading the first route instead would fail.
 */
const tabs = (name: string) => ({
  name: 'MainTabs',
  state: { index: 1, routes: [{ name: 'x' }, { name }] },
});

// The last branch among the open routes decides. `WordExplanation` begins none, so the tab beneath
// it counts; `LearningEntry` does and hides the translate tab. Index 0 leaves the hub out, and
// `chats` remains.
test.each<[string, State | undefined, boolean]>([
  ['nowhere', undefined, false],
  ['a tool over the tab', { routes: [tabs('translate'), { name: 'WordExplanation' }] }, true],
  ['the hub', { routes: [tabs('chats'), { name: 'TranslationHub' }] }, true],
  ['another entry over the tab', { routes: [tabs('translate'), { name: 'LearningEntry' }] }, false],
  ['under the hub', { index: 0, routes: [tabs('chats'), { name: 'TranslationHub' }] }, false],
])('translation branch: %s', (_name, state, expected) => {
  expect(isTranslationBranch(state)).toBe(expected);
});
