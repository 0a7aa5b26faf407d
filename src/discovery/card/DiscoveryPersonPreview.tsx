/*
 * Shows the deck without motion, swipe or working buttons, built from the same portrait, spacing
 * and height rule as the live card. With no motion context around it, nothing here can begin an
 * action, and the buttons are disabled outright.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useFontScale } from '../../design/typography/useFontScale';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { DiscoveryActionButton } from '../actions/DiscoveryActionButton';
import {
  discoveryActionRowStyle,
  discoveryCardHeight,
  discoveryDeckSpacing,
} from '../actions/deckGeometry';
import { GREET } from '../actions/GreetingFailureDialog';
import { DiscoveryPortrait } from './DiscoveryPortrait';
import { FOLLOW, NEXT } from './deckCopy';

interface DiscoveryPersonPreviewProps {
  readonly profile: SocialProfileRecord;
  readonly nextProfile?: SocialProfileRecord | undefined;
  readonly viewportHeight?: number | undefined;
}

/** A still copy of the card. */
export const DiscoveryPersonPreview = memo(function DiscoveryPersonPreview({
  profile,
  nextProfile,
  viewportHeight,
}: DiscoveryPersonPreviewProps) {
  const { pick } = useText();
  // No measured text height is passed, as nothing is reported back here; the height follows from
  // the viewport and the font scale alone.
  const height = discoveryCardHeight(viewportHeight, useFontScale());
  // The next person is placed absolutely and drawn first, so they take no room in the layout and
  // lie under the front portrait.
  return (
    <View testID="partner-location-preview-card" style={discoveryDeckSpacing}>
      <View style={{ height }}>
        {nextProfile && (
          <View style={styles.rear}>
            <DiscoveryPortrait preview profile={nextProfile} cardHeight={height} />
          </View>
        )}
        <DiscoveryPortrait preview profile={profile} cardHeight={height} />
      </View>
      <View style={discoveryActionRowStyle}>
        <DiscoveryActionButton disabled kind="skip" label={pick(NEXT)} />
        <DiscoveryActionButton disabled kind="greeting" label={pick(GREET)} />
        <DiscoveryActionButton disabled kind="follow" label={pick(FOLLOW)} />
      </View>
    </View>
  );
});

/**
 * The shift comes after the scale and is scaled with it: -10 moves the card up by 9.6.
 */
const styles = StyleSheet.create({
  rear: { ...StyleSheet.absoluteFill, transform: [{ scale: 0.96 }, { translateY: -10 }] },
});
