/*
 * Draws the deck: the person in front, the next one behind, plates under both and the row of three
 * buttons. The motion hook supplies the styles of the two layers and a scope, which the context
 * passes down to the buttons and which the swipe receives directly. So a press and a swipe begin
 * their actions at the same controller. The height of the deck depends on the measured text of the
 * person in front, which the portraits report back after layout.
 */
import { memo, useCallback, useRef, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { UNSELECTABLE } from '../../platform/browserStyles';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { mainTabShadow } from '../../ui/cards/mainTabSurface';
import { DiscoveryActionButton } from '../actions/DiscoveryActionButton';
import {
  CARD_RADIUS,
  discoveryActionRowStyle,
  discoveryCardHeight,
  discoveryDeckSpacing,
} from '../actions/deckGeometry';
import { GreetingButton } from '../actions/GreetingButton';
import { DiscoveryMotionContext } from '../actions/motionScope';
import { useDiscoveryMotion } from '../actions/useDiscoveryMotion';
import { useDiscoverySwipe } from '../actions/useDiscoverySwipe';
import { DiscoveryFollowButton, type FollowHandle } from './DiscoveryFollowButton';
import { DiscoveryPortrait } from './DiscoveryPortrait';
import { NEXT } from './deckCopy';

interface DiscoveryPersonCardProps {
  readonly profile: SocialProfileRecord;
  readonly nextProfile?: SocialProfileRecord | undefined;
  /** Called when the card has left; exactly false, or a failure, brings it back. */
  readonly onNext: () => boolean | Promise<boolean>;
  readonly onMoving: (moving: boolean) => void;
  readonly busy?: boolean;
  readonly viewportHeight?: number | undefined;
  readonly active?: boolean;
}

/**
 * The person behind is measured too: coming forward, their portrait is not laid out again, and the
 * card has to have their height at once.
 */
function useIdentityHeight(profileId: string) {
  const [measured, setMeasured] = useState<readonly (readonly [string, number])[]>([]);
  const report = useCallback((id: string, height: number) => {
    // A person measured again replaces their old entry, and at most two others are kept. With a, b
    // and c stored, a report for d leaves b, c, d, while a report for b leaves a, c, b. The new
    // entry goes last, so the oldest is the first to drop out.
    setMeasured((before) => [...before.filter(([other]) => other !== id).slice(-2), [id, height]]);
  }, []);
  // Zero until the first layout of this person has been reported. The height is looked up by id,
  // so a report from the card behind does not change the height in use.
  return [measured.find(([id]) => id === profileId)?.[1] ?? 0, report] as const;
}

export const DiscoveryPersonCard = memo(function DiscoveryPersonCard({
  profile,
  nextProfile,
  onNext,
  onMoving,
  busy = false,
  viewportHeight,
  active = true,
}: DiscoveryPersonCardProps) {
  const { pick } = useText();
  const { width } = useWindowDimensions();
  const [identityHeight, reportHeight] = useIdentityHeight(profile.id);
  // Both layers get this one height, so the person behind is laid out at the size of the card in
  // front.
  const height = discoveryCardHeight(viewportHeight, useFontScale(), identityHeight);
  const { scope, frontStyle, rearStyle } = useDiscoveryMotion({
    active,
    width,
    height,
    onNext,
    onMoving,
    sessionCurrent: useAccountScope().isCurrent,
    profileKey: profile.id,
  });
  // Lets the swipe reach the follow button, which alone knows whether one may follow at present.
  const follow = useRef<FollowHandle>(null);
  const swipe = useDiscoverySwipe({
    scope,
    width,
    // Without a mounted button nobody would take the action over, so it is released here and the
    // card is not left locked.
    onLike: (action) => (follow.current ? follow.current.start(action) : action.release()),
  });
  // A locked card already has an action, so both the skip button and the press on the portrait
  // wait until it ends.
  const disabled = scope.locked || !active;

  // One list with the people's ids as keys: the layer behind comes forward without being rebuilt.
  const layers = (nextProfile ? [nextProfile, profile] : [profile]).map((person) => {
    // Compared as objects, so this tells the layers apart within one render. The person in front
    // comes last in the list and is therefore painted on top.
    const isRear = person !== profile;
    return (
      <Animated.View
        key={person.id}
        testID={isRear ? 'discovery-rear-card' : 'discovery-front-card'}
        aria-hidden={isRear}
        style={isRear ? [styles.rear, rearStyle] : [StyleSheet.absoluteFill, frontStyle]}
      >
        <DiscoveryPortrait
          profile={person}
          cardHeight={height}
          preview={isRear}
          disabled={disabled}
          onContentHeight={reportHeight}
        />
      </Animated.View>
    );
  });

  // Only the surface takes the swipe; the buttons lie outside it. Unlike the layers, the greeting
  // and follow buttons are keyed to the person in front, so they start afresh with each one and
  // carry over no pending state or error. The prefix on the second key is needed because siblings
  // may not share a key.
  return (
    <DiscoveryMotionContext value={scope}>
      <View testID="discovery-person-card" style={discoveryDeckSpacing}>
        <View testID="discovery-swipe-surface" {...swipe} style={[UNSELECTABLE, { height }]}>
          <Plates stacked={nextProfile !== undefined} />
          {layers}
        </View>
        <View style={[discoveryActionRowStyle, styles.actions]}>
          <DiscoveryActionButton
            kind="skip"
            label={pick(NEXT)}
            disabled={disabled}
            busy={busy}
            onPress={() => void scope.begin()?.advance('left')}
          />
          <GreetingButton
            key={profile.id}
            profileId={profile.id}
            name={profile.display_name ?? ''}
            presentation="discovery"
          />
          <DiscoveryFollowButton
            key={`follow:${profile.id}`}
            profile={profile}
            swipeActionRef={follow}
          />
        </View>
      </View>
    </DiscoveryMotionContext>
  );
});

/** The edges of further cards, or the bare table behind the last one. */
function Plates({ stacked }: { readonly stacked: boolean }) {
  const { mainTabs, stitchDiscovery } = useTheme().colors.semantic;
  // This plate has the size of the card and shows only once the card moves off it.
  if (!stacked) {
    return <View aria-hidden style={[styles.plate, { backgroundColor: stitchDiscovery.canvas }]} />;
  }
  // Each plate is as tall as the card but pushed down, so just its lower edge shows. On a card 340
  // wide the outer one is 300 wide and 12 lower, the inner one 320 wide and 6 lower. The outer one
  // is drawn first and lies beneath.
  const paper = {
    backgroundColor: stitchDiscovery.surface,
    boxShadow: mainTabShadow('sm', mainTabs.shadow),
  };
  return (
    <>
      <View aria-hidden style={[styles.plate, styles.outerPlate, paper]} />
      <View aria-hidden style={[styles.plate, styles.innerPlate, paper]} />
    </>
  );
}

/**
 * The layers and plates take no touches where they say so, and `box-none` lets touches between the
 * buttons pass through the row while the buttons still get theirs.
 */
const styles = StyleSheet.create({
  rear: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  plate: { ...StyleSheet.absoluteFill, borderRadius: CARD_RADIUS, pointerEvents: 'none' },
  outerPlate: { left: 20, right: 20, top: 12, bottom: -12, opacity: 0.7 },
  innerPlate: { left: 10, right: 10, top: 6, bottom: -6 },
  actions: { pointerEvents: 'box-none' },
});
