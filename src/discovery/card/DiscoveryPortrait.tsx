/*
 * Draws one person's card face as a single pressable that opens their profile. The outer part
 * handles the press and the frame; the inner, memoised part stacks photo, scrim, badge and
 * identity text. The text block is measured after layout, and its height goes two ways: into local
 * state, to size the photo's placeholder, and up to the owner, who may derive the card's height
 * from it.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useReadVisibilitySource } from '../../core/query';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { mainTabShadow } from '../../ui/cards/mainTabSurface';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { CARD_RADIUS, LARGE_TEXT } from '../actions/deckGeometry';
import { DistanceLabel } from '../distance/DistanceLabel';
import { PortraitIdentity } from './PortraitIdentity';
import { PortraitPhoto } from './PortraitPhoto';
import { PortraitScrim } from './PortraitScrim';
import { useStillPress } from './useStillPress';

interface DiscoveryPortraitProps {
  readonly profile: SocialProfileRecord;
  readonly cardHeight: number;
  /** Only a picture of the portrait: it takes no press and has no badge. */
  readonly preview?: boolean;
  readonly disabled?: boolean;
  readonly onContentHeight?: ((profileId: string, height: number) => void) | undefined;
}

/**
 * `disabled` is taken out here and not passed on to the content. Locking and unlocking the card
 * thus renders only the frame again, and not the photo and text.
 */
export function DiscoveryPortrait({
  disabled = false,
  preview = false,
  ...content
}: DiscoveryPortraitProps) {
  const { id } = content.profile;
  const name = content.profile.display_name ?? '';
  const t = useSocialText();
  const { mainTabs, stitchDiscovery } = useTheme().colors.semantic;
  const navigation = useSocialNavigation();
  const visibility = useReadVisibilitySource();
  const { handlers, hasMoved } = useStillPress();

  function open(): void {
    // A drag over the card can still end as a press, so one that has moved opens nothing.
    // Visibility is read at the press, without a subscription, so its changes cause no render
    // here.
    if (hasMoved() || !visibility.getSnapshot()) return;
    navigation.navigate('SocialProfile', { profileId: id });
  }

  return (
    <AppPressable
      {...handlers}
      role="button"
      accessible={!preview}
      aria-hidden={preview}
      aria-label={t(`查看${name}的资料`, `ເບິ່ງໂປຣໄຟລ໌ ${name}`)}
      disabled={preview || disabled}
      feedback="none"
      stateColor={stitchDiscovery.photoInk}
      onPress={open}
      style={[
        styles.frame,
        {
          height: content.cardHeight,
          backgroundColor: stitchDiscovery.photoBackground,
          boxShadow: mainTabShadow('xl', mainTabs.portraitShadow),
        },
      ]}
    >
      <DiscoveryPortraitContent {...content} preview={preview} />
    </AppPressable>
  );
}

/**
 * The memo holds only while the props keep their identity, so `onContentHeight` should be a stable
 * function.
 */
const DiscoveryPortraitContent = memo(function DiscoveryPortraitContent({
  profile,
  cardHeight,
  preview,
  onContentHeight,
}: Omit<DiscoveryPortraitProps, 'disabled'>) {
  // Starts at zero, so the first render gives the placeholder more room than it has after the text
  // is measured.
  const [identityHeight, setIdentityHeight] = useState(0);
  const { scrim } = useTheme().colors.semantic.mainTabs;
  const isLarge = useFontScale() > LARGE_TEXT;
  // The placeholder gets what the text leaves free: a card of 500 with 150 of text gives 500 - 150
  // - 88 = 262. With 400 of text only 12 would remain, and the floor of 64 applies.
  return (
    <View style={styles.content}>
      <PortraitPhoto
        profile={profile}
        placeholderHeight={Math.max(64, cardHeight - identityHeight - 88)}
      />
      <PortraitScrim height={cardHeight} />
      {isLarge && <View style={[styles.veil, { backgroundColor: scrim }]} />}
      {!preview && !profile.privacy?.location_hidden && <Badge profile={profile} />}
      <View
        style={styles.identity}
        onLayout={({ nativeEvent }) => {
          // Rounded up, so that a height of 120.3 counts as 121 and the text is not given too
          // little room. The block hangs from the bottom edge and has no height of its own set, so
          // a change in the card's height does not alter this measure and the two do not chase
          // each other.
          const height = Math.ceil(nativeEvent.layout.height);
          setIdentityHeight(height);
          // Reported with the id, because the portraits in front and behind may share one
          // callback.
          onContentHeight?.(profile.id, height);
        }}
      >
        <PortraitIdentity profile={profile} />
      </View>
    </View>
  );
});

/**
 * Distance and online state share this badge, so a person who hides their location shows neither.
 * The online part needs exactly true: a missing value leaves it out, together with its divider.
 */
function Badge({ profile }: { readonly profile: SocialProfileRecord }) {
  const t = useSocialText();
  const { mainTabs, stitchDiscovery } = useTheme().colors.semantic;
  const label = [styles.badgeText, { color: stitchDiscovery.photoInk }];
  return (
    <View style={styles.badgePlace}>
      <View style={[styles.badge, { backgroundColor: mainTabs.overlay }]}>
        <MainTabIcon name="pin" size={14} color={stitchDiscovery.photoInk} />
        <DistanceLabel profileId={profile.id} style={label} />
        {profile.peer_online === true && (
          <>
            <View style={[styles.divider, { backgroundColor: mainTabs.ring }]} />
            <View style={[styles.dot, { backgroundColor: mainTabs.greenEnd }]} />
            <Text style={label}>{t('在线', 'ອອນລາຍ')}</Text>
          </>
        )}
      </View>
    </View>
  );
}

/**
 * The frame clips the photo and scrim to its rounded corners. The badge is as wide as its content,
 * up to the full width of its place, and its texts may shrink, so a long label stays within the
 * card.
 */
const styles = StyleSheet.create({
  frame: { borderRadius: CARD_RADIUS, overflow: 'hidden' },
  // Nothing in it can be touched, so a browser neither selects its text nor drags its picture.
  content: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  // Large letters cover the whole photo, also its middle, where the scrim is thinnest.
  veil: { ...StyleSheet.absoluteFill, opacity: 0.4 },
  identity: { position: 'absolute', left: 16, right: 16, bottom: 86 },
  badgePlace: { position: 'absolute', top: 14, left: 14, right: 14, alignItems: 'flex-start' },
  badge: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    borderRadius: 999,
    paddingHorizontal: 11,
    paddingVertical: 5,
  },
  badgeText: { flexShrink: 1, fontSize: 12, lineHeight: 18, fontWeight: '500' },
  divider: { width: 1, height: 12, marginHorizontal: 2 },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
