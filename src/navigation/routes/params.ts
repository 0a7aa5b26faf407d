// What every route is opened with, as its callers pass it. A link can leave any of it out or put
// any text in its place, so a screen checks what it reads before it uses it.
import type { NavigatorScreenParams } from '@react-navigation/native';

export type LearningRoute = 'learn-lao' | 'learn-zh';

export type DiscoverySection = 'users' | 'dates';

/** The routes inside `MainTabs`. */
export type TabParams = {
  community: undefined;
  chats: undefined;
  discover: { section?: DiscoverySection | undefined } | undefined;
  translate: undefined;
  'learn-lao': undefined;
  'learn-zh': undefined;
  profile: undefined;
};

export type TabRoute = keyof TabParams;

/** Brings a person back to where the profile had to be completed first. */
export interface ProfileContinuation {
  readonly source: string;
  readonly account?: string;
  /** The key of the route that asked. */
  readonly originKey?: string;
  readonly [context: string]: unknown;
}

interface ChatPeerHint {
  readonly accountId: string;
  readonly user_id: string;
  readonly display_name: string;
  readonly avatar_url: string | null;
}

export interface ChatDatePreview {
  readonly title: string;
  /** Milliseconds since 1970. */
  readonly startAt: number;
  readonly timeZone: string;
  readonly venue: string;
}

/** Routes that both the signed-out and the signed-in app have. */
type SharedParams = {
  PasswordReset: undefined;
  Referrals: { code?: string } | undefined;
};

type AnonymousParams = SharedParams & {
  Login: { returnTo?: string } | undefined;
  Register: undefined;
  Auth: undefined;
};

type SignedInParams = SharedParams & {
  MainTabs: NavigatorScreenParams<TabParams> | undefined;

  TranslationHub: undefined;
  LearningEntry: undefined;
  MessagesEntry: undefined;
  DiscoveryEntry: { section?: DiscoverySection | undefined } | undefined;
  ProfileEntry: undefined;

  Components: undefined;

  DatesFlow:
    | { page: 'create' | 'myDates' }
    | { page: 'detail' | 'doubleDetail' | 'applications'; listingId: string };
  DatesMap: { listingId: string };

  SocialCommunity: undefined;
  SocialDiscover: undefined;
  SocialPeople: undefined;
  SocialMe: { section?: 'management' } | undefined;
  SocialProfile: { profileId: string };
  SocialCover: undefined;
  SocialEditor: { source?: string; continuation?: ProfileContinuation } | undefined;
  SocialField: { field: string; source?: string };
  EditProfile: undefined;
  SocialPreferences: undefined;
  SocialRelationships: { kind?: 'following' | 'followers' | 'matches' | 'blocks' } | undefined;
  SocialPost: { postId: string };
  SocialCompose: undefined;
  SocialPostPhotoLibrary: { requestId: string };
  SocialMyPosts: undefined;
  SocialReports: undefined;

  ChatSearch: undefined;
  Chat: {
    conversationId: string;
    title?: string;
    initialPeer?: ChatPeerHint;
    /** The running transition from a discovery card; the chat then slides in over the card. */
    discoveryTransition?: string;
    dateApplicationId?: string;
    dateListingId?: string;
    dateViewerIsHost?: boolean;
    dateFormat?: string;
    datePreview?: ChatDatePreview;
  };

  AnnouncementList: undefined;
  AnnouncementDetail: { announcementId: string; origin?: 'advertising' };
  AppealHelp: undefined;
  AppealCenter: undefined;
  AppealDecision: { decisionId: string };
  AppealSubmit: { decisionId: string };
  AppealDetail: { appealId: string };
  AppealSupplement: { appealId: string };
  AppealEvidence: { appealId: string; evidenceId: string };

  /** `view` is one of the wallet's own views. */
  Wallet: { view?: string; recipient_user_id?: string } | undefined;

  Pinyin: undefined;
  PinyinTable: undefined;
  ChineseExpression: undefined;
  HanziDictionary: undefined;
  HanziHandwriting: undefined;
  HanziRadical: undefined;
  HanziPhoto: { kind: 'camera' | 'library' };
  HanziDetail: { character: string };

  CourseCatalog: { alphabetOnly?: boolean } | undefined;
  CourseStructure: {
    courseId: string;
    origin?: 'chinese-home' | 'chinese-expression' | 'advertising';
    lessonId?: string;
  };
  LessonContent: { lessonId: string; courseId?: string };
  AlphabetLearning: undefined;
  AlphabetTable: undefined;
  AlphabetPractice: undefined;
  SituationalDialogueCourse: { courseId?: string } | undefined;
  SituationalDialogueLesson: { courseId: string; lessonId: string };

  Learning: undefined;
  LearningGames: { courseId?: string; lessonId?: string } | undefined;
  LearningGameLesson: {
    courseId: string;
    lessonId: string;
    /** "learn" when left out; the server knows more modes than the app names. */
    mode?: string;
    attemptId?: string;
    questionKind?: string;
  };
  LearningGamePreferences: undefined;
  ReadingWorkbooks: { letterOnly?: boolean } | undefined;
  ReadingWorkbook: { workbookId: string };
  ReadingRound: { roundId: string; protocol?: 1 | 2 };

  Dictionary: { query?: string } | undefined;
  DictionaryEntry: { entryId: string };
  DictionaryHistory: undefined;
  Knowledge: { contentId: string };
  Bookmarks: undefined;
  WordExplanation: { jobId?: string; explanationId?: string } | undefined;
  WordExplanationHistory: undefined;
  WordExplanationFavorites: undefined;
  ImageTranslation: { jobId?: string; resultId?: string } | undefined;
  ImageTranslationHistory: undefined;
  TranslationFavorites: undefined;
  ProfessionalTranslate: undefined;
  ConversationTranslate: undefined;
  FaceToFaceTranslate: undefined;

  AccountSecurity: undefined;
  LoginMethods: undefined;
  AccountNumber: undefined;
  AccountNumberVerification: { accountNumber: string };
  AccountCredential: { section: 'password' | 'phone' | 'email' };
  AccountDevices: undefined;
  Settings: undefined;
  Theme: undefined;
  LanguageSetting: undefined;
  LanguageSelect: { returnTo?: string } | undefined;

  CourseMap: undefined;
  CourseLessons: undefined;
  Lesson: undefined;
  Wordbooks: undefined;
  WordbookItems: undefined;
  PhraseBook: undefined;
  WordDetail: undefined;
  DailyWords: undefined;
  Dialogue: undefined;
  Review: undefined;
  Shadow: undefined;
  RolePlay: undefined;
  SceneList: undefined;

  NotFound: { path?: string } | undefined;
};

export type AnonymousRoute = keyof AnonymousParams;
export type SignedInRoute = keyof SignedInParams;

/** Every route of the root stack. */
export type RootParams = AnonymousParams & SignedInParams;
export type RootRoute = keyof RootParams;
