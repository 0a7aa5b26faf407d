import type { Backend, Routes } from '../backend';
import { accountRoutes } from './account';
import { identityRoutes } from './identity';
import { pictureRoutes } from './pictures';
import { platformRoutes } from './platform';
import { referralRoutes } from './referrals';

/** One entry per API family. */
export const families: ((app: Routes, backend: Backend) => void)[] = [
  identityRoutes,
  accountRoutes,
  referralRoutes,
  platformRoutes,
  pictureRoutes,
];
