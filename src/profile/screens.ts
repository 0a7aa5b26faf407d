import type { Screens, TabPages } from '../navigation/routes/screenLoader';
import { ProfileCoverScreen } from './cover/ProfileCoverScreen';
import { ProfileEditorScreen } from './editor/ProfileEditorScreen';
import { MySocialScreen } from './home/MySocialScreen';
import { ProfilePage } from './tab/ProfilePage';

const editor = () => ProfileEditorScreen;

export const profileScreens: Screens<
  'SocialMe' | 'SocialCover' | 'SocialEditor' | 'SocialField' | 'EditProfile'
> = {
  SocialMe: () => MySocialScreen,
  SocialCover: () => ProfileCoverScreen,
  SocialEditor: editor,
  SocialField: editor,
  EditProfile: editor,
};

export const profileTabPages: TabPages<'profile'> = {
  profile: () => ProfilePage,
};
