/*
 * Draws one button of the discovery action row, either a circle with an icon or a wide pill with
 * icon and label, and shrinks it a little while it is pressed. The kind picks the glyph, its size
 * and its theme colour, and the test IDs are built from it. Being disabled and being busy merge
 * into one off state, which blocks the press and also sends the scale back to 1. While busy, the
 * icon is handed to the loading indicator as its fallback.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { mainTabShadow } from '../../ui/cards/mainTabSurface';
import { AppGradient } from '../../ui/gradient/AppGradient';
import { useReducedMotion } from '../../ui/overlays/useReducedMotion';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { DISCOVERY_ACTION_METRICS } from './deckGeometry';

/**
 * The colour is a key into the theme's mainTabs palette, not a colour value, so a name added here
 * must exist there.
 */
const KINDS = {
  skip: { glyph: 'close', size: 24, color: 'secondary' },
  follow: { glyph: 'heart', size: 24, color: 'coral' },
  greeting: { glyph: 'chat', size: 20, color: 'onAccent' },
} as const;

interface DiscoveryActionButtonProps {
  readonly kind: keyof typeof KINDS;
  readonly label: string;
  /**
   * Without a handler a press does nothing, yet the button is not switched off by that; it takes
   * disabled or busy to do so.
   */
  readonly onPress?: (() => void) | undefined;
  readonly disabled?: boolean | undefined;
  readonly busy?: boolean | undefined;
}

/**
 * The two handlers go to the pressable, while the scale goes to the animated view around it, so
 * that background, shadow and label shrink as one.
 */
function usePressScale(isOff: boolean) {
  const reduced = useReducedMotion();
  // The lazy initialiser keeps one animated value for the life of the button; a new one on a later
  // render would cut a running animation off from the view.
  const [scale] = useState(() => new Animated.Value(1));
  function scaleTo(toValue: number): void {
    // With reduced motion the duration is 0 and the scale jumps to its target. A new timing on the
    // same value takes over from one still running, so a quick tap grows back from wherever the
    // shrinking had got to.
    Animated.timing(scale, {
      ...BACKGROUND_ANIMATION,
      toValue,
      duration: reduced ? 0 : 80,
    }).start();
  }
  // A button that is switched off under the finger never hears of the lift.
  const restore = useEffectEvent(() => scaleTo(1));
  useEffect(() => {
    if (isOff) restore();
  }, [isOff]);
  return { scale, onPressIn: () => scaleTo(0.92), onPressOut: () => scaleTo(1) };
}

export function DiscoveryActionButton({
  kind,
  label,
  onPress,
  disabled = false,
  busy = false,
}: DiscoveryActionButtonProps) {
  const { mainTabs } = useTheme().colors.semantic;
  const isOff = disabled || busy;
  const { scale, ...press } = usePressScale(isOff);
  const { glyph, size } = KINDS[kind];
  const color = mainTabs[KINDS[kind].color];
  // The greeting is the one kind that shows its label; for the other two it is passed on as the
  // accessible name alone.
  const isPill = kind === 'greeting';
  const testID = `discovery-action-${kind}`;
  const icon = (
    <MainTabIcon
      name={glyph}
      size={size}
      color={color}
      strokeWidth={2.25}
      testID={`${testID}-icon`}
    />
  );

  return (
    <Animated.View style={[isPill && styles.wide, { transform: [{ scale }] }]}>
      <AppPressable
        {...press}
        testID={testID}
        role="button"
        aria-label={label}
        aria-disabled={isOff}
        aria-busy={busy}
        disabled={isOff}
        feedback="none"
        onPress={() => onPress?.()}
        style={[
          styles.button,
          isPill ? styles.pill : styles.circle,
          {
            backgroundColor: isPill ? mainTabs.coral : mainTabs.portraitControl,
            boxShadow: mainTabShadow('lg', isPill ? mainTabs.greetingShadow : mainTabs.shadow),
          },
        ]}
      >
        {isPill && (
          <View style={styles.gradient}>
            <AppGradient start={mainTabs.coral} end={mainTabs.coralEnd} />
          </View>
        )}
        <View>
          {busy ? (
            <DelayedActivityIndicator color={color} fallback={icon} testID={`${testID}-loading`} />
          ) : (
            icon
          )}
        </View>
        {isPill && (
          // The row lies inside the card: a label that wrapped would push the buttons over its edge.
          <Text
            bold
            numberOfLines={1}
            adjustsFontSizeToFit
            maxFontSizeMultiplier={1.2}
            style={[styles.label, { color }]}
          >
            {label}
          </Text>
        )}
      </AppPressable>
    </Animated.View>
  );
}

const { size: SIZE, greetingMaxWidth } = DISCOVERY_ACTION_METRICS;

/**
 * The radius is half of the 48-point size, which gives a button at its minimum height fully round
 * ends.
 */
const styles = StyleSheet.create({
  wide: { flex: 1, maxWidth: greetingMaxWidth },
  button: {
    minHeight: SIZE,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIZE / 2,
  },
  circle: { width: SIZE, paddingVertical: 10 },
  pill: { gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
  gradient: { ...StyleSheet.absoluteFill, borderRadius: SIZE / 2, overflow: 'hidden' },
  label: { flexShrink: 1, fontSize: 15, lineHeight: 22.5 },
});
