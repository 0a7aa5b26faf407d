/*
 * Draws a named glyph as an SVG path in a box of the asked size, hidden from screen readers and
 * closed to touches. Glyph fills in the defaults, looks up the path and, where the edge context is
 * set, pushes the box to the right by the blank that lies beside the painted part. A name without
 * a path throws while rendering.
 */
import { memo, use } from 'react';
import { type ColorValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { TopAppBarEdgeContext } from '../edge/edgeContext';
import {
  getMaterialSymbolInkInsets,
  getMaterialSymbolPath,
  type MaterialSymbolName,
} from './materialSymbols';
import { viewBox } from './symbolData';

export interface MaterialSymbolProps {
  name: MaterialSymbolName;
  size?: number | undefined;
  color: ColorValue;
  fill?: boolean | undefined;
  weight?: number | undefined;
  grade?: number | undefined;
  opticalSize?: number | undefined;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
});

/** Moves the glyph so that what it paints, not its blank margin, meets the edge of the bar. */
function shifted(style: StyleProp<ViewStyle>, distance: number): ViewStyle {
  const { transform } = StyleSheet.flatten(style) ?? {};
  // The shift comes last in the style array, where its transform replaces an earlier one, so the
  // caller's own steps are copied in front of it.
  const own = Array.isArray(transform) ? transform : [];
  return { transform: [...own, { translateX: distance }] };
}

function Glyph({
  name,
  size = 24,
  color,
  fill = false,
  weight = 400,
  grade = 0,
  opticalSize = Math.min(48, Math.max(20, size)),
  style,
  testID,
}: MaterialSymbolProps) {
  const edge = use(TopAppBarEdgeContext);
  // At the defaults, menu has a blank of 3 on its right, so at an edge it moves by 3.
  const inset = edge
    ? getMaterialSymbolInkInsets(name, size, fill, weight, grade, opticalSize).right
    : 0;
  return (
    <View
      aria-hidden
      pointerEvents="none"
      style={[styles.box, { minWidth: size, height: size }, style, edge && shifted(style, inset)]}
    >
      <Svg
        focusable={false}
        height={size}
        pointerEvents="none"
        viewBox={viewBox}
        width={size}
        {...(testID === undefined ? null : { testID })}
      >
        <Path d={getMaterialSymbolPath(name, fill, weight, grade, opticalSize)} fill={color} />
      </Svg>
    </View>
  );
}

export const MaterialSymbol = memo(Glyph);
MaterialSymbol.displayName = 'MaterialSymbol';
