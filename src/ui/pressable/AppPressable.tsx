/*
 * Wraps the platform's Pressable so that press, focus and hover are drawn as a layer, ripple or
 * ring, and background preloading waits while a press is open. Pressing in opens the interaction
 * and sets the held state; release, the press itself, disabling and unmounting close it, and
 * closing twice does nothing. The edge context gives a control without a visible surface its
 * trailing style, and the course context supplies the tap sound.
 */
import { type Ref, use, useEffect, useLayoutEffect, useRef, useState } from 'react';
import {
  type ColorValue,
  Platform,
  Pressable,
  type PressableProps,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { isFocusVisible } from '../../platform/focusVisible';
import { pressedBySpace } from '../../platform/spaceKey';
import { TopAppBarEdgeContext } from '../edge/edgeContext';
import { hasVisibleControlSurface, trailingControlStyle } from '../edge/edgeStyle';
import { CourseInteractionContext } from './course';
import { createInteraction } from './createInteraction';
import { cornerRadii, type PressFeedback, rippleColor, stateLayerOpacity } from './stateLayer';

export interface AppPressableProps extends Omit<PressableProps, 'android_ripple'> {
  ref?: Ref<View> | undefined;
  /** How a press is shown; where the platform has no ripple, a state layer takes its place. */
  feedback?: PressFeedback | undefined;
  /** Colour of the state layer, the ripple and the focus ring. */
  stateColor?: ColorValue | undefined;
  /**
   * False hides only the ring; focus still counts towards the state layer.
   */
  focusIndicator?: boolean | undefined;
  /** Plays the tap sound of a learning game, where there is one. */
  interactionSound?: boolean | undefined;
}

/** The touch target everything else is built on. Without a press handler it is disabled. */
export function AppPressable({
  feedback = 'state-layer',
  stateColor,
  focusIndicator = true,
  interactionSound = true,
  disabled,
  style,
  children,
  onPress,
  onLongPress,
  onPressIn,
  onPressOut,
  onFocus,
  onBlur,
  onHoverIn,
  onHoverOut,
  testID,
  ...rest
}: AppPressableProps) {
  const { colors } = useTheme();
  const edge = use(TopAppBarEdgeContext);
  const playSound = use(CourseInteractionContext);
  const [held, setHeld] = useState(false);
  const [focused, setFocused] = useState(false);
  const [hovered, setHovered] = useState(false);
  // The initialiser runs once per mounted control, so a handler from a later render closes the
  // same interaction that an earlier one opened.
  const [interaction] = useState(createInteraction);
  // A ref, since the press and release handlers must see the change at once, without waiting for a
  // render.
  const longPressed = useRef(false);

  const enabled = !disabled && Boolean(onPress || onLongPress);
  // When the control is disabled in mid-press, `held` is still true for one render; joining it
  // with `enabled` keeps that render at rest.
  const pressed = enabled && held;
  const ripples = enabled && feedback === 'ripple' && Platform.OS === 'android';
  const color = stateColor ?? colors.onSurface;

  // Does not count on a release, blur or hover-out event after disabling. Without this reset,
  // enabling the control again would show the old hold, and the open interaction would keep
  // preloading waiting.
  useLayoutEffect(() => {
    if (enabled) return;
    interaction.end();
    longPressed.current = false;
    setHeld(false);
    setFocused(false);
    setHovered(false);
  }, [enabled, interaction]);
  // The cleanup is `end` itself, so a press cut short by unmounting is closed too.
  useEffect(() => interaction.end, [interaction]);

  const styleWhen = (isPressed: boolean): ViewStyle =>
    StyleSheet.flatten(typeof style === 'function' ? style({ pressed: isPressed }) : style) ?? {};
  let container = styleWhen(pressed);
  // The edge handed on to the children: null if this control has a visible surface of its own,
  // otherwise the same edge.
  let innerEdge = null;
  if (edge) {
    // Judged by the resting style, so a surface that appears only while pressed cannot shift the
    // control during the press.
    const resting = styleWhen(false);
    if (!hasVisibleControlSurface(resting, edge.surface)) {
      container = { ...container, ...trailingControlStyle(resting, edge.inset) };
      innerEdge = edge;
    }
  }

  const content = typeof children === 'function' ? children({ pressed }) : children;
  const opacity = stateLayerOpacity({ enabled, feedback, ripples, pressed, focused, hovered });
  const named = (part: string) => testID && `${testID}-${part}`;
  // An empty aria-label wins over accessibilityLabel, as `??` skips only null and undefined, and
  // then counts as no name.
  const isNamed = Boolean(rest['aria-label'] ?? rest.accessibilityLabel);

  return (
    <Pressable
      {...pressedBySpace(rest.role ?? rest.accessibilityRole)}
      {...rest}
      // Android calls a busy control without a name of its own "busy", and never takes that back.
      aria-busy={isNamed || Platform.OS !== 'android' ? rest['aria-busy'] : undefined}
      testID={testID}
      disabled={!enabled}
      android_ripple={
        ripples ? { color: rippleColor(color), borderless: false, foreground: true } : undefined
      }
      style={[container, ripples && styles.clipped, NO_FOCUS_RING]}
      onPressIn={(event) => {
        if (!enabled) return;
        interaction.begin();
        longPressed.current = false;
        setHeld(true);
        onPressIn?.(event);
      }}
      onPressOut={(event) => {
        setHeld(false);
        // A throwing handler still reaches the caller, but the interaction is closed first.
        try {
          onPressOut?.(event);
        } finally {
          interaction.end();
          // The release of a long press reports its press now or never. A press that comes later,
          // as a screen reader's does without any touch, is a new one.
          if (longPressed.current) setTimeout(() => (longPressed.current = false), 0);
        }
      }}
      onPress={(event) => {
        // A press without touch has had no press-in, so it opens its own interaction here. The
        // finally block also runs on the early return: a press swallowed after a long press uses
        // up the mark.
        try {
          if (!enabled || longPressed.current) return;
          interaction.begin();
          // Sounds before the handler, so a slow or throwing one cannot hold it back. A control
          // with only a long press stays silent.
          if (interactionSound && onPress) playSound?.();
          onPress?.(event);
        } finally {
          longPressed.current = false;
          interaction.end();
        }
      }}
      onLongPress={
        onLongPress
          ? (event) => {
              if (!enabled) return;
              // Set before the handler runs, so the tap is held back even if the handler throws.
              longPressed.current = true;
              onLongPress(event);
            }
          : undefined
      }
      onFocus={(event) => {
        if (enabled && isFocusVisible(event)) setFocused(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        setFocused(false);
        onBlur?.(event);
      }}
      onHoverIn={(event) => {
        if (enabled) setHovered(true);
        onHoverIn?.(event);
      }}
      onHoverOut={(event) => {
        setHovered(false);
        onHoverOut?.(event);
      }}
    >
      {edge ? <TopAppBarEdgeContext value={innerEdge}>{content}</TopAppBarEdgeContext> : content}
      {opacity > 0 && (
        <View
          aria-hidden
          testID={named(pressed ? 'pressed' : 'state-layer')}
          style={[styles.layer, cornerRadii(container), { backgroundColor: color, opacity }]}
        />
      )}
      {enabled && focused && focusIndicator && (
        <View
          aria-hidden
          testID={named('focus')}
          style={[styles.layer, cornerRadii(container), { borderWidth: 2, borderColor: color }]}
        />
      )}
    </Pressable>
  );
}

/**
 * Clipping keeps the foreground ripple within rounded corners. The layers ignore pointer events,
 * so they take no touch from the control.
 */
const styles = StyleSheet.create({
  clipped: { overflow: 'hidden' },
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
