import { notBuilt, type Screens, type TabPages } from '../navigation/routes/screenLoader';

export const datesScreens: Screens<'DatesFlow' | 'DatesMap'> = {
  DatesFlow: notBuilt('DatesFlow'),
  DatesMap: notBuilt('DatesMap'),
};

export const datesTabPages: TabPages<'discover'> = {
  discover: () =>
    (require('./meetings/DiscoveryTabScreen') as typeof import('./meetings/DiscoveryTabScreen'))
      .DiscoveryTabScreen,
};
