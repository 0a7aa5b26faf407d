import type { Screens } from '../navigation/routes/screenLoader';
import { DiscoveryScreen } from './session/DiscoveryScreen';
import { PeopleDiscoveryScreen } from './session/PeopleDiscoveryScreen';

export const discoveryScreens: Screens<'SocialDiscover' | 'SocialPeople'> = {
  SocialDiscover: () => DiscoveryScreen,
  SocialPeople: () => PeopleDiscoveryScreen,
};
