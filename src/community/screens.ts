import type { Screens, TabPages } from '../navigation/routes/screenLoader';
import { PostDetailScreen } from './comments/PostDetailScreen';
import { ComposePostScreen } from './composer/ComposePostScreen';
import { CommunityScreen } from './feed/CommunityScreen';
import { PostPhotoSelectionScreen } from './library/PostPhotoSelectionScreen';
import { MyPostsScreen } from './myPosts/MyPostsScreen';

export const communityScreens: Screens<
  'SocialPost' | 'SocialCompose' | 'SocialPostPhotoLibrary' | 'SocialMyPosts'
> = {
  SocialPost: () => PostDetailScreen,
  SocialCompose: () => ComposePostScreen,
  SocialPostPhotoLibrary: () => PostPhotoSelectionScreen,
  SocialMyPosts: () => MyPostsScreen,
};

export const communityTabPages: TabPages<'community'> = {
  community: () => CommunityScreen,
};
