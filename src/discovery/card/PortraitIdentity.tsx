/*
 * Lays out the text over the photo from top to bottom and leaves out each part that has no data,
 * so the block's height varies from person to person. Labels for languages, place and interests
 * come from shared helpers that are given the translator. Colours are put together once per render
 * with a shadow, and line heights depend on whether a text contains Lao script.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { useFontScale } from '../../design/typography/useFontScale';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { LARGE_TEXT } from '../actions/deckGeometry';
import { cardLocation, interestName, languageChips } from '../people/profileLabels';

/** Who the person is: name, languages, bio, place and interests. */
export const PortraitIdentity = memo(function PortraitIdentity({
  profile,
}: {
  readonly profile: SocialProfileRecord;
}) {
  const t = useSocialText();
  const { mainTabs, stitchDiscovery } = useTheme().colors.semantic;
  const fontScale = useFontScale();
  const { age, bio } = profile;
  const name = profile.display_name ?? '';
  // A missing list is treated as an empty one, so the length check and the mapping below need no
  // further test.
  const interests = profile.interests ?? [];
  // A tall block reaches up to where the scrim is thin.
  const shade = { textShadowColor: mainTabs.overlay, textShadowRadius: 6 };
  // Main lines and lesser lines differ in colour but share the shadow, which keeps both apart from
  // a bright photo.
  const ink = { color: stitchDiscovery.photoInk, ...shade };
  const secondary = { color: stitchDiscovery.photoSecondary, ...shade };
  const tag = [styles.tag, { backgroundColor: mainTabs.glassSubtle }];
  const chips = languageChips(profile, t);
  // An empty string means there is no place to show. It drops the pin tag, and the whole last row
  // goes if there are no interests either.
  const location = cardLocation(profile, t);

  // The age is tested by type, so zero would be shown but null would not. An empty bio has to
  // become null, as React Native takes strings only inside a text element. With large letters the
  // bio is not cut at two lines, so the block can grow tall. Language codes and interest names
  // serve as keys and must not repeat within one person.
  return (
    <View style={styles.lines}>
      <View style={styles.nameLine}>
        <AppText bold style={[styles.name, hasLao(name) && styles.laoName, ink]}>
          {name}
        </AppText>
        {typeof age === 'number' && (
          <AppText style={[styles.age, hasLao(name) && styles.laoAge, ink]}>{age}</AppText>
        )}
      </View>
      {chips.length > 0 && (
        <View style={styles.wrapping}>
          {chips.map(({ code, label }) => (
            <View key={code} style={[styles.tag, { backgroundColor: mainTabs.glass }]}>
              <Text medium style={[styles.chipText, ink]}>
                {label}
              </Text>
            </View>
          ))}
        </View>
      )}
      {bio ? (
        <AppText
          numberOfLines={fontScale > LARGE_TEXT ? undefined : 2}
          style={[styles.bio, hasLao(bio) && styles.laoBio, secondary]}
        >
          {bio}
        </AppText>
      ) : null}
      {(location !== '' || interests.length > 0) && (
        <View style={styles.wrapping}>
          {location !== '' && (
            <View style={tag}>
              <MainTabIcon name="pin" size={11} color={secondary.color} />
              <Text style={[styles.tagText, secondary]}>{location}</Text>
            </View>
          )}
          {interests.map((interest) => (
            <View key={interest.name_zh} style={tag}>
              <Text style={[styles.tagText, secondary]}>{interestName(interest, t)}</Text>
            </View>
          ))}
        </View>
      )}
    </View>
  );
});

/**
 * The Lao styles come later in each style array and so replace only the line height: 26 becomes 43
 * for the name and 17.875 becomes 22 for the bio. The age has only digits, yet it follows the
 * script of the name, because the two share a line and are aligned at its lower end. Tags may
 * shrink and are at most as wide as the row, so a long label wraps inside its tag.
 */
const styles = StyleSheet.create({
  lines: { gap: 8 },
  nameLine: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  name: { flexShrink: 1, fontSize: 26, lineHeight: 26, letterSpacing: -0.65 },
  laoName: { lineHeight: 43 },
  age: { fontSize: 20, lineHeight: 24, opacity: 0.9 },
  laoAge: { lineHeight: 39 },
  wrapping: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  tag: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 14,
    paddingHorizontal: 10,
    paddingVertical: 3,
  },
  chipText: { flexShrink: 1, fontSize: 12, lineHeight: 18 },
  tagText: { flexShrink: 1, fontSize: 11, lineHeight: 17 },
  bio: { fontSize: 13, lineHeight: 17.875 },
  laoBio: { lineHeight: 22 },
});
