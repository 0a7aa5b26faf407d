import type { Screens } from '../navigation/routes/screenLoader';

export const discoveryScreens: Screens<'SocialDiscover' | 'SocialPeople'> = {
  SocialDiscover: () =>
    (require('./session/DiscoveryScreen') as typeof import('./session/DiscoveryScreen'))
      .DiscoveryScreen,
  SocialPeople: () =>
    (require('./session/PeopleDiscoveryScreen') as typeof import('./session/PeopleDiscoveryScreen'))
      .PeopleDiscoveryScreen,
};
