// Every row of the app's menus and every link path, followed to the screen that it opens.

import type { RootRoute, TabRoute } from '../../src/navigation/routes/params';
import { linkPaths } from '../../src/shell/linking/linkPaths';
import { expect, test } from '../harness';
import { expectRoute, follow, open, rest, startTour } from './guide';
import { type Place, paramsOf, VISITORS, type Visitor, visitorOf } from './stop';
import { ALL_STOPS } from './stops';

interface Menu {
  readonly name: string;
  readonly as: Visitor;
  readonly place: Place;
  /** What is pressed to show the rows. */
  readonly opener?: string;
  /** The test ids of all its rows begin so. */
  readonly prefix: string;
  /** Where each row leads; null for one that opens a sheet or a dialog. */
  readonly rows: Readonly<Record<string, RootRoute | TabRoute | null>>;
}

const tab = (screen: TabRoute): Place => ({ name: 'MainTabs', params: { screen } });

const MENUS: readonly Menu[] = [
  {
    name: 'the account menu',
    as: 'manivanh',
    place: tab('learn-zh'),
    opener: 'tab-menu-button',
    prefix: 'profile-row-',
    rows: {
      referrals: 'Referrals',
      bookmarks: 'Bookmarks',
      learning: 'Review',
      'social-home': 'SocialMe',
      'social-management': 'SocialMe',
      'my-dates': 'DatesFlow',
      components: 'Components',
      settings: 'Settings',
    },
  },
  {
    name: 'the settings',
    as: 'manivanh',
    place: { name: 'Settings' },
    prefix: 'settings-',
    rows: {
      'game-learning-preferences': 'LearningGamePreferences',
      'learning-direction': 'LanguageSelect',
      'interface-language': null,
      theme: null,
      'account-security': 'AccountSecurity',
      'social-management': 'SocialMe',
      'dictionary-history': 'DictionaryHistory',
      announcements: 'AnnouncementList',
      'help-appeals': 'AppealHelp',
      logout: null,
    },
  },
  {
    name: 'the Chinese tab',
    as: 'manivanh',
    place: tab('learn-zh'),
    prefix: 'chinese-',
    rows: {
      'learning-resume': 'LessonContent',
      'entry-hanzi-course': 'CourseStructure',
      'entry-pinyin': 'Pinyin',
      'entry-expression': 'ChineseExpression',
      'entry-learning-games': 'LearningGames',
      'entry-bookmarks': 'Bookmarks',
      'entry-pinyin-table': 'PinyinTable',
      'entry-hanzi': 'HanziDictionary',
      'entry-translation': 'translate',
    },
  },
  {
    name: 'the Lao tab',
    as: 'xiaoyu',
    place: tab('learn-lao'),
    prefix: 'learning-',
    rows: {
      'language-switcher': 'LanguageSelect',
      'translation-shortcut': 'translate',
      'course-center': 'CourseCatalog',
      'entry-AlphabetLearning': 'AlphabetLearning',
      'entry-LearningGames': 'LearningGames',
      'entry-SituationalDialogueCourse': 'SituationalDialogueCourse',
      'entry-ReadingWorkbooks': 'ReadingWorkbooks',
      'tool-words': 'Bookmarks',
      'tool-phrases': 'Bookmarks',
      'tool-daily-words': 'DailyWords',
      'tool-translation': 'translate',
      discover: 'discover',
    },
  },
  {
    name: 'the translation hub',
    as: 'manivanh',
    place: tab('translate'),
    prefix: 'translation-',
    rows: {
      'hub-favorites': 'TranslationFavorites',
      conversation: 'ConversationTranslate',
      'entry-professional': 'ProfessionalTranslate',
      'entry-image': 'ImageTranslation',
      'entry-face-to-face': 'FaceToFaceTranslate',
      'entry-explanation': 'WordExplanation',
    },
  },
];

for (const { name, as, place, opener, prefix, rows } of MENUS) {
  test(`every row of ${name} leads to its screen`, async ({ start }) => {
    const page = await startTour(start, { as });
    // Where an advertisement leads is the backend's choice.
    const buttons = page.getByRole('button').and(page.getByTestId(new RegExp(`^${prefix}(?!ad-)`)));
    const known = Object.keys(rows).map((row) => prefix + row);
    const offered = () => buttons.evaluateAll((all) => all.map((one) => one.dataset.testid).sort());

    for (const [index, [row, route]] of Object.entries(rows).entries()) {
      await open(page, place);
      await rest(page);
      if (opener) await page.getByTestId(opener).filter({ visible: true }).click();
      if (index === 0) await expect.poll(offered).toEqual(known.sort());
      await buttons.and(page.getByTestId(prefix + row)).click();
      if (route) await expectRoute(page, route, row);
      else await expect(page.getByRole('dialog').last()).toBeVisible();
    }
  });
}

/** The path of a route with the params in their places, and the others as its query. */
function linkTo(pattern: string, params: object = {}): string {
  const query = new URLSearchParams(params as Record<string, string>);
  const path = pattern.replace(/:(\w+)\??/g, (_, name: string) => {
    const value = query.get(name) ?? '';
    query.delete(name);
    return encodeURIComponent(value);
  });
  return `/${path}?${query}`;
}

const TABS = ['learning', 'translate', 'discover', 'chats', 'profile'] as const;

/** These paths name a place that is shown by another route. */
const REDIRECTED: Partial<Record<RootRoute, TabRoute>> = { SocialDiscover: 'discover' };

for (const visitor of VISITORS) {
  test(`every link path opens its screen (${visitor ?? 'guest'})`, async ({ start, sandbox }) => {
    test.slow();
    const page = await startTour(start, { as: visitor });
    const paths = linkPaths('learn-zh', { tabs: TABS, default_tab: 'learning' });
    for (const [route, entry] of Object.entries(paths)) {
      const stop = ALL_STOPS.find((one) => one.route === route);
      const pattern = typeof entry === 'string' ? entry : entry.path;
      if (!stop || !pattern || visitorOf(stop) !== visitor) continue;
      const params = stop.byStepsOnly ? { roundId: crypto.randomUUID() } : paramsOf(stop, sandbox);
      await follow(page, linkTo(pattern, params));
      await expectRoute(page, REDIRECTED[stop.route] ?? route, pattern);
    }
  });
}

test('the link of every tab opens it, or its page where there is no such tab', async ({
  start,
}) => {
  const page = await startTour(start, {});
  for (const [path, route] of [
    ['/translate', 'translate'],
    ['/discover', 'discover'],
    ['/chats', 'chats'],
    ['/dates', 'discover'],
    ['/profile', 'profile'],
    ['/learn-zh', 'learn-zh'],
    ['/community', 'SocialCommunity'],
    ['/learn-lao', 'learn-zh'],
  ] as const) {
    await follow(page, path);
    await expectRoute(page, route, path);
  }
});
