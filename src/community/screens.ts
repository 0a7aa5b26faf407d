import {
  notBuilt,
  notBuiltTab,
  type Screens,
  type TabPages,
} from '../navigation/routes/screenLoader';

export const communityScreens: Screens<
  'SocialPost' | 'SocialCompose' | 'SocialPostPhotoLibrary' | 'SocialMyPosts'
> = {
  SocialPost: notBuilt('SocialPost'),
  SocialCompose: notBuilt('SocialCompose'),
  SocialPostPhotoLibrary: notBuilt('SocialPostPhotoLibrary'),
  SocialMyPosts: notBuilt('SocialMyPosts'),
};

export const communityTabPages: TabPages<'community'> = {
  community: notBuiltTab('community'),
};
