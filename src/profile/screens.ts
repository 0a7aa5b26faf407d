import type { Screens, TabPages } from '../navigation/routes/screenLoader';

const editor = () =>
  (require('./editor/ProfileEditorScreen') as typeof import('./editor/ProfileEditorScreen'))
    .ProfileEditorScreen;

export const profileScreens: Screens<
  'SocialMe' | 'SocialCover' | 'SocialEditor' | 'SocialField' | 'EditProfile'
> = {
  SocialMe: () =>
    (require('./home/MySocialScreen') as typeof import('./home/MySocialScreen')).MySocialScreen,
  SocialCover: () =>
    (require('./cover/ProfileCoverScreen') as typeof import('./cover/ProfileCoverScreen'))
      .ProfileCoverScreen,
  SocialEditor: editor,
  SocialField: editor,
  EditProfile: editor,
};

export const profileTabPages: TabPages<'profile'> = {
  profile: () => (require('./tab/ProfilePage') as typeof import('./tab/ProfilePage')).ProfilePage,
};
