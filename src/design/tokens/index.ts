/*
 * Gathers the token groups under one import path and bundles a selection of them in
 * `FOUNDATION_TOKENS`. The bundle refers to the same objects and makes no copies; navigation, list
 * and card tokens are reached by their own names.
 */
import {
  BUTTON_FULL_WIDTH_GEOMETRY,
  BUTTON_GEOMETRY,
  BUTTON_METRICS,
  OVERLAY_TOKENS,
} from './components';
import {
  ADAPTIVE_GUTTER,
  DISABLED_STATE,
  ELEVATION,
  ICON_ROLE_SIZE,
  LAYOUT_TOKENS,
  MOTION,
  SHAPE,
  SPACING,
  STATE_LAYER,
  TOUCH_TARGET,
} from './foundation';

export * from './components';
export * from './foundation';
export * from './functions';

export const FOUNDATION_TOKENS = {
  spacing: SPACING,
  shape: SHAPE,
  elevation: ELEVATION,
  stateLayer: STATE_LAYER,
  disabledState: DISABLED_STATE,
  motion: MOTION,
  iconRoleSize: ICON_ROLE_SIZE,
  touchTarget: TOUCH_TARGET,
  buttonGeometry: BUTTON_GEOMETRY,
  buttonFullWidthGeometry: BUTTON_FULL_WIDTH_GEOMETRY,
  buttonMetrics: BUTTON_METRICS,
  overlay: OVERLAY_TOKENS,
  adaptiveGutter: ADAPTIVE_GUTTER,
  layout: LAYOUT_TOKENS,
} as const;
