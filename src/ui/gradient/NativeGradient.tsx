import { memo } from 'react';
import { StyleSheet, type ViewProps } from 'react-native';
import { nativeModuleView } from '../../platform/nativeModules';
import { PREPARED_TABS_MODULE, supportsPreparedTabs } from './preparedSurfaces';

interface LayerColors {
  /** Made by `gradientColor`. */
  colors: readonly number[];
  /** One per colour, from 0 to 1. */
  stops: readonly number[];
}

/** All places and radii are shares of the view's width and height. */
export type GradientLayer =
  | ({ kind: 'linear'; x1: number; y1: number; x2: number; y2: number } & LayerColors)
  | ({ kind: 'radial'; x: number; y: number; rx: number; ry: number } & LayerColors);

const GradientView = supportsPreparedTabs
  ? nativeModuleView<ViewProps & { layers: string }>(PREPARED_TABS_MODULE)
  : null;

interface NativeGradientProps {
  /** The lowest first. */
  layers: readonly GradientLayer[];
}

/** Fills its parent without waiting for a layout; empty unless `nativeGradientEnabled`. */
export const NativeGradient = memo(function NativeGradient({ layers }: NativeGradientProps) {
  if (!GradientView) return null;
  return (
    <GradientView
      accessible={false}
      importantForAccessibility="no-hide-descendants"
      layers={JSON.stringify(layers)}
      pointerEvents="none"
      style={StyleSheet.absoluteFill}
    />
  );
});
