import {
  notBuilt,
  notBuiltTab,
  type Screens,
  type TabPages,
} from '../navigation/routes/screenLoader';

export const profileScreens: Screens<'SocialMe' | 'SocialCover'> = {
  SocialMe: notBuilt('SocialMe'),
  SocialCover: notBuilt('SocialCover'),
};

export const profileTabPages: TabPages<'profile'> = {
  profile: notBuiltTab('profile'),
};
