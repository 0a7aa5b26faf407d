/*
 * Ties each relationship route to the function that returns its component. The components are
 * imported at the top, so calling such a function loads nothing further; the route names are the
 * keys that navigation uses and can differ from the component names.
 */
import type { Screens } from '../navigation/routes/screenLoader';
import { RelationshipsScreen } from './lists/RelationshipsScreen';
import { SocialProfileScreen } from './partner/PartnerProfileScreen';
import { PreferencesScreen } from './preferences/PreferencesScreen';
import { SocialReportsScreen } from './reports/SocialReportsScreen';

export const relationshipsScreens: Screens<
  'SocialProfile' | 'SocialPreferences' | 'SocialRelationships' | 'SocialReports'
> = {
  SocialProfile: () => SocialProfileScreen,
  SocialPreferences: () => PreferencesScreen,
  SocialRelationships: () => RelationshipsScreen,
  SocialReports: () => SocialReportsScreen,
};
