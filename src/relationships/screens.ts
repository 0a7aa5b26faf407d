import type { Screens } from '../navigation/routes/screenLoader';

export const relationshipsScreens: Screens<
  'SocialProfile' | 'SocialPreferences' | 'SocialRelationships' | 'SocialReports'
> = {
  SocialProfile: () =>
    (require('./partner/PartnerProfileScreen') as typeof import('./partner/PartnerProfileScreen'))
      .SocialProfileScreen,
  SocialPreferences: () =>
    (require('./preferences/PreferencesScreen') as typeof import('./preferences/PreferencesScreen'))
      .PreferencesScreen,
  SocialRelationships: () =>
    (require('./lists/RelationshipsScreen') as typeof import('./lists/RelationshipsScreen'))
      .RelationshipsScreen,
  SocialReports: () =>
    (require('./reports/SocialReportsScreen') as typeof import('./reports/SocialReportsScreen'))
      .SocialReportsScreen,
};
