import type { Screens, TabPages } from '../navigation/routes/screenLoader';

export const datesScreens: Screens<'DatesFlow' | 'DatesMap'> = {
  DatesFlow: () =>
    (require('./flow/DatesStackScreen') as typeof import('./flow/DatesStackScreen'))
      .DatesStackScreen,
  DatesMap: () =>
    (require('./place/DiscoveryMapScreen') as typeof import('./place/DiscoveryMapScreen'))
      .DiscoveryMapScreen,
};

export const datesTabPages: TabPages<'discover'> = {
  discover: () =>
    (require('./meetings/DiscoveryTabScreen') as typeof import('./meetings/DiscoveryTabScreen'))
      .DiscoveryTabScreen,
};
