// What lies under a screen that a link opened, so that going back leads through the app.

import type { NavigationState, PartialState } from '@react-navigation/native';
import {
  resolveTabAnchor,
  routeForEntry,
  type TabEntry,
  type TabSet,
} from '../../navigation/entries/tabEntries';
import type { LearningRoute, RootRoute, TabRoute } from '../../navigation/routes/params';
import { ANONYMOUS_ROUTES } from '../../navigation/routes/routeNames';
import { profileDrawerFields } from '../../profile/fields/profileDrawerFields';
import { activeNavigation } from '../../startup/tabs/appNavigation';

export type LinkState = PartialState<NavigationState>;
type LinkRoute = LinkState['routes'][number];

/**
 * Sorts routes by the tab they belong to. A route that is missing here, such as NotFound, gets the
 * default tab underneath, so a new screen that links can open needs a place in this table if
 * another tab fits it better.
 */
const BRANCHES: Readonly<Partial<Record<TabEntry, readonly RootRoute[]>>> = {
  community: [
    'SocialCover',
    'SocialCommunity',
    'SocialDiscover',
    'SocialPeople',
    'SocialMe',
    'SocialProfile',
    'SocialEditor',
    'SocialField',
    'EditProfile',
    'SocialPreferences',
    'SocialRelationships',
    'SocialPost',
    'SocialCompose',
    'SocialMyPosts',
    'SocialReports',
    'AnnouncementList',
    'AnnouncementDetail',
  ],
  chats: ['Chat', 'ChatSearch'],
  discover: ['DatesFlow', 'DatesMap'],
  translate: [
    'ProfessionalTranslate',
    'ConversationTranslate',
    'FaceToFaceTranslate',
    'TranslationFavorites',
    'WordExplanation',
    'WordExplanationHistory',
    'WordExplanationFavorites',
    'ImageTranslation',
    'ImageTranslationHistory',
    'TranslationHub',
  ],
  profile: [
    'Referrals',
    'Wallet',
    'PasswordReset',
    'AccountSecurity',
    'AccountNumber',
    'AccountNumberVerification',
    'AccountCredential',
    'AccountDevices',
    'Settings',
    'Theme',
    'LanguageSetting',
    'LanguageSelect',
    'AppealHelp',
    'AppealCenter',
    'AppealDecision',
    'AppealSubmit',
    'AppealDetail',
    'AppealSupplement',
    'AppealEvidence',
  ],
  learning: [
    'Learning',
    'LearningGames',
    'LearningGameLesson',
    'LearningGamePreferences',
    'Dictionary',
    'DictionaryEntry',
    'Knowledge',
    'Bookmarks',
    'DictionaryHistory',
    'CourseCatalog',
    'AlphabetLearning',
    'AlphabetTable',
    'AlphabetPractice',
    'CourseStructure',
    'LessonContent',
    'SituationalDialogueCourse',
    'SituationalDialogueLesson',
    'CourseMap',
    'CourseLessons',
    'Lesson',
    'Wordbooks',
    'WordbookItems',
    'WordDetail',
    'Review',
    'SceneList',
    'Dialogue',
    'Shadow',
    'RolePlay',
    'PhraseBook',
    'DailyWords',
    'ReadingWorkbooks',
    'ReadingWorkbook',
    'ReadingRound',
    'Pinyin',
    'PinyinTable',
    'ChineseExpression',
    'HanziDictionary',
    'HanziPhoto',
    'HanziDetail',
    'HanziHandwriting',
    'HanziRadical',
  ],
};

/**
 * The table turned round once at load, so that 'Chat' finds 'chats' directly. If a route stood
 * under two entries, the later one would win.
 */
const anchors = new Map<string, TabEntry>(
  Object.entries(BRANCHES).flatMap(([entry, routes]) =>
    routes.map((route): [string, TabEntry] => [route, entry as TabEntry]),
  ),
);

/** The tab to place under a route that a link opens. */
export function anchorTabForRoute(
  route: string,
  learningRoute: LearningRoute,
  tabs: TabSet = activeNavigation(),
): TabRoute {
  // A known entry may still be a tab that is not shown, so it is resolved against the tab set:
  // with the community tab missing and learning as default, a post ends up over the learning tab.
  const entry = anchors.get(route);
  return entry
    ? resolveTabAnchor(entry, learningRoute, tabs)
    : routeForEntry(tabs.default_tab, learningRoute);
}

/** Puts the fitting tab, and a parent screen where one is due, under the screen of a link. */
export function withExternalAnchor<State extends LinkState | undefined>(
  state: State,
  learningRoute: LearningRoute,
  tabs: TabSet = activeNavigation(),
  anonymous = false,
): State | LinkState {
  // No state, or one without routes, gives -1 here and no focused route, and is then returned as
  // it came.
  const index = state?.index ?? (state?.routes.length ?? 0) - 1;
  const focused = state?.routes[index];
  // A link that ends in the tabs has already chosen its tab and section, which the steps below
  // would overwrite.
  if (!state || !focused || focused.name === 'MainTabs') return state;
  // Drops the tabs from under these screens for a visitor who is signed out, so invite/abc leaves
  // Referrals alone on the stack. Other routes go on to get their tab.
  if (anonymous && ANONYMOUS_ROUTES.some((name) => name === focused.name)) {
    return { routes: [focused] };
  }

  const anchor = anchorTabForRoute(focused.name, learningRoute, tabs);
  // DatesFlow and DatesMap belong to the discover tab, so going back from them must open its dates
  // section.
  const tab =
    anchor === 'discover' ? { name: anchor, params: { section: 'dates' } } : { name: anchor };
  // Fills in the MainTabs route that the library put at the bottom through initialRouteName; a
  // state without that route gets none here. The map also makes a new array, so the splice below
  // leaves the given state untouched.
  const routes = state.routes.map((route) =>
    route.name === 'MainTabs' ? { ...route, state: { index: 0, routes: [tab] } } : route,
  );
  const parent = missingParent(focused, anchor, state.routes);
  // The parent takes the place of the focused screen and pushes it up by one: MainTabs,
  // SocialField with index 1 becomes MainTabs, SocialEditor, SocialField with index 2. With the
  // old index the parent would be the screen shown.
  if (parent) routes.splice(index, 0, { name: parent });
  return { ...state, index: parent ? index + 1 : index, routes };
}

/**
 * Gives at most one screen to insert, or null when the tab alone is enough or the parent is
 * already in the stack.
 */
function missingParent(
  { name, params }: LinkRoute,
  anchor: TabRoute,
  routes: readonly LinkRoute[],
): RootRoute | null {
  const has = (...names: RootRoute[]) =>
    routes.some((route) => names.some((n) => n === route.name));
  if (name === 'SocialField') {
    // The field comes from the address and can be any text, so it is checked before the list is
    // asked. As the link tests show, 'gender' gets the editor underneath and 'bio' does not.
    const field = (params as { field?: unknown } | undefined)?.field;
    const inSheet = typeof field === 'string' && profileDrawerFields.includes(field);
    return inSheet && !has('SocialEditor', 'EditProfile') ? 'SocialEditor' : null;
  }
  // Over the community tab, going back from a post already reaches the community page. Over
  // another tab that page has to be put in between as a screen.
  const isStrayPost = name === 'SocialPost' && anchor !== 'community' && !has('SocialCommunity');
  return isStrayPost ? 'SocialCommunity' : null;
}
