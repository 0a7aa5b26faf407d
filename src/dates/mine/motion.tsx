// The three moving pieces of the list. All stand still when the system asks for less motion.
import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { AppPressable } from '../../ui';
import { useReducedMotion } from '../../ui/overlays/useReducedMotion';
import type { AppPressableProps } from '../../ui/pressable/AppPressable';
import { DateText, useDateTones } from '../page/DateText';
import { mineCopy as copy } from './mineCopy';

export function PressableCard(pressable: AppPressableProps) {
  const reduced = useReducedMotion();
  const [scale] = useState(() => new Animated.Value(1));
  const scaleTo = (toValue: number) => {
    if (reduced) return scale.setValue(1);
    const easing = Easing.out(Easing.quad);
    Animated.timing(scale, { ...BACKGROUND_ANIMATION, toValue, duration: 120, easing }).start();
  };
  return (
    <Animated.View style={{ transform: [{ scale }] }}>
      <AppPressable
        {...pressable}
        role="button"
        onPressIn={() => scaleTo(0.98)}
        onPressOut={() => scaleTo(1)}
      />
    </Animated.View>
  );
}

export function FadeIn({ trigger, children }: { trigger: unknown; children: ReactNode }) {
  const reduced = useReducedMotion();
  const [progress] = useState(() => new Animated.Value(1));
  const shown = useRef(trigger);
  useLayoutEffect(() => {
    const fades = shown.current !== trigger && !reduced;
    shown.current = trigger;
    progress.setValue(fades ? 0 : 1);
    if (!fades) return undefined;
    const fade = Animated.timing(progress, {
      ...BACKGROUND_ANIMATION,
      toValue: 1,
      duration: 220,
      easing: Easing.out(Easing.cubic),
    });
    fade.start();
    return () => fade.stop();
  }, [trigger, reduced, progress]);
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [8, 0] });
  return (
    <Animated.View style={[styles.stack, { opacity: progress, transform: [{ translateY }] }]}>
      {children}
    </Animated.View>
  );
}

const TRACK_MARGIN = 4;

interface SegmentedProps {
  /** False is the upcoming half, true the history. */
  readonly value: boolean;
  readonly onChange: (value: boolean) => void;
}

export function Segmented({ value, onChange }: SegmentedProps) {
  const { isLao, pick } = useText();
  const { track, surface } = useDateTones();
  const reduced = useReducedMotion();
  const [trackWidth, setTrackWidth] = useState(0);
  const [side] = useState(() => new Animated.Value(Number(value)));
  useLayoutEffect(() => {
    const toValue = Number(value);
    if (reduced) return side.setValue(toValue);
    const slide = Animated.spring(side, {
      ...BACKGROUND_ANIMATION,
      toValue,
      damping: 20,
      stiffness: 260,
      mass: 0.8,
    });
    slide.start();
    return () => slide.stop();
  }, [value, reduced, side]);

  const width = Math.max(0, trackWidth / 2 - TRACK_MARGIN);
  const translateX = side.interpolate({ inputRange: [0, 1], outputRange: [0, width] });
  return (
    <View
      role="tablist"
      onLayout={({ nativeEvent }) => setTrackWidth(nativeEvent.layout.width)}
      style={[styles.track, { minHeight: isLao ? 48 : 44, backgroundColor: track }]}
    >
      {width > 0 && (
        <Animated.View
          style={[styles.thumb, { width, backgroundColor: surface, transform: [{ translateX }] }]}
        />
      )}
      {[false, true].map((half) => (
        <AppPressable
          key={String(half)}
          role="tab"
          feedback="none"
          aria-selected={half === value}
          hitSlop={TRACK_MARGIN}
          onPress={() => onChange(half)}
          style={styles.tab}
        >
          <DateText
            center
            weight={half === value ? 600 : 500}
            tone={half === value ? 'primaryText' : 'secondaryText'}
          >
            {pick(half ? copy.history : copy.upcoming)}
          </DateText>
        </AppPressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { gap: 12 },
  track: { flexDirection: 'row', borderRadius: 14, padding: TRACK_MARGIN },
  thumb: {
    position: 'absolute',
    top: TRACK_MARGIN,
    bottom: TRACK_MARGIN,
    left: TRACK_MARGIN,
    borderRadius: 10,
  },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 10 },
});
