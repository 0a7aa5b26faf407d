/*
 * Draws a slider's rail and thumbs, and turns touches on it into movements through the caller's
 * `grip`. What is drawn follows the props as fractions of the rail, while the gesture object and
 * its pan responder are made once and read the current props through `latest`. A touch first
 * leaves its x with the gesture; a sideways move then grabs, further moves pull, and release or
 * termination stops. A press without a drag reaches `tap` through the Pressable instead.
 */
import { type ReactNode, useRef, useState } from 'react';
import { PanResponder, Pressable, StyleSheet, View, type ViewProps } from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { useTheme } from '../../design/theme/ThemeProvider';
import { NO_FOCUS_RING, UNSELECTABLE } from '../../platform/browserStyles';
import { mainTabShadow } from '../../ui/cards/mainTabSurface';
import { pullsSideways } from '../../ui/fields/rangeSlider';
import { createTrackGesture, type Grip } from './trackGestures';

export type SliderTone = 'partnerHtml' | 'dates';

/**
 * `height` is the room that the slider takes in the layout, not the height that hears touches.
 * With 28, the track gets margins of (28 - 48) / 2 = -10 above and below, so its 48 points overlap
 * the neighbours by 10 on each side.
 */
export function useTone(tone: SliderTone) {
  const { partnerFilter, dateFilter } = useTheme().colors.semantic;
  return tone === 'dates' ? { ...dateFilter, height: 40 } : { ...partnerFilter, height: 28 };
}

/** The thumbs' touch boxes; the track reaches as far, since Android hears no touch beyond a parent. */
const REACH = 48;

const percent = (fraction: number) => `${fraction * 100}%` as const;

interface SliderTrackProps extends ViewProps {
  readonly tone: SliderTone;
  readonly disabled: boolean;
  /** The rail's distance from both ends of the track. */
  readonly inset: number;
  /** The filled part of the rail, from 0 to 1. */
  readonly from: number;
  /**
   * Must not be below `from`, since the difference is the width of the fill: 0.25 to 0.75 gives a
   * left margin of 25% and a width of 50%.
   */
  readonly to: number;
  readonly grip: Grip;
  /**
   * Hears true when a drag is granted and false when it ends or is taken away; a tap does not call
   * it.
   */
  readonly onDragging?: (dragging: boolean) => void;
}

/** A rail that takes taps and sideways drags, and leaves every other gesture to the scroll view. */
export function SliderTrack(props: SliderTrackProps) {
  // `grip` and `onDragging` are taken out so that they do not reach the View with the rest; the
  // gesture reads them from `latest`.
  const {
    tone,
    disabled,
    inset,
    from,
    to,
    grip: _,
    onDragging: __,
    style,
    children,
    ...view
  } = props;
  const { line, accent, height } = useTone(tone);
  const track = useRef<View>(null);
  const latest = useLatest(props);

  // The initialiser runs once, so a drag keeps its state through the renders that its own value
  // changes cause. Anything read in here from `props` directly would stay that of the first
  // render.
  const [{ tap, panHandlers }] = useState(() => {
    const gesture = createTrackGesture(
      (...at) => (track.current ? latest.current.grip(...at) : null),
      (answer) => track.current?.measureInWindow((left, _top, width) => answer({ left, width })),
    );
    function stop(): void {
      gesture.stop();
      latest.current.onDragging?.(false);
    }
    const { panHandlers } = PanResponder.create({
      // The capture phase comes before the Pressable gets the touch. Answering false leaves the
      // touch to it, yet the x is already noted, without which `tap` would do nothing.
      onStartShouldSetPanResponderCapture({ nativeEvent }) {
        gesture.touch(nativeEvent.pageX);
        return false;
      },
      onMoveShouldSetPanResponder: (_event, { dx, dy }) =>
        !latest.current.disabled && pullsSideways(dx, dy),
      onPanResponderGrant({ nativeEvent }) {
        gesture.grab(nativeEvent.pageX);
        latest.current.onDragging?.(true);
      },
      onPanResponderMove: ({ nativeEvent }) => gesture.pull(nativeEvent.pageX),
      onPanResponderRelease: stop,
      onPanResponderTerminate: stop,
      // A scroll view may take the gesture over; `stop` then runs through the termination handler,
      // so the drag ends as on a release.
      onPanResponderTerminationRequest: () => true,
    });
    return { tap: gesture.tap, panHandlers };
  });

  return (
    <View
      {...view}
      {...panHandlers}
      ref={track}
      style={[UNSELECTABLE, { marginVertical: (height - REACH) / 2 }, style]}
    >
      <Pressable
        accessible={false}
        tabIndex={-1}
        disabled={disabled}
        onPress={tap}
        style={styles.tapArea}
      >
        <View style={[styles.between, { marginHorizontal: inset }]}>
          <View style={[styles.rail, { backgroundColor: line }]}>
            <View
              style={[
                styles.rail,
                { marginLeft: percent(from), width: percent(to - from), backgroundColor: accent },
              ]}
            />
          </View>
          {children}
        </View>
      </Pressable>
    </View>
  );
}

interface SliderThumbProps extends ViewProps {
  readonly tone: SliderTone;
  /** From 0 to 1. */
  readonly at: number;
  readonly width: number;
  readonly halo?: ReactNode;
}

/**
 * `at` counts along the inset rail, and the negative margin puts the thumb's centre there: at 0.25
 * with a width of 48, its left edge lies 24 points before the 25% mark.
 */
export function SliderThumb({ tone, at, width, halo, ...view }: SliderThumbProps) {
  const { accent, sheet, thumbShadow } = useTone(tone);
  return (
    <View {...view} style={[styles.thumb, { left: percent(at), width, marginLeft: -width / 2 }]}>
      {halo}
      <View
        style={[
          styles.knob,
          {
            borderColor: accent,
            backgroundColor: sheet,
            boxShadow: mainTabShadow('sm', thumbShadow),
          },
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  tapArea: { height: REACH, ...NO_FOCUS_RING },
  between: { flex: 1, justifyContent: 'center' },
  rail: { height: 4, borderRadius: 2 },
  thumb: {
    position: 'absolute',
    top: 0,
    height: REACH,
    borderRadius: REACH / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  knob: { width: 24, height: 24, borderRadius: 12, borderWidth: 2 },
});
