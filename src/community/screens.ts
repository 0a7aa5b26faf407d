import type { Screens, TabPages } from '../navigation/routes/screenLoader';

export const communityScreens: Screens<
  'SocialPost' | 'SocialCompose' | 'SocialPostPhotoLibrary' | 'SocialMyPosts'
> = {
  SocialPost: () =>
    (require('./comments/PostDetailScreen') as typeof import('./comments/PostDetailScreen'))
      .PostDetailScreen,
  SocialCompose: () =>
    (require('./composer/ComposePostScreen') as typeof import('./composer/ComposePostScreen'))
      .ComposePostScreen,
  SocialPostPhotoLibrary: () =>
    (
      require('./library/PostPhotoSelectionScreen') as typeof import('./library/PostPhotoSelectionScreen')
    ).PostPhotoSelectionScreen,
  SocialMyPosts: () =>
    (require('./myPosts/MyPostsScreen') as typeof import('./myPosts/MyPostsScreen')).MyPostsScreen,
};

export const communityTabPages: TabPages<'community'> = {
  community: () =>
    (require('./feed/CommunityScreen') as typeof import('./feed/CommunityScreen')).CommunityScreen,
};
