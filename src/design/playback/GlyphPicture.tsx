/*
 * Chooses and draws the picture for one playback glyph kind: nothing, moving bars, a spinner, a
 * main-tab glyph or a Lucide icon. The two animated pictures take a cycle running from 0 to 1 and
 * map it to a rotation or to the heights of four bars. The bars' wave is computed once at load and
 * shared by all instances, so only the cycle belongs to a single picture.
 */
import LoaderCircle from 'lucide-react-native/icons/loader-circle';
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import Square from 'lucide-react-native/icons/square';
import Volume2 from 'lucide-react-native/icons/volume-2';
import VolumeX from 'lucide-react-native/icons/volume-x';
import { Animated, StyleSheet, View } from 'react-native';
import { MainTabIcon } from '../icons/MainTabIcon';
import { usePlaybackCycle } from './playbackMotion';
import { PLAYBACK_MOTION, type PlaybackGlyphKind } from './playbackState';

interface PictureProps {
  readonly kind: PlaybackGlyphKind;
  readonly color: string;
  readonly size: number;
  readonly moving: boolean;
  readonly mainTabs: boolean;
  readonly testID: string | undefined;
}

const ICONS = {
  play: Play,
  volume: Volume2,
  pause: Pause,
  stop: Square,
  replay: RotateCcw,
  unavailable: VolumeX,
};

export function GlyphPicture({ kind, color, size, moving, mainTabs, testID }: PictureProps) {
  // The special kinds must be handled first: what remains is exactly the set of keys in `ICONS`,
  // which the lookup below relies on.
  if (kind === 'pending') return null;
  if (kind === 'bars') return <Bars color={color} size={size} moving={moving} testID={testID} />;
  if (kind === 'spinner') return <Spinner color={color} size={size} moving={moving} />;
  // Only these two kinds have a main-tab version here; the others use the common icons even on the
  // main tabs.
  if (mainTabs && (kind === 'play' || kind === 'volume')) {
    return <MainTabIcon name={kind} size={size} color={color} filled={kind === 'play'} />;
  }
  const Icon = ICONS[kind];
  return <Icon size={size} color={color} />;
}

type MovingProps = Pick<PictureProps, 'color' | 'size' | 'moving'>;

function Spinner({ color, size, moving }: MovingProps) {
  const cycle = usePlaybackCycle(moving, PLAYBACK_MOTION.spin);
  // 0 and 360 degrees look the same, so the turn repeats without a jump.
  const rotate = cycle.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <Animated.View style={{ transform: [{ rotate }] }}>
      <LoaderCircle size={size} color={color} />
    </Animated.View>
  );
}

// The animation runtime only interpolates between points, so each bar's wave is given as samples.
const SAMPLES = Array.from({ length: 33 }, (_, index) => index / 32);
/**
 * Each bar runs the same cosine, later by its share of the cycle. Its scale is 0.28 where `x`
 * equals `lag` and 0.28 + 0.72 = 1 half a cycle on. The first and last samples are a full period
 * apart and so equal, which lets the loop close smoothly.
 */
const WAVES = [0, 1, 2, 3].map((bar) => {
  const lag = (bar * PLAYBACK_MOTION.stagger) / PLAYBACK_MOTION.wave;
  const heights = SAMPLES.map((x) => 0.28 + 0.36 * (1 - Math.cos(2 * Math.PI * (x - lag))));
  return { lag, heights };
});

function Bars({ color, size, moving, testID }: MovingProps & { testID: string | undefined }) {
  const cycle = usePlaybackCycle(moving, PLAYBACK_MOTION.wave);
  // At size 20 a bar is 2 wide and 16 high with gaps of 2, so four bars and three gaps take 14 and
  // stand centred in the square. Scaling changes the height about the bar's middle.
  const bar = {
    width: size / 10,
    height: size * 0.8,
    borderRadius: size / 20,
    backgroundColor: color,
  };
  return (
    <View
      testID={testID && `${testID}-bars`}
      style={[styles.bars, { width: size, height: size, gap: size / 10 }]}
    >
      {WAVES.map(({ lag, heights }) => {
        const scaleY = cycle.interpolate({ inputRange: SAMPLES, outputRange: heights });
        return <Animated.View key={lag} style={[bar, { transform: [{ scaleY }] }]} />;
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bars: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});
