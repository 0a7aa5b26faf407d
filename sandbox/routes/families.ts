import type { Backend, Routes } from '../backend';
import { accountRoutes } from './account';
import { advertisingRoutes } from './advertising';
import { alphabetRoutes } from './alphabet';
import { announcementRoutes } from './announcements';
import { chatRoutes } from './chat/chatRoutes';
import { communityRoutes } from './community';
import { contentRoutes } from './content';
import { dateRoutes } from './dates/dateRoutes';
import { discoveryRoutes } from './discovery';
import { imageTranslationRoutes, wordExplanationRoutes } from './explanation';
import { gameRoutes } from './games';
import { hanziRoutes } from './hanzi';
import { identityRoutes } from './identity';
import { learningRoutes } from './learning';
import { mediaRoutes } from './media';
import { pictureRoutes } from './pictures';
import { platformRoutes } from './platform';
import { practiceRoutes } from './practice';
import { readingRoutes } from './reading/readingRoutes';
import { referralRoutes } from './referrals';
import { reportRoutes } from './reports';
import { sessionRoutes } from './sessions';
import { socialRoutes } from './social/socialRoutes';
import { translationRoutes } from './translation';
import { trustRoutes } from './trust';
import { walletRoutes } from './wallet/walletRoutes';

/** One entry per API family. */
export const families: ((app: Routes, backend: Backend) => void)[] = [
  identityRoutes,
  sessionRoutes,
  accountRoutes,
  referralRoutes,
  walletRoutes,
  platformRoutes,
  pictureRoutes,
  socialRoutes,
  chatRoutes,
  discoveryRoutes,
  dateRoutes,
  communityRoutes,
  reportRoutes,
  trustRoutes,
  announcementRoutes,
  mediaRoutes,
  contentRoutes,
  learningRoutes,
  readingRoutes,
  gameRoutes,
  practiceRoutes,
  hanziRoutes,
  alphabetRoutes,
  translationRoutes,
  wordExplanationRoutes,
  imageTranslationRoutes,
  advertisingRoutes,
];
