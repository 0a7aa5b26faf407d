import { type ComponentProps, memo } from 'react';
import type { ColorValue, ViewProps } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { type GlyphShape, MAIN_TAB_GLYPHS, type MainTabGlyph } from './mainTabGlyphs';
import { NativeTabIcon, nativeTabIconsAvailable } from './NativeTabIcon';
import { nativeIconGeometry } from './nativeIconGeometry';

export type { MainTabGlyph } from './mainTabGlyphs';

interface MainTabIconProps extends ViewProps {
  name: MainTabGlyph;
  size?: number | undefined;
  color: ColorValue;
  /** In units of the glyph's box, which is 24 wide. */
  strokeWidth?: number | string | undefined;
  filled?: boolean | undefined;
}

const GLYPHS: Readonly<Record<string, readonly GlyphShape[]>> = MAIN_TAB_GLYPHS;

// Described once, so that drawing a glyph converts nothing.
const NATIVE_GLYPHS: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(GLYPHS).map(([name, shapes]) => [name, nativeIconGeometry(shapes)]),
);

export const MainTabIcon = memo(function MainTabIcon({
  name,
  size = 20,
  color,
  strokeWidth = 1.7,
  filled = false,
  ...rest
}: MainTabIconProps) {
  const nativeShapes = NATIVE_GLYPHS[name];
  if (nativeTabIconsAvailable && nativeShapes && Object.entries(rest).every(fitsNativeView)) {
    return (
      <NativeTabIcon
        shapes={nativeShapes}
        size={size}
        color={color}
        strokeWidth={Number(strokeWidth)}
        filled={filled}
        testID={rest.testID}
      />
    );
  }
  // A drawing is not accessible unless asked, and the browser knows no such attribute.
  const { accessible, ...drawing } = rest;
  return (
    <Svg
      // A property given as undefined counts as not given, which the drawing's types do not know.
      {...(drawing as ComponentProps<typeof Svg>)}
      {...(accessible ? { accessible } : null)}
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill={filled ? color : 'none'}
      stroke={filled ? 'none' : color}
      strokeWidth={strokeWidth}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      {GLYPHS[name]?.map(drawShape)}
    </Svg>
  );
});

/** The native view takes a test id and is never accessible; anything else needs the drawing. */
function fitsNativeView([property, value]: [string, unknown]): boolean {
  return property === 'testID' || (property === 'accessible' && value === false);
}

function drawShape(shape: GlyphShape, index: number) {
  const { kind, ...geometry } = shape;
  const Shape = { path: Path, circle: Circle, rect: Rect }[kind];
  return <Shape key={index} {...geometry} />;
}
