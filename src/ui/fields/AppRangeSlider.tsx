/*
 * Draws a horizontal slider with one thumb or two and keeps no value of its own: it shows `value`
 * and reports through `onChange`. A single number and a pair both become a list, so drags, taps
 * and screen reader steps share one path, and `change` turns the list back into the caller's form.
 * Places on the track are fractions of the scale, drawn as percentages of its width.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { STATE_LAYER } from '../../design/tokens';
import { NO_FOCUS_RING, PINCH_SURFACE } from '../../platform/browserStyles';
import { isFocusVisible } from '../../platform/focusVisible';
import { adjustableProps } from './adjustableProps';
import { fractionOf, moveThumb, type SliderValues } from './rangeSlider';
import { useSliderDrag } from './useSliderDrag';

type SliderValue =
  | { value: number; onChange: (value: number) => void }
  | { value: readonly [number, number]; onChange: (value: [number, number]) => void };

/** One thumb for a number, two for a pair. */
type AppRangeSliderProps = SliderValue & {
  minimum: number;
  maximum: number;
  /**
   * Also the distance that one screen reader adjustment asks for; 1 if left out.
   */
  step?: number | undefined;
  /** What a screen reader calls the single or lower thumb. */
  label: string;
  /**
   * Falls back to `label`, in which case both thumbs of a pair are read out under the same name.
   */
  upperLabel?: string | undefined;
  disabled?: boolean | undefined;
  accentColor?: string | undefined;
  testID?: string | undefined;
};

export function AppRangeSlider({
  value,
  onChange,
  minimum,
  maximum,
  step = 1,
  label,
  upperLabel = label,
  disabled = false,
  accentColor,
  testID = 'range-slider',
}: AppRangeSliderProps) {
  const { colors } = useTheme();
  const accent = accentColor ?? colors.semantic.defaultButton.background;
  // The index of the thumb that shows a focus ring, or null. Focus that the platform does not deem
  // visible leaves it null.
  const [focused, setFocused] = useState<number | null>(null);
  // Reset while rendering, so that a disabled slider drops the ring without waiting for a blur.
  // The null check keeps the render from repeating endlessly.
  if (disabled && focused !== null) setFocused(null);

  const values: SliderValues = typeof value === 'number' ? [value] : value;
  const scale = { minimum, maximum, step };
  const change = ([lower, upper]: SliderValues) => {
    // `value` and `onChange` are of one kind.
    const report = onChange as (next: number | [number, number]) => void;
    // Compared with undefined because 0 is a valid upper value, as in the pair -20 and 0.
    report(upper === undefined ? lower : [lower, upper]);
  };
  const { track, dragged, panHandlers, tap } = useSliderDrag({
    ...scale,
    values,
    disabled,
    onChange: change,
  });

  const [lower, upper] = values;
  // The filled bar runs from the start to a single thumb, or between two. Fractions of 0.2 and 0.6
  // give a left edge of 20% and a width of 40%.
  const from = upper === undefined ? 0 : fractionOf(lower, scale);
  const to = fractionOf(upper ?? lower, scale);
  // Each thumb of a pair is bounded by the other in what a screen reader hears: with 20 and 60 on
  // a scale of 0 to 100, the lower one ranges from 0 to 60 and the upper one from 20 to 100.
  return (
    <View
      {...panHandlers}
      // Faded as a whole: else Android lets the rail shine through the thumbs.
      needsOffscreenAlphaCompositing={disabled}
      style={disabled && styles.disabled}
    >
      <Pressable
        accessible={false}
        focusable={false}
        tabIndex={-1}
        disabled={disabled}
        // Pressed by the Enter key of a browser, it is pressed nowhere.
        onPress={({ nativeEvent }) => nativeEvent && tap(nativeEvent.pageX)}
        style={styles.touchArea}
      >
        <View ref={track} testID={testID} style={styles.track}>
          <View style={[styles.rail, { backgroundColor: colors.outlineVariant }]}>
            <View
              style={[
                styles.active,
                { left: percent(from), width: percent(to - from), backgroundColor: accent },
              ]}
            />
          </View>
          {values.map((current, thumb) => (
            <View
              // biome-ignore lint/suspicious/noArrayIndexKey: the thumbs are the lower and the upper one
              key={thumb}
              testID={`${testID}-thumb-${thumb}`}
              {...adjustableProps({
                label: thumb === 0 ? label : upperLabel,
                minimum: thumb === 0 ? minimum : lower,
                maximum: thumb === 0 && upper !== undefined ? upper : maximum,
                now: current,
                disabled,
                // From 50 with a step of 5, a direction of 1 asks for 55. `moveThumb` gets the
                // whole list because the answer must hold both values of a pair.
                onAdjust: (direction) =>
                  change(moveThumb(values, thumb, current + direction * step, scale)),
              })}
              onFocus={(event) => setFocused(isFocusVisible(event) ? thumb : null)}
              onBlur={() => setFocused(null)}
              style={[
                styles.target,
                {
                  left: percent(fractionOf(current, scale)),
                  borderColor: focused === thumb ? colors.onSurface : 'transparent',
                },
              ]}
            >
              {dragged === thumb && !disabled && (
                <View
                  testID={`${testID}-dragged-${thumb}`}
                  style={[styles.drag, { backgroundColor: colors.onSurface }]}
                />
              )}
              <View
                style={[styles.thumb, { borderColor: accent, backgroundColor: colors.surface }]}
              />
            </View>
          ))}
        </View>
      </Pressable>
    </View>
  );
}

/**
 * The const assertion keeps the type a percentage template, which styles accept where a plain
 * string would not do.
 */
const percent = (fraction: number) => `${fraction * 100}%` as const;

/**
 * A target is 48 wide and hangs from its left edge, so the margin of -24 centres it on its value.
 * The touch area's padding of 24 gives half a target room at either end of the track. The drag
 * layer reaches out by 2 to cover the target's border too.
 */
const styles = StyleSheet.create({
  /** Takes the touches of the thumbs as well. They lie inside, where a screen reader finds them. */
  touchArea: { paddingHorizontal: 24, ...PINCH_SURFACE },
  disabled: { opacity: 0.5 },
  track: { height: 48, justifyContent: 'center' },
  rail: { height: 4, borderRadius: 2 },
  active: { position: 'absolute', height: 4, borderRadius: 2 },
  target: {
    position: 'absolute',
    width: 48,
    height: 48,
    marginLeft: -24,
    borderWidth: 2,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    ...NO_FOCUS_RING,
  },
  drag: {
    position: 'absolute',
    top: -2,
    right: -2,
    bottom: -2,
    left: -2,
    borderRadius: 24,
    opacity: STATE_LAYER.dragged,
  },
  thumb: { width: 24, height: 24, borderRadius: 12, borderWidth: 2 },
});
