/*
 * Lays two radial gradients over each other, each fading from a theme colour to the same colour at
 * zero alpha. `tone` picks the pair, and the build decides whether the native view or SVG draws
 * it. The native view takes the shares of width and height as they are, while SVG needs pixels and
 * therefore a measured size.
 */
import { Fragment, memo } from 'react';
import { RadialGradient, Rect, Stop } from 'react-native-svg';
import { useInstanceId } from '../../design/feedback/instanceId';
import { useTheme } from '../../design/theme/ThemeProvider';
import { gradientColor, gradientStop } from './gradientColor';
import { MeasuredDrawing } from './MeasuredDrawing';
import { NativeGradient } from './NativeGradient';
import { nativeGradientEnabled } from './preparedSurfaces';

/** Glows sit on the top edge: `x` is 0 at the left corner and 1 at the right one. */
const LEARNING_GLOWS = [
  { color: 'skyGlow', x: 1, rx: 1, ry: 0.8, fadesAt: 0.5 },
  { color: 'heroGlow', x: 0, rx: 1.2, ry: 0.9, fadesAt: 0.55 },
] as const;
/**
 * The later glow lies over the earlier one.
 */
const SOCIAL_GLOWS = [
  { color: 'warmGlow', x: 0, rx: 0.9, ry: 0.7, fadesAt: 0.5 },
  { color: 'socialGlow', x: 1, rx: 1.2, ry: 0.9, fadesAt: 0.55 },
] as const;

interface MainTabBackgroundProps {
  tone: 'learning' | 'social';
}

/** Two soft lights in the upper corners of a main tab page. */
export const MainTabBackground = memo(function MainTabBackground({ tone }: MainTabBackgroundProps) {
  const colors = useTheme().colors.semantic.mainTabs;
  // The colour's name is added for each glow. It is the React key as well, so the names within a
  // pair must differ.
  const id = useInstanceId('mesh');
  const glows = tone === 'learning' ? LEARNING_GLOWS : SOCIAL_GLOWS;

  if (nativeGradientEnabled) {
    return (
      <NativeGradient
        layers={glows.map(({ color, x, rx, ry, fadesAt }) => ({
          kind: 'radial',
          x,
          y: 0,
          rx,
          ry,
          colors: [gradientColor(colors[color]), gradientColor(colors[color], 0)],
          stops: [0, fadesAt],
        }))}
      />
    );
  }
  // On 400 by 800, `skyGlow` is a circle of radius 400, scaled by 0.8 * 800 / 400 = 1.6 to a
  // height of 640. Its centre has y 0, so the scaling leaves it on the top edge. The division
  // needs a width above 0, and `MeasuredDrawing` draws nothing without one.
  return (
    <MeasuredDrawing>
      {({ width, height }) =>
        glows.map(({ color, x, rx, ry, fadesAt }) => (
          <Fragment key={color}>
            {/* A browser knows round gradients only, so a circle is stretched to the oval. */}
            <RadialGradient
              id={`${id}-${color}`}
              gradientUnits="userSpaceOnUse"
              cx={x * width}
              cy={0}
              r={rx * width}
              gradientTransform={`scale(1, ${(ry * height) / (rx * width)})`}
            >
              <Stop offset={0} {...gradientStop(colors[color])} />
              <Stop offset={fadesAt} {...gradientStop(colors[color], 0)} />
            </RadialGradient>
            <Rect width={width} height={height} fill={`url(#${id}-${color})`} />
          </Fragment>
        ))
      }
    </MeasuredDrawing>
  );
});
