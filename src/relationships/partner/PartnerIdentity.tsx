/*
 * Draws who the profile belongs to: the avatar, and apart from it the name, the bio and a row of
 * chips. The two exported components share no state and are fed by the same kind of record. A
 * press on the avatar is reported as a photo selection, and showing the photo is left to the
 * caller.
 */
import MapPin from 'lucide-react-native/icons/map-pin';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { socialImageUrl } from '../../core/images/socialImages';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DistanceLabel } from '../../discovery/distance/DistanceLabel';
import { ProfileGradient } from '../../discovery/posts/ProfileGradient';
import { ProtectedMedia } from '../../discovery/posts/ProtectedMedia';
import { initialOf, joined } from '../../profile/fields/profileFields';
import { primaryPhoto } from '../../social/api/items';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { factTexts, isOwnProfile, type MediaSelection } from './partnerFacts';
import { partnerProfileStyles } from './partnerProfileStyles';

interface PartnerAvatarProps {
  readonly profile: SocialProfileRecord;
  /**
   * Merged after the shared avatar style, so its values win over that one; the colours set last
   * win over both.
   */
  readonly place: ViewStyle;
  /**
   * Receives the kind and id rather than the photo itself, so the receiver looks it up in its own
   * current profile.
   */
  readonly onOpen: (selection: MediaSelection) => void;
}

export function PartnerAvatar({ profile, place, onOpen }: PartnerAvatarProps) {
  const t = useSocialText();
  const { surface, avatarStart } = useTheme().colors.semantic.partnerProfile;
  // Without a primary photo the button is disabled and the initial stands on a gradient. That
  // initial ignores the system text size and stays at 60.
  const photo = primaryPhoto(profile);
  return (
    <AppPressable
      role="button"
      feedback="none"
      aria-label={t('查看头像', 'ເບິ່ງຮູບໂປຣໄຟລ໌')}
      testID="partner-avatar"
      disabled={!photo}
      onPress={() => photo && onOpen({ kind: 'photo', id: photo.id })}
      style={[
        partnerProfileStyles.avatar,
        place,
        { borderColor: surface, backgroundColor: avatarStart },
      ]}
    >
      {photo ? (
        <ProtectedMedia
          path={socialImageUrl(photo, 'feed')}
          label={profile.display_name ?? ''}
          priority="critical"
        />
      ) : (
        <>
          <ProfileGradient kind="avatar" />
          <Text bold allowFontScaling={false} style={[styles.initial, { color: surface }]}>
            {initialOf(profile.display_name)}
          </Text>
        </>
      )}
    </AppPressable>
  );
}

/**
 * A bio that is null or an empty string gives way to the "not filled in" words, since `||` catches
 * both.
 */
export function PartnerIdentity({ profile }: { readonly profile: SocialProfileRecord }) {
  const t = useSocialText();
  const { ink, secondary, fill } = useTheme().colors.semantic.partnerProfile;
  // One list feeds the chips and, joined, the label of their row, so both tell the same facts in
  // the same order. The distance is not part of that label.
  const facts = factTexts(profile, t);
  const chip = [styles.chip, { backgroundColor: fill }];
  const chipText = [styles.chipText, { color: secondary }];
  // The distance chip comes last, and only for someone else's profile. An absent privacy object
  // counts as not hidden, so the chip is shown then too.
  return (
    <>
      <View style={styles.words}>
        <Text
          role="heading"
          bold
          center
          testID="partner-name"
          style={[styles.name, { color: ink }]}
        >
          {profile.display_name}
        </Text>
        <Text center testID="partner-bio" style={[styles.bio, { color: secondary }]}>
          {profile.bio || t('暂未填写简介', 'ຍັງບໍ່ມີຄຳແນະນຳ')}
        </Text>
      </View>
      <View testID="partner-facts" aria-label={joined(facts)} style={partnerProfileStyles.chips}>
        {facts.map((fact, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a gender and a country can read the same.
          <View key={place} style={chip}>
            <Text center style={chipText}>
              {fact}
            </Text>
          </View>
        ))}
        {!isOwnProfile(profile) && !profile.privacy?.location_hidden && (
          <View style={chip}>
            <MapPin size={14} color={secondary} />
            <DistanceLabel profileId={profile.id} style={chipText} />
          </View>
        )}
      </View>
    </>
  );
}

/**
 * A chip is at most as wide as its row and its text may shrink, so a long fact wraps inside the
 * chip. The least height of 28 is one text line of 20 plus 4 of padding above and below.
 */
const styles = StyleSheet.create({
  initial: { fontSize: 60, lineHeight: 84 },
  words: { gap: 4 },
  name: { fontSize: 24, lineHeight: 34 },
  bio: { fontSize: 15, lineHeight: 23 },
  chip: {
    maxWidth: '100%',
    minHeight: 28,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 18,
  },
  chipText: { flexShrink: 1, fontSize: 13, lineHeight: 20 },
});
