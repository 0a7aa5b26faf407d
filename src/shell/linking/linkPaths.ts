/*
 * Builds the table that ties link paths to routes, for one learning route and one set of tabs.
 * Fixed paths come from two constants made at load; linkPaths adds the part that depends on the
 * tabs, which gives each tab's path either to the tab or to a screen that stands in for it.
 * Incoming paths are normalized before they meet this table, so older section names and repeated
 * parameters need no entries here.
 */
import type { PathConfigMap } from '@react-navigation/native';
import { routeForEntry, type TabEntry, type TabSet } from '../../navigation/entries/tabEntries';
import type { LearningRoute, RootParams, TabRoute } from '../../navigation/routes/params';
import { PAGE_ROUTES } from '../../navigation/routes/routeNames';

type Paths = PathConfigMap<RootParams>;

/**
 * These routes are reached by their own name, as in Chat?conversationId=c. Parameters arrive as
 * text, so sampleIndex is turned into a number: '3' becomes 3.
 */
const pagePaths = Object.fromEntries(
  PAGE_ROUTES.map((name) => [name, { path: name, parse: { sampleIndex: Number } }]),
) as Paths;

/**
 * A text outside this table, such as '3', gives undefined, so the screen gets no protocol it does
 * not know.
 */
const PROTOCOLS: Readonly<Record<string, 1 | 2>> = { '1': 1, '2': 2 };

/**
 * A colon marks a parameter and a question mark an optional one. The library prefers a fixed
 * segment to a parameter, so courses/dialogue opens the dialogue course and is not read as a
 * courseId. The star takes what no other path matches. A link to social/discover does not reach
 * its entry, as normalizing turns it into the users section of the discover tab.
 */
const OWN_PATHS: Paths = {
  Login: 'login',
  Register: 'register',
  Referrals: 'invite/:code?',

  Settings: 'settings',
  Theme: 'settings/theme',
  LanguageSetting: 'settings/language',
  LanguageSelect: 'settings/language/select',
  Wallet: 'wallet',
  EditProfile: 'profile/edit',

  AppealCenter: 'profile/appeals',
  AppealHelp: 'profile/appeals/help',
  AppealDecision: 'profile/appeals/decisions/:decisionId',
  AppealSubmit: 'profile/appeals/decisions/:decisionId/submit',
  AppealDetail: 'profile/appeals/cases/:appealId',
  AppealSupplement: 'profile/appeals/cases/:appealId/supplement',
  AppealEvidence: 'profile/appeals/cases/:appealId/evidence/:evidenceId',
  AnnouncementList: 'announcements',
  AnnouncementDetail: 'announcements/:announcementId',

  SocialCover: 'social/cover',
  SocialDiscover: 'social/discover',
  SocialPeople: 'social/people',
  SocialMe: 'social/me',
  SocialProfile: 'social/profiles/:profileId',
  SocialEditor: 'social/edit',
  SocialField: 'social/edit/:field',
  SocialPreferences: 'social/preferences',
  SocialRelationships: 'social/relationships',
  SocialPost: 'social/posts/:postId',
  SocialCompose: 'social/compose',
  SocialMyPosts: 'social/my-posts',
  SocialReports: 'social/reports',

  Learning: 'learning',
  ReadingWorkbooks: 'learning/reading-workbooks',
  ReadingWorkbook: 'learning/reading-workbooks/:workbookId',
  ReadingRound: {
    path: 'learning/reading-rounds/:roundId',
    parse: { protocol: (text) => PROTOCOLS[text] },
  },
  AlphabetLearning: 'learning/alphabet',
  AlphabetTable: 'learning/alphabet/table',
  AlphabetPractice: 'learning/alphabet/practice',
  LearningGames: 'learning/games',
  LearningGamePreferences: 'learning/games/preferences',
  LearningGameLesson: 'learning/games/courses/:courseId/lessons/:lessonId',
  Pinyin: 'learning/pinyin',
  PinyinTable: 'learning/pinyin-table',
  ChineseExpression: 'learning/chinese-expressions',
  HanziDictionary: 'learning/hanzi',
  HanziHandwriting: 'learning/hanzi/handwriting',
  HanziRadical: 'learning/hanzi/radicals',
  HanziDetail: 'learning/hanzi/character/:character',
  Bookmarks: 'learning/bookmarks',
  DictionaryHistory: 'learning/dictionary-history',
  Dictionary: 'dictionary',
  DictionaryEntry: 'dictionary/entries/:entryId',
  Knowledge: 'knowledge/:contentId',

  CourseCatalog: 'courses',
  CourseStructure: 'courses/:courseId',
  SituationalDialogueCourse: 'courses/dialogue/:courseId?',
  SituationalDialogueLesson: 'courses/dialogue/:courseId/lessons/:lessonId',
  LessonContent: 'lessons/:lessonId',

  ProfessionalTranslate: 'translate/professional',
  ConversationTranslate: 'translate/conversation',
  FaceToFaceTranslate: 'translate/face-to-face',
  TranslationFavorites: 'translate/favorites',
  WordExplanation: 'translate/explanation',
  WordExplanationHistory: 'translate/explanation/history',
  WordExplanationFavorites: 'translate/explanation/favorites',
  ImageTranslation: 'translate/image',
  ImageTranslationHistory: 'translate/image/history',

  NotFound: '*',
};

/** The screens that show a tab's page where the tab itself is missing. */
const ENTRY_PATHS = {
  learning: ['LearningEntry', 'learning-entry'],
  translate: ['TranslationHub', 'translation-hub'],
  community: ['SocialCommunity', 'social/community'],
  discover: ['DiscoveryEntry', 'discovery-entry'],
  chats: ['MessagesEntry', 'messages-entry'],
  profile: ['ProfileEntry', 'profile-entry'],
} as const satisfies Record<TabEntry, readonly [keyof RootParams, string]>;

/** The link path of every route that has one, for the tabs that the app shows. */
export function linkPaths(learningRoute: LearningRoute, { tabs, default_tab }: TabSet): Paths {
  // Holds paths for shown tabs alone; a path for a missing tab would lead to a screen that the
  // navigator does not have.
  const tabPaths: Partial<Record<TabRoute, string>> = {};
  const entryPaths: Partial<Record<keyof RootParams, object>> = {};
  for (const [entry, [route, path]] of Object.entries(ENTRY_PATHS)) {
    // The learning entry has two possible routes, learn-zh and learn-lao, so its name in the path
    // follows the given learning route.
    const tabRoute = routeForEntry(entry as TabEntry, learningRoute);
    const hasTab = tabs.includes(entry as TabEntry);
    // A tab's path is its route name. When discover is missing, DiscoveryEntry keeps
    // discovery-entry and also answers to discover, so discover?section=dates still opens the page
    // with its section. When the tab is shown the alias list stays empty, or both would claim the
    // same path.
    if (hasTab) tabPaths[tabRoute] = tabRoute;
    // A link to a missing tab leads to the screen that shows the same page.
    entryPaths[route] = { path, alias: hasTab ? [] : [tabRoute] };
  }
  // Later parts win: a route with a path of its own replaces the one made from its name, and the
  // entry screens replace both. MainTabs comes last with the default tab as its first route.
  return {
    ...pagePaths,
    ...OWN_PATHS,
    ...(entryPaths as Paths),
    MainTabs: { initialRouteName: routeForEntry(default_tab, learningRoute), screens: tabPaths },
  };
}
