import { communityScreens } from '../community/screens';
import { discoveryScreens } from '../discovery/screens';
import { profileScreens } from '../profile/screens';
import { relationshipsScreens } from './screens';

/** All screens of the social routes, whichever feature owns them. */
export const socialScreens = {
  ...discoveryScreens,
  ...profileScreens,
  ...communityScreens,
  ...relationshipsScreens,
};
