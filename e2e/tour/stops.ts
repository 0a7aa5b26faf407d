// Every route, with the sample data that it is shown with. A route that holds several pages has a
// stop for each main one.
import { accountOf } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';
import { sampleAnnouncementId } from '../../sandbox/world/announcements';
import { RAILWAY_TRIP_ID } from '../../sandbox/world/chat/samples';
import { samplePostId } from '../../sandbox/world/community/samples';
import { entryIdOf } from '../../sandbox/world/content/knowledge';
import { sampleDateId } from '../../sandbox/world/dates/samples';
import { workbookId } from '../../sandbox/world/reading/workbooks';
import {
  sampleAppealId,
  sampleDecisionId,
  sampleEvidenceId,
} from '../../sandbox/world/trust/samples';
import type { RootRoute } from '../../src/navigation/routes/params';
import { sampleLesson } from '../courses/lessons';
import { gamesOf } from '../games/playing';
import { pickPhoto } from '../hanzi/kit';
import { entry } from '../reading/steps';
import { profileIdOf } from '../relationships/kit';
import { DATES_FLOW } from './datesStops';
import type { AnyStop, Stops } from './stop';

/**
 * One stop that leaves everything to the defaults: visited as "manivanh" and opened without
 * params. `as const` makes it a tuple of one, which the type of the list asks for; a plain array
 * might be empty and would be refused.
 */
const PLAIN = [{}] as const;
/**
 * The same single stop visited as "xiaoyu". Like the one above it carries no params, so the type
 * check refuses it for a route that cannot do without them.
 */
const FOR_LAO = [{ as: 'xiaoyu' }] as const;
/**
 * null has to be written out: `visitorOf` fills in "manivanh" when `as` is missing, but lets null
 * through as the guest.
 */
const SIGNED_OUT = [{ as: null }] as const;

/**
 * Gives back a function, because this list is built when the module loads and no sandbox exists
 * yet. `paramsOf` calls it with the sandbox of the running test, so the id is one that this
 * sandbox knows.
 */
const courseOf = (key: string) => (sandbox: Sandbox) => ({
  courseId: sandbox.world.content.courses.named(key).id,
});

/**
 * Narrows a larger sample to the two ids that the lesson routes take, so that nothing else of it
 * ends up in the params.
 */
const idsOf = ({ course, lesson }: { course: { id: string }; lesson: { id: string } }) => ({
  courseId: course.id,
  lessonId: lesson.id,
});

/**
 * Put off until there is a sandbox, as with `courseOf`; the key picks the sample, and both ids
 * come from that one sample, so they belong together.
 */
const lessonOf = (key: string) => (sandbox: Sandbox) => idsOf(sampleLesson(sandbox, key));

/**
 * An empty list stops the test here with a clear message. Without this, the missing sample would
 * come up later as a failed read of some property, or as a screen opened with an undefined id.
 */
function first<Sample>([sample]: readonly Sample[]): Sample {
  if (!sample) throw new Error('The sandbox has no such sample.');
  return sample;
}

/**
 * Works for "xiaoyu" alone, so a stop that uses it must also be visited as "xiaoyu"; otherwise the
 * lesson would come from another account's path than the one signed in.
 */
function gameOf(sandbox: Sandbox) {
  // Called for its effect on the sandbox and not for its result, which is why it stands before the
  // path is read.
  gamesOf(sandbox, 'xiaoyu', {});
  return idsOf(first(sandbox.world.games.path(accountOf(sandbox, 'xiaoyu'))));
}

/**
 * The account behind a stop without `as`. The histories below are looked up with it, so those
 * stops must keep the default visitor.
 */
const idOfManivanh = (sandbox: Sandbox) => accountOf(sandbox, 'manivanh').id;
/**
 * One name is both the label in reports and the view to open: `view('orders')` gives the page
 * "orders" with the params `{ view: 'orders' }`.
 */
const view = (name: string) => ({ page: name, params: { view: name } });
/**
 * `goTo` opens the editor first and then the field on top of it. `as const` keeps the route name a
 * literal, which `over` needs, since a plain string is not accepted as a route.
 */
const field = (name: string) =>
  ({ page: name, over: { name: 'SocialEditor' }, params: { field: name } }) as const;

/**
 * The order written here is the order of the tour, also after the stops are split by visitor and
 * into legs. DatesFlow stands at the end because its last stops plant dates in place of samples; a
 * stop that reads those samples belongs before it.
 */
const STOPS: Stops = {
  Login: SIGNED_OUT,
  Auth: SIGNED_OUT,
  Register: SIGNED_OUT,
  PasswordReset: [{ as: null }, { page: 'signed in', as: 'xiaoyu' }],

  MainTabs: [
    { page: 'Chinese', params: { screen: 'learn-zh' }, shows: 'learn-zh' },
    { page: 'Lao', as: 'xiaoyu', params: { screen: 'learn-lao' }, shows: 'learn-lao' },
    { page: 'translate', params: { screen: 'translate' }, shows: 'translate' },
    {
      page: 'people',
      params: { screen: 'discover', params: { section: 'users' } },
      shows: 'discover',
    },
    {
      page: 'dates',
      params: { screen: 'discover', params: { section: 'dates' } },
      shows: 'discover',
    },
    { page: 'chats', params: { screen: 'chats' }, shows: 'chats' },
    { page: 'profile', params: { screen: 'profile' }, shows: 'profile' },
  ],
  TranslationHub: FOR_LAO,
  LearningEntry: PLAIN,
  MessagesEntry: FOR_LAO,
  DiscoveryEntry: [{ as: 'xiaoyu', params: { section: 'dates' } }],
  ProfileEntry: FOR_LAO,
  Components: PLAIN,

  SocialCommunity: PLAIN,
  SocialDiscover: [{ as: 'xiaoyu', shows: 'discover' }],
  SocialPeople: PLAIN,
  SocialMe: [{}, { page: 'management', params: { section: 'management' } }],
  SocialProfile: [{ params: (sandbox) => ({ profileId: profileIdOf(sandbox, 'xinyi') }) }],
  SocialCover: PLAIN,
  SocialEditor: PLAIN,
  SocialField: [
    field('photos'),
    field('bio'),
    field('birth_date'),
    field('interest_codes'),
    field('region'),
    field('prompts'),
  ],
  EditProfile: FOR_LAO,
  SocialPreferences: PLAIN,
  SocialRelationships: [{ params: { kind: 'followers' } }],
  SocialPost: [{ over: { name: 'SocialCommunity' }, params: { postId: samplePostId('noodles') } }],
  SocialCompose: PLAIN,
  SocialPostPhotoLibrary: [
    {
      over: { name: 'SocialCompose' },
      byStepsOnly: true,
      // Nothing is opened for this route itself. The press on the compose screen has to lead
      // there, and `goTo` then waits until the route's name shows.
      steps: ({ page }) => page.getByTestId('social-compose-add-photos').click(),
    },
  ],
  SocialMyPosts: PLAIN,
  SocialReports: PLAIN,
  ChatSearch: PLAIN,
  Chat: [{ params: { conversationId: RAILWAY_TRIP_ID } }],

  AnnouncementList: PLAIN,
  AnnouncementDetail: [{ params: { announcementId: sampleAnnouncementId('that-luang-tour') } }],
  AppealHelp: PLAIN,
  AppealCenter: PLAIN,
  AppealDecision: [{ params: { decisionId: sampleDecisionId('fresh') } }],
  AppealSubmit: [{ params: { decisionId: sampleDecisionId('fresh') } }],
  AppealDetail: [{ params: { appealId: sampleAppealId('open') } }],
  AppealSupplement: [{ params: { appealId: sampleAppealId('open') } }],
  AppealEvidence: [
    { params: { appealId: sampleAppealId('open'), evidenceId: sampleEvidenceId('mekong') } },
  ],

  Wallet: [
    {},
    ...['recharge', 'contacts', 'exchange', 'withdraw', 'timeline', 'orders'].map(view),
    ...['received', 'coinLedger', 'withdrawals', 'refunds', 'rewards'].map(view),
  ],
  Referrals: [{}, { page: 'guest', as: null }],

  Pinyin: PLAIN,
  PinyinTable: PLAIN,
  ChineseExpression: PLAIN,
  HanziDictionary: PLAIN,
  HanziHandwriting: PLAIN,
  HanziRadical: PLAIN,
  HanziPhoto: [
    {
      over: { name: 'HanziDictionary' },
      byStepsOnly: true,
      async steps({ page }) {
        await pickPhoto(page, ['photo', 'photo-source-library'], 'menu');
        // The route's name can show before the photo has been read, so the stop waits for a
        // result; otherwise the screen might be judged without its choices.
        await page.getByTestId('hanzi-choice-菜').waitFor();
      },
    },
  ],
  HanziDetail: [{ params: { character: '好' } }],

  CourseCatalog: FOR_LAO,
  CourseStructure: [
    { params: courseOf('restaurant') },
    { page: 'Lao', as: 'xiaoyu', params: courseOf('lao-basics') },
  ],
  LessonContent: [
    { params: lessonOf('restaurant') },
    { page: 'pinyin', params: lessonOf('pinyin-first') },
    { page: 'characters', params: lessonOf('characters') },
    { page: 'Lao', as: 'xiaoyu', params: lessonOf('lao-basics') },
    { page: 'letters', as: 'xiaoyu', params: lessonOf('lao-alphabet') },
  ],
  AlphabetLearning: FOR_LAO,
  AlphabetTable: FOR_LAO,
  AlphabetPractice: FOR_LAO,
  SituationalDialogueCourse: FOR_LAO,
  SituationalDialogueLesson: [{ as: 'xiaoyu', params: lessonOf('lao-scenes') }],

  Learning: PLAIN,
  LearningGames: [{ as: 'xiaoyu' }, { page: 'lesson', as: 'xiaoyu', params: gameOf }],
  LearningGameLesson: [
    { page: 'words', as: 'xiaoyu', params: gameOf },
    {
      page: 'question',
      as: 'xiaoyu',
      // The same lesson as in the stop before, with the mode added to its two ids; the mode is all
      // that sets the two pages apart.
      params: (sandbox) => ({ ...gameOf(sandbox), mode: 'practice' }),
    },
  ],
  LearningGamePreferences: FOR_LAO,
  ReadingWorkbooks: FOR_LAO,
  ReadingWorkbook: [{ as: 'xiaoyu', params: { workbookId: workbookId('introduction') } }],
  ReadingRound: [
    {
      as: 'xiaoyu',
      over: { name: 'ReadingWorkbook', params: { workbookId: workbookId('introduction') } },
      byStepsOnly: true,
      // The workbook beneath is opened with its id, and this press starts the round from there.
      steps: ({ page }) => entry(page, 'learn').click(),
    },
  ],

  Dictionary: [
    {
      params: { query: '你好' },
      // The query in the params is not enough for this stop: Enter is pressed once the screen is
      // at rest, and the faults are read from what follows.
      steps: ({ page }) => page.getByTestId('learning-query-input').press('Enter'),
    },
  ],
  DictionaryEntry: [
    {
      // Looked up by the word itself, so no id has to be written down here; `entryIdOf` turns the
      // material into the id that this route takes.
      params: ({ world }) => ({
        entryId: entryIdOf(world.content.materials.get('zh_word', '你好')),
      }),
    },
  ],
  DictionaryHistory: PLAIN,
  Knowledge: [
    {
      as: 'xiaoyu',
      // Here the material's own id is passed on, unlike in DictionaryEntry, where it is converted
      // first.
      params: ({ world }) => ({ contentId: world.content.materials.get('lo_word', 'ຮຽນ').id }),
    },
  ],
  Bookmarks: FOR_LAO,
  WordExplanation: [
    {},
    {
      page: 'result',
      // Takes the first explanation in the history of the visiting account; with an empty history,
      // `first` throws before the screen is opened.
      params: (sandbox) => ({
        explanationId: first(sandbox.world.explanations.history(idOfManivanh(sandbox))).explanation
          .id,
      }),
    },
  ],
  WordExplanationHistory: PLAIN,
  WordExplanationFavorites: PLAIN,
  ImageTranslation: [
    {},
    {
      page: 'result',
      // The id comes from the upload inside the history item, not from the item itself.
      params: (sandbox) => ({
        resultId: first(sandbox.world.imageTranslations.history(idOfManivanh(sandbox))).upload.id,
      }),
    },
  ],
  ImageTranslationHistory: PLAIN,
  TranslationFavorites: PLAIN,
  ProfessionalTranslate: PLAIN,
  ConversationTranslate: [
    { steps: ({ page }) => page.getByTestId('conversation-pair').first().waitFor() },
  ],
  FaceToFaceTranslate: PLAIN,

  AccountSecurity: PLAIN,
  LoginMethods: PLAIN,
  AccountNumber: PLAIN,
  AccountNumberVerification: [{ params: { accountNumber: 'mekong2026' } }],
  AccountCredential: [
    { page: 'password', params: { section: 'password' } },
    { page: 'phone', params: { section: 'phone' } },
    { page: 'email', params: { section: 'email' } },
  ],
  AccountDevices: PLAIN,
  Settings: PLAIN,
  Theme: PLAIN,
  LanguageSetting: PLAIN,
  LanguageSelect: PLAIN,

  CourseMap: FOR_LAO,
  CourseLessons: FOR_LAO,
  Lesson: FOR_LAO,
  Wordbooks: FOR_LAO,
  WordbookItems: FOR_LAO,
  PhraseBook: FOR_LAO,
  WordDetail: PLAIN,
  DailyWords: FOR_LAO,
  Review: PLAIN,
  Dialogue: FOR_LAO,
  SceneList: FOR_LAO,
  Shadow: FOR_LAO,
  RolePlay: FOR_LAO,
  NotFound: [{ params: { path: '/nowhere' } }],

  DatesMap: [{ params: { listingId: sampleDateId('coffee') } }],
  DatesFlow: DATES_FLOW,
};

/**
 * Flattens the record into one list and writes the route into each stop: `Login: [{ as: null }]`
 * becomes `{ as: null, route: 'Login' }`, and PasswordReset gives two entries. The cast is needed
 * because `Object.entries` types its keys as plain strings; the type of `STOPS` has already made
 * sure that they are routes.
 */
export const ALL_STOPS: readonly AnyStop[] = Object.entries(STOPS).flatMap(([route, stops]) =>
  stops.map((stop) => ({ ...stop, route: route as RootRoute })),
);
