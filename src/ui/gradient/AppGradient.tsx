/*
 * Draws a diagonal of two or three evenly spaced colours in one of two ways. Both start from the
 * same stops: the native view takes them as numbers if the build has it, otherwise an SVG
 * rectangle is filled once the parent's size is known.
 */
import { memo } from 'react';
import type { ColorValue } from 'react-native';
import { LinearGradient, Rect, Stop } from 'react-native-svg';
import { useInstanceId } from '../../design/feedback/instanceId';
import { gradientColor, gradientStop } from './gradientColor';
import { MeasuredDrawing } from './MeasuredDrawing';
import { NativeGradient } from './NativeGradient';
import { nativeGradientEnabled } from './preparedSurfaces';

interface AppGradientProps {
  start: ColorValue;
  middle?: ColorValue | undefined;
  end: ColorValue;
}

/** Fills its parent from the top left to the bottom right corner. */
export const AppGradient = memo(function AppGradient({ start, middle, end }: AppGradientProps) {
  // The rectangle finds its gradient by this id, so surfaces that shared one could show each
  // other's colours.
  const id = useInstanceId('surface');
  const colors = middle === undefined ? [start, end] : [start, middle, end];
  // Three colours land at 0, 0.5 and 1, two at 0 and 1. The offsets differ, so they also serve as
  // keys.
  const stops = colors.map((color, index) => ({ color, offset: index / (colors.length - 1) }));

  if (nativeGradientEnabled) {
    return (
      <NativeGradient
        layers={[
          {
            kind: 'linear',
            x1: 0,
            y1: 0,
            x2: 1,
            y2: 1,
            colors: stops.map(({ color }) => gradientColor(color)),
            stops: stops.map(({ offset }) => offset),
          },
        ]}
      />
    );
  }
  return (
    <MeasuredDrawing>
      {({ width, height }) => (
        <>
          <LinearGradient id={id} x1="0%" y1="0%" x2="100%" y2="100%">
            {stops.map(({ color, offset }) => (
              <Stop key={offset} offset={offset} {...gradientStop(color)} />
            ))}
          </LinearGradient>
          <Rect width={width} height={height} fill={`url(#${id})`} />
        </>
      )}
    </MeasuredDrawing>
  );
});
