import type { NavigationState, PartialState } from '@react-navigation/native';

/** The screens from which others are opened: each begins a branch of its own. */
const BRANCHES: readonly string[] = [
  'TranslationHub',
  'MainTabs',
  'LearningEntry',
  'MessagesEntry',
  'DiscoveryEntry',
  'ProfileEntry',
  'SocialCommunity',
];

/** Whether the person is in the translation tab or hub, or on a screen opened from there. */
export function isTranslationBranch(
  state: NavigationState | PartialState<NavigationState> | undefined,
): boolean {
  if (!state) return false;
  const open = state.routes.slice(0, (state.index ?? state.routes.length - 1) + 1);
  const branch = open.findLast(({ name }) => BRANCHES.includes(name));
  if (branch?.name === 'TranslationHub') return true;
  const nested = branch?.state;
  return nested?.routes[nested.index ?? 0]?.name === 'translate';
}
