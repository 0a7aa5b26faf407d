import { notBuilt, type Screens } from '../navigation/routes/screenLoader';

const editor = notBuilt('SocialEditor');

export const relationshipsScreens: Screens<
  | 'SocialProfile'
  | 'SocialEditor'
  | 'SocialField'
  | 'EditProfile'
  | 'SocialPreferences'
  | 'SocialRelationships'
  | 'SocialReports'
> = {
  SocialProfile: notBuilt('SocialProfile'),
  SocialEditor: editor,
  SocialField: editor,
  EditProfile: editor,
  SocialPreferences: notBuilt('SocialPreferences'),
  SocialRelationships: notBuilt('SocialRelationships'),
  SocialReports: notBuilt('SocialReports'),
};
