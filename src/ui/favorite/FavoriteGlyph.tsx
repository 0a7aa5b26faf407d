/*
 * Draws the mark of a favorite button: an outline and a filled shape that cross-fade, with a
 * spinner stacked above them. Three animated values carry the state: one for saved, one for
 * waiting and one for the scale of the pulse. The waiting value fades the marks out while the
 * spinner comes in. With motion reduced, the fades take no time, and neither the spin nor the
 * pulse runs. At the trailing edge of a top app bar the whole glyph also shifts to end on the
 * gutter.
 */
import Bookmark from 'lucide-react-native/icons/bookmark';
import LoaderCircle from 'lucide-react-native/icons/loader-circle';
import Star from 'lucide-react-native/icons/star';
import { use, useEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import {
  BACKGROUND_ANIMATION,
  usePlaybackCycle,
  usePlaybackMotion,
} from '../../design/playback/playbackMotion';
import { useTheme } from '../../design/theme/ThemeProvider';
import { TopAppBarEdgeContext } from '../edge/edgeContext';
import { lucideTrailingInset } from '../edge/edgeStyle';
import { FAVORITE_MOTION } from './favoriteStatus';

const { pressIn, pressOut, transition, emphasis: pulse } = FAVORITE_MOTION;
const SPIN_MS = 800;

interface FavoriteGlyphProps {
  selected: boolean;
  /** Shows the spinner. */
  loading: boolean;
  /** A write runs, whether or not it shows. */
  pending?: boolean | undefined;
  /** A counter: each change makes a saved glyph pulse once. */
  emphasis?: number | undefined;
  icon?: 'star' | 'bookmark' | undefined;
  color?: string | undefined;
  activeColor?: string | undefined;
  size?: number | undefined;
  testID?: string | undefined;
  /** Any value gives a bookmark the look of the main tabs. */
  appearance?: string | undefined;
}

export function FavoriteGlyph({
  selected,
  loading,
  pending = loading,
  emphasis = 0,
  icon = 'star',
  color,
  activeColor,
  size = 20,
  testID,
  appearance,
}: FavoriteGlyphProps) {
  const { colors } = useTheme();
  const edge = use(TopAppBarEdgeContext);
  const still = usePlaybackMotion();
  const saved = useFade(selected, still, Easing.bezier(0.4, 0, 0.2, 1));
  const wait = useFade(loading, still);
  const scale = usePulse(emphasis, selected, still);
  const turn = usePlaybackCycle(loading && !still, SPIN_MS);

  const named = (part: string) => testID && `${testID}-${part}`;
  const look = { icon, size, mainTabs: Boolean(appearance) };
  // With motion reduced the spinner follows loading as a plain number. While a write runs without
  // a spinner it is held at 0, so a fade still under way cannot show; otherwise it follows the
  // fade, also on the way out.
  const waitOpacity = still ? Number(loading) : pending && !loading ? 0 : wait;
  // The bar can shift only icons it finds among its actions' elements, and this one is rendered in
  // here, so the glyph reads the context itself. A star of size 20 moves by about 0.83. As a
  // transform, the shift leaves the layout as it is.
  const shift = edge ? lucideTrailingInset(icon === 'star' ? 'Star' : 'Bookmark', size) : 0;
  return (
    <View
      aria-hidden
      testID={testID}
      style={{ width: size, height: size, transform: [{ translateX: shift }] }}
    >
      <Animated.View
        style={[StyleSheet.absoluteFill, { opacity: reversed(wait), transform: [{ scale }] }]}
      >
        <Animated.View
          testID={icon === 'bookmark' ? named('bookmark-outline') : undefined}
          style={[StyleSheet.absoluteFill, { opacity: reversed(saved) }]}
        >
          <Mark {...look} color={color ?? colors.onSurfaceVariant} filled={false} />
        </Animated.View>
        <Animated.View
          testID={named(icon === 'bookmark' ? 'bookmark-filled' : 'selected')}
          style={[StyleSheet.absoluteFill, { opacity: saved }]}
        >
          <Mark {...look} color={activeColor ?? colors.primary} filled />
        </Animated.View>
      </Animated.View>
      <Animated.View
        testID={named('spinner')}
        style={[
          StyleSheet.absoluteFill,
          {
            opacity: waitOpacity,
            transform: [
              { rotate: turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] }) },
            ],
          },
        ]}
      >
        <LoaderCircle size={size} color={activeColor ?? colors.primary} />
      </Animated.View>
    </View>
  );
}

interface MarkProps {
  icon: 'star' | 'bookmark';
  size: number;
  color: string;
  filled: boolean;
  mainTabs: boolean;
}

function Mark({ icon, size, color, filled, mainTabs }: MarkProps) {
  if (icon === 'bookmark' && mainTabs) {
    return <MainTabIcon name="bookmark" size={size} color={color} filled={filled} />;
  }
  const Line = icon === 'star' ? Star : Bookmark;
  const look = { size, fill: filled ? color : 'none' };
  return <Line {...look} color={color} />;
}

/**
 * Deriving the opposite opacity from the same value keeps the two layers in step: at 0.3 for one,
 * the other is at 0.7.
 */
const reversed = (value: Animated.Value) =>
  value.interpolate({ inputRange: [0, 1], outputRange: [1, 0] });

/**
 * The shared settings are spread first, so the target and duration given here win. An absent
 * easing is left out, and Animated uses its default curve.
 */
function run(
  value: Animated.Value,
  toValue: number,
  duration: number,
  easing?: (t: number) => number,
) {
  return Animated.timing(value, {
    ...BACKGROUND_ANIMATION,
    toValue,
    duration,
    ...(easing && { easing }),
  });
}

function useFade(on: boolean, still: boolean, easing?: (t: number) => number): Animated.Value {
  // Starts at the present state, so a glyph that mounts as saved is filled from the first frame
  // instead of fading in.
  const [value] = useState(() => new Animated.Value(Number(on)));
  // biome-ignore lint/correctness/useExhaustiveDependencies: a curve is the same all the time
  useEffect(() => {
    const running = run(value, Number(on), still ? 0 : transition, easing);
    running.start();
    // Stopping leaves the value where it is, so a quick change back continues from there without a
    // jump.
    return () => running.stop();
  }, [on, still, value]);
  return value;
}

/** Swells once for each new count; otherwise it settles. */
function usePulse(count: number, selected: boolean, still: boolean): Animated.Value {
  const [scale] = useState(() => new Animated.Value(1));
  // Starts with the count at mount, so a glyph mounted with a count of 3 does not pulse for it.
  const last = useRef(count);
  useEffect(() => {
    const swells = selected && !still && count !== last.current;
    // Recorded even when nothing swells. If the count goes from 1 to 2 while the glyph is unsaved,
    // saving it later with the count still at 2 does not pulse.
    last.current = count;
    // The way back gets what pressIn leaves of the whole, so both legs together last as long as
    // the emphasis. The other branch brings the scale back to 1 when a swell was cut short, for
    // example by unsaving.
    const running = swells
      ? Animated.sequence([
          run(scale, 1.08, pressIn, Easing.out(Easing.cubic)),
          run(scale, 1, pulse - pressIn, Easing.inOut(Easing.cubic)),
        ])
      : run(scale, 1, still ? 0 : pressOut);
    running.start();
    // Runs before the next effect, so two animations do not drive the scale at the same time.
    return () => running.stop();
  }, [count, selected, still, scale]);
  return scale;
}
