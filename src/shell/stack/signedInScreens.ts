/*
 * Builds the table that leads from each signed-in route name to a function returning its
 * component. The shell's own routes come first and the tables of the features are spread over
 * them. A name present in two tables silently takes the loader of the later one, so names must
 * stay distinct across features. The navigator can pass a loader as `getComponent`, as the shell's
 * screen test does.
 */
import { accountScreens } from '../../account/screens';
import { alphabetScreens } from '../../alphabet/screens';
import { catalogScreens } from '../../catalog/screens';
import { chatScreens } from '../../chat/screens';
import { coursesScreens } from '../../courses/screens';
import { datesScreens } from '../../dates/screens';
import { explanationScreens } from '../../explanation/screens';
import { gamesScreens } from '../../games/screens';
import { hanziScreens } from '../../hanzi/screens';
import { learningScreens } from '../../learning/screens';
import type { SignedInRoute } from '../../navigation/routes/params';
import type { Screens } from '../../navigation/routes/screenLoader';
import { importedScreens } from '../../navigation/routes/UnavailablePage';
import { noticesScreens } from '../../notices/screens';
import { pinyinScreens } from '../../pinyin/screens';
import { readingScreens } from '../../reading/screens';
import { socialScreens } from '../../relationships/socialScreens';
import { translationScreens } from '../../translation/screens';
import { walletScreens } from '../../wallet/screens';
import { TabNavigator } from '../tabs/TabNavigator';
import {
  CommunityEntryScreen,
  DiscoveryEntryScreen,
  LearningEntryScreen,
  MessagesEntryScreen,
  ProfileEntryScreen,
} from './EntryScreens';
import { NotFoundScreen } from './NotFoundScreen';

/**
 * The constant assertion keeps the exact route names as keys instead of widening them, so the
 * combined table can be checked against the route type.
 */
const shellScreens = {
  // Each loader here hands out a component that is already imported, so repeated calls give the
  // same reference.
  MainTabs: () => TabNavigator,
  LearningEntry: () => LearningEntryScreen,
  MessagesEntry: () => MessagesEntryScreen,
  DiscoveryEntry: () => DiscoveryEntryScreen,
  ProfileEntry: () => ProfileEntryScreen,
  SocialCommunity: () => CommunityEntryScreen,
  // The app has no such exercises; their pages say so.
  Shadow: () => importedScreens.Shadow,
  // The imported table is read when the loader is called, not while this module is being
  // evaluated.
  RolePlay: () => importedScreens.RolePlay,
  NotFound: () => NotFoundScreen,
} as const;

/** For every session that is not anonymous. */
export const signedInScreens: Screens<SignedInRoute> = {
  ...shellScreens,
  ...accountScreens,
  ...learningScreens,
  ...pinyinScreens,
  ...hanziScreens,
  ...coursesScreens,
  ...translationScreens,
  ...explanationScreens,
  ...chatScreens,
  ...datesScreens,
  ...gamesScreens,
  ...readingScreens,
  ...alphabetScreens,
  ...socialScreens,
  ...walletScreens,
  ...noticesScreens,
  ...catalogScreens,
};
