/*
 * Shows one person of the people list as a single pressable row: photo and facts side by side,
 * then the bio and the interests across the full width. The wording comes from `profileLabels`,
 * which gives an empty string where nothing is known, and the row leaves such a line out. The
 * chevron is only a sign, since the whole row is the button.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { primaryPhoto } from '../../social/api/items';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DistanceLabel } from '../distance/DistanceLabel';
import { DiscoveryPhoto } from './DiscoveryPhoto';
import { dotted, interestName, profileLabels } from './profileLabels';

/**
 * Joins the record to the current language, so the row itself gets finished strings.
 */
const useProfileLabels = (profile: SocialProfileRecord) => profileLabels(profile, useSocialText());

/**
 * Drawn even when there are no interests: the empty text still has `flex: 1` and so holds the
 * chevron at the right end.
 */
function ProfileInterests({ profile }: { readonly profile: SocialProfileRecord }) {
  const t = useSocialText();
  return (
    <Text colorVariant="secondary" style={styles.flexible}>
      {dotted((profile.interests ?? []).map((interest) => interestName(interest, t)))}
    </Text>
  );
}

interface PersonListRowProps {
  readonly profile: SocialProfileRecord;
  readonly onOpen: () => void;
}

export function PersonListRow({ profile, onOpen }: PersonListRowProps) {
  const t = useSocialText();
  const { surface, outlineVariant, semantic } = useTheme().colors;
  const { location, native, learning } = useProfileLabels(profile);
  // Name and age may be missing, and `dotted` skips the gap: "Noy" with 25 gives "Noy · 25",
  // without an age just "Noy". The age is made a string first because `dotted` takes no numbers.
  const { id, display_name: name, age, bio, privacy } = profile;
  // A hidden location acts in two places: `profileLabels` has already left the city out, and
  // `DistanceLabel` is told through `hidden`.
  return (
    <AppPressable
      role="button"
      aria-label={name ?? ''}
      feedback="none"
      onPress={() => onOpen()}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: surface, borderBottomColor: outlineVariant },
        pressed && styles.pressed,
      ]}
    >
      <View style={styles.upper}>
        <DiscoveryPhoto profile={profile} photoId={primaryPhoto(profile)?.id} />
        <View style={styles.facts}>
          <Text variant="h2" bold>
            {dotted([name, age?.toString()])}
          </Text>
          {location !== '' && <Text colorVariant="secondary">{location}</Text>}
          <DistanceLabel profileId={id} hidden={privacy?.location_hidden} />
          {native !== '' && (
            <Text colorVariant="secondary">{`${t('母语', 'ພາສາແມ່')}  ${native}`}</Text>
          )}
          {learning !== '' && (
            <Text colorVariant="accent">{`${t('学习', 'ຮຽນ')}  ${learning}`}</Text>
          )}
        </View>
      </View>
      {bio ? <Text>{bio}</Text> : null}
      <View style={styles.last}>
        <ProfileInterests profile={profile} />
        <ChevronRight size={24} color={semantic.ui.chevron} />
      </View>
    </AppPressable>
  );
}

/**
 * `facts` takes the width that the photo leaves, so long lines wrap beside it and do not push it
 * aside.
 */
const styles = StyleSheet.create({
  row: { padding: 16, paddingBottom: 12, gap: 10, borderBottomWidth: StyleSheet.hairlineWidth },
  pressed: { opacity: 0.8 },
  upper: { flexDirection: 'row', gap: 16 },
  facts: { flex: 1, gap: 2 },
  last: { minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 8 },
  flexible: { flex: 1 },
});
