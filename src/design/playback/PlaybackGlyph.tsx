/*
 * Draws the picture of a play control and cross-fades from one picture to the next. The state text
 * becomes a display state, then a picture kind, and each kind met so far gets its own layer in one
 * box. A layer compares its kind with the target and fades itself in or out. Its opacity lives in
 * the layer and not in the view, so it survives while the layer draws nothing.
 */
import { memo, useLayoutEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { GlyphPicture } from './GlyphPicture';
import { BACKGROUND_ANIMATION, usePlaybackMotion } from './playbackMotion';
import {
  glyphKind,
  isWaitingState,
  PLAYBACK_MOTION,
  type PlaybackGlyphKind,
  type PlaybackPresentation,
  playbackState,
} from './playbackState';
import { useLoadingDelay } from './useLoadingDelay';

interface PlaybackGlyphProps
  extends Pick<
    PlaybackPresentation,
    'state' | 'size' | 'iconOnly' | 'idleIcon' | 'action' | 'media' | 'restartOnResume'
  > {
  readonly color: string;
  readonly testID?: string | undefined;
  /** Any value gives the look of the main tabs. */
  readonly appearance?: string | undefined;
}

// Every picture shown so far keeps a layer of its own, so that a quick change back reverses the
// cross-fade from where it stands.
export function PlaybackGlyph({
  state,
  color,
  size = 20,
  testID,
  appearance,
  ...options
}: PlaybackGlyphProps) {
  const displayState = playbackState(state);
  // False for the first stretch of a wait, so a short wait gives the kind 'pending' and only a
  // longer one 'spinner'.
  const showWait = useLoadingDelay(isWaitingState(displayState));
  const reducedMotion = usePlaybackMotion();
  const kind = glyphKind(displayState, { ...options, showWait, reducedMotion });

  const [layers, setLayers] = useState<readonly PlaybackGlyphKind[]>([kind]);
  // Setting state while rendering makes React render again at once, before the children. The check
  // ends that loop and keeps the layer keys unique. New kinds go to the end, so index 0 stays the
  // kind of the first render.
  if (!layers.includes(kind)) setLayers([...layers, kind]);

  return (
    <View testID={testID} aria-hidden style={[styles.box, { width: size, height: size }]}>
      {layers.map((layer, index) => (
        <GlyphLayer
          key={layer}
          kind={layer}
          target={kind}
          initial={index === 0}
          reducedMotion={reducedMotion}
          color={color}
          size={size}
          mainTabs={Boolean(appearance)}
          testID={testID}
        />
      ))}
    </View>
  );
}

interface GlyphLayerProps {
  readonly kind: PlaybackGlyphKind;
  /** The picture that the whole glyph is to show. */
  readonly target: PlaybackGlyphKind;
  /** There from the start, so it does not fade in. */
  readonly initial: boolean;
  readonly reducedMotion: boolean;
  readonly color: string;
  readonly size: number;
  readonly mainTabs: boolean;
  readonly testID: string | undefined;
}

const GlyphLayer = memo(function GlyphLayer({
  kind,
  target,
  initial,
  reducedMotion,
  testID,
  ...picture
}: GlyphLayerProps) {
  const active = kind === target;
  const [opacity] = useState(() => new Animated.Value(initial ? 1 : 0));
  // The target last faded towards, and whether that fade came to its end. The first layer starts
  // as settled and skips its fade; a later one starts with null, which equals no target, and so
  // fades in.
  const fade = useRef({ target: initial ? target : null, finished: true });
  const [shown, setShown] = useState(active);
  if (active && !shown) setShown(true);

  useLayoutEffect(() => {
    const last = fade.current;
    // The effect also runs when only `shown` or `reducedMotion` changes. A settled fade is then
    // left alone, but one cut short by reduced motion goes on below and jumps to its end value.
    if (!shown || (last.target === target && last.finished)) return;
    last.target = target;
    last.finished = false;
    const settle = () => {
      last.finished = true;
      if (!active) setShown(false);
    };
    if (reducedMotion) {
      opacity.setValue(active ? 1 : 0);
      return settle();
    }
    const running = Animated.timing(opacity, {
      ...BACKGROUND_ANIMATION,
      toValue: active ? 1 : 0,
      duration: PLAYBACK_MOTION.transition,
      easing: Easing.bezier(0.4, 0, 0.2, 1),
    });
    // Stopping calls back with `finished` false, so an interrupted fade does not settle and its
    // layer stays mounted for the next one.
    running.start(({ finished }) => {
      if (finished) settle();
    });
    return () => running.stop();
  }, [target, active, shown, reducedMotion, opacity]);

  // A new wait must not show the last wait's spinner on its way out.
  const staleSpinner = kind === 'spinner' && target === 'pending';
  if (!shown || staleSpinner || (reducedMotion && !active)) return null;
  return (
    <Animated.View
      testID={testID && `${testID}-layer-${kind}`}
      style={[StyleSheet.absoluteFill, styles.box, { opacity }]}
    >
      <GlyphPicture {...picture} kind={kind} moving={active && !reducedMotion} testID={testID} />
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
});
