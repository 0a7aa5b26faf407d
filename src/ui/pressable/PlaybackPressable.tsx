/*
 * Offers one touch target with two ways of showing a press. The course way hands everything to
 * AppPressable and adds a small downward shift; the tint way uses the bare Pressable and fades an
 * overlay in on press and out on release. The overlay's opacity lives in an Animated.Value, so a
 * fade needs no state change in React.
 */
import { type Ref, useEffect, useState } from 'react';
import {
  Animated,
  Pressable,
  type PressableProps,
  type PressableStateCallbackType,
  StyleSheet,
  type View,
} from 'react-native';
import { BACKGROUND_ANIMATION, usePlaybackMotion } from '../../design/playback/playbackMotion';
import { PLAYBACK_MOTION } from '../../design/playback/playbackState';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from './AppPressable';
import { coursePressStyle } from './course';
import { cornerRadii } from './stateLayer';

const TINT_OPACITY = 0.08;

interface PlaybackPressableProps extends Omit<PressableProps, 'android_ripple'> {
  ref?: Ref<View> | undefined;
  /** A quiet tint, or the press of the course look with its sound. */
  pressFeedback?: 'tint' | 'course' | undefined;
}

/** The touch target of sound and media controls. */
export function PlaybackPressable({ pressFeedback = 'tint', ...props }: PlaybackPressableProps) {
  return pressFeedback === 'course' ? <CoursePressable {...props} /> : <TintPressable {...props} />;
}

type InnerProps = Omit<PlaybackPressableProps, 'pressFeedback'>;

const styleIn = (style: PressableProps['style'], state: PressableStateCallbackType) =>
  typeof style === 'function' ? style(state) : style;

/**
 * The shift comes last in the array, so its transform replaces one from the caller's style. The
 * pressed state is AppPressable's, which is false whenever the control is disabled.
 */
function CoursePressable({ style, ...props }: InnerProps) {
  return (
    <AppPressable
      {...props}
      style={(state) => [styleIn(style, state), coursePressStyle(state.pressed)]}
    />
  );
}

/**
 * Unlike the course variant, this one stays enabled without a press handler; only `disabled` turns
 * it off.
 */
function TintPressable({ style, children, disabled, onPressIn, onPressOut, ...rest }: InnerProps) {
  const { colors } = useTheme();
  const still = usePlaybackMotion();
  const [tint] = useState(() => new Animated.Value(0));

  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of either ends the tint
  useEffect(() => {
    // A press cut off by disabling would otherwise leave the overlay at its last opacity.
    tint.setValue(0);
    return () => tint.stopAnimation();
  }, [tint, disabled, still]);

  // Stops the running fade first, so a quick release starts from the opacity reached so far. With
  // `still` set the duration is 0 and the tint jumps, on a press straight to 0.08.
  const fade = (toValue: number, duration: number) => {
    tint.stopAnimation();
    Animated.timing(tint, {
      ...BACKGROUND_ANIMATION,
      toValue,
      duration: still ? 0 : duration,
    }).start();
  };

  return (
    <Pressable
      {...rest}
      disabled={disabled}
      style={style}
      onPressIn={(event) => {
        fade(disabled ? 0 : TINT_OPACITY, PLAYBACK_MOTION.pressIn);
        onPressIn?.(event);
      }}
      onPressOut={(event) => {
        fade(0, PLAYBACK_MOTION.pressOut);
        onPressOut?.(event);
      }}
    >
      {(state) => (
        <>
          {typeof children === 'function' ? children(state) : children}
          <Animated.View
            aria-hidden
            style={[
              styles.tint,
              cornerRadii(StyleSheet.flatten(styleIn(style, state)) ?? {}),
              { backgroundColor: colors.onSurface, opacity: tint },
            ]}
          />
        </>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tint: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
