import UserRound from 'lucide-react-native/icons/user-round';
import { StyleSheet, View } from 'react-native';
import { type SocialImageVariant, socialImageUrl } from '../../core/images/socialImages';
import { useTheme } from '../../design/theme/ThemeProvider';
import { ProtectedMedia } from '../../discovery/posts/ProtectedMedia';
import { primaryPhoto } from '../../social/api/items';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { initialOf } from '../fields/profileFields';
import { ProfileHomeGradient } from './ProfileHomeGradient';

type Person = Pick<SocialProfileRecord, 'photos' | 'display_name'>;

const circle = (size: number) => ({ width: size, height: size, borderRadius: size / 2 });

interface MySocialAvatarProps {
  readonly profile: Person;
  readonly size?: number;
  readonly variant?: SocialImageVariant;
}

/** The primary photo of a profile, else the first letter of its name. */
export function MySocialAvatar({ profile, size = 80, variant = 'original' }: MySocialAvatarProps) {
  const { surfaceContainer } = useTheme().colors;
  const photo = primaryPhoto(profile);
  return (
    <View style={[styles.avatar, circle(size), { backgroundColor: surfaceContainer }]}>
      {photo ? (
        <ProtectedMedia
          small
          path={socialImageUrl(photo, variant)}
          label={profile.display_name ?? ''}
          surfaceColor={surfaceContainer}
          priority={variant === 'avatar' ? 'critical' : undefined}
        />
      ) : (
        <Text variant="h1" bold colorVariant="accent" allowFontScaling={false}>
          {initialOf(profile.display_name) ?? '?'}
        </Text>
      )}
    </View>
  );
}

interface OwnAvatarProps {
  readonly profile: Person | null | undefined;
  readonly size: number;
  readonly letterSize: number;
}

/** On the tab and in the menu: without a photo a letter or a figure stands on the gradient. */
export function OwnAvatar({ profile, size, letterSize }: OwnAvatarProps) {
  const { surface } = useTheme().colors.semantic.myProfileHome;
  if (profile && primaryPhoto(profile)) {
    return <MySocialAvatar profile={profile} size={size} variant="avatar" />;
  }
  const initial = initialOf(profile?.display_name);
  const letter = { color: surface, fontSize: letterSize, lineHeight: letterSize + 10 };
  return (
    <View aria-hidden style={[styles.avatar, circle(size)]}>
      <ProfileHomeGradient kind="avatar" />
      <View>
        {initial ? (
          <Text bold allowFontScaling={false} style={letter}>
            {initial}
          </Text>
        ) : (
          <UserRound size={letterSize + 4} color={surface} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  avatar: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
