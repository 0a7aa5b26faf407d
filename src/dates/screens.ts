/*
 * Registers the dates screens under their route names and the discover tab, each behind a function
 * that hands over the component when called.
 */
import type { Screens, TabPages } from '../navigation/routes/screenLoader';
import { DatesStackScreen } from './flow/DatesStackScreen';
import { DiscoveryTabScreen } from './meetings/DiscoveryTabScreen';
import { DiscoveryMapScreen } from './place/DiscoveryMapScreen';

export const datesScreens: Screens<'DatesFlow' | 'DatesMap'> = {
  DatesFlow: () => DatesStackScreen,
  DatesMap: () => DiscoveryMapScreen,
};

export const datesTabPages: TabPages<'discover'> = { discover: () => DiscoveryTabScreen };
