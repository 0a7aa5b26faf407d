import type { Backend, Routes } from '../backend';
import { accountRoutes } from './account';
import { advertisingRoutes } from './advertising';
import { chatRoutes } from './chat/chatRoutes';
import { communityRoutes } from './community';
import { contentRoutes } from './content';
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
import { referralRoutes } from './referrals';
import { reportRoutes } from './reports';
import { socialRoutes } from './social/socialRoutes';
import { translationRoutes } from './translation';

/** One entry per API family. */
export const families: ((app: Routes, backend: Backend) => void)[] = [
  identityRoutes,
  accountRoutes,
  referralRoutes,
  platformRoutes,
  pictureRoutes,
  socialRoutes,
  chatRoutes,
  discoveryRoutes,
  communityRoutes,
  reportRoutes,
  mediaRoutes,
  contentRoutes,
  learningRoutes,
  gameRoutes,
  practiceRoutes,
  hanziRoutes,
  translationRoutes,
  wordExplanationRoutes,
  imageTranslationRoutes,
  advertisingRoutes,
];
