import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { PictureView } from '../../platform/PictureView';
import { useSocialText } from '../../social/kit/useSocialText';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { AppPressable } from '../../ui/pressable/AppPressable';
import type { OwnProfile } from '../fields/profileFields';
import { ProfileCoverMedia } from '../visuals/ProfileCoverMedia';
import { ProfileHomeGradient } from '../visuals/ProfileHomeGradient';
import { ProfileIdentity } from './ProfileIdentity';
import { ProfileShortcuts } from './ProfileShortcuts';
import { ProfileSocialStats } from './ProfileSocialStats';

interface ProfileHeadProps {
  readonly profile: OwnProfile;
  readonly isAuthenticated: boolean;
  readonly hasPresentation: boolean;
  readonly accountId: string | null;
  readonly verified: boolean;
  readonly name: string | undefined;
  readonly coverHeight: number;
  readonly onMenu: () => void;
  readonly onHistory: () => void;
}

/** All that stands above the content tabs. Scrolling does not draw it again. */
export const ProfileHead = memo(function ProfileHead({
  isAuthenticated,
  hasPresentation,
  coverHeight,
  onMenu,
  onHistory,
  ...identity
}: ProfileHeadProps) {
  const t = useSocialText();
  const navigation = useSocialNavigation();
  const signIn = useSignInRequest();

  /** While a session is being restored the control waits. */
  const guarded = (action: () => void) => () => {
    if (isAuthenticated) action();
    else if (!hasPresentation) signIn();
  };
  const openList = (kind: 'following' | 'followers') =>
    guarded(() => navigation.navigate('SocialRelationships', { kind }));

  return (
    <>
      <AppPressable
        role="button"
        feedback="none"
        aria-label={t('查看封面', 'ເບິ່ງຮູບໜ້າປົກ')}
        testID="profile-cover"
        onPress={guarded(() => navigation.navigate('SocialCover'))}
        style={{ height: coverHeight }}
      >
        <ProfileCoverMedia
          cover={identity.profile?.cover}
          fallback={
            <PictureView
              source={require('../../../assets/main-tabs/profile-cover.jpg')}
              contentFit="cover"
              style={StyleSheet.absoluteFill}
            />
          }
        />
        <ProfileHomeGradient kind="shade" />
      </AppPressable>
      <ProfileIdentity {...identity} onEdit={guarded(() => navigation.navigate('SocialEditor'))}>
        <ProfileSocialStats
          authenticated={isAuthenticated}
          hasPresentation={hasPresentation}
          onPosts={guarded(() => navigation.navigate('SocialMyPosts'))}
          onFollowing={openList('following')}
          onFollowers={openList('followers')}
        />
      </ProfileIdentity>
      <ProfileShortcuts
        wallet={guarded(() => navigation.navigate('Wallet'))}
        history={onHistory}
        partners={openList('following')}
        all={onMenu}
        publish={guarded(() => navigation.navigate('SocialCompose'))}
        meet={guarded(() => navigation.navigate('DatesFlow', { page: 'create' }))}
      />
    </>
  );
});
