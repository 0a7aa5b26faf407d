import type { ColorValue, ViewStyle } from 'react-native';
import { STATE_LAYER } from '../../design/tokens';

export type PressFeedback = 'state-layer' | 'ripple' | 'none';

const PRESSED_ALPHA = Math.round(STATE_LAYER.pressed * 255)
  .toString(16)
  .padStart(2, '0');

/** A ripple has no opacity of its own, so its colour carries it. */
export function rippleColor(color: ColorValue): ColorValue {
  return typeof color === 'string' && /^#[\da-f]{6}$/i.test(color) ? color + PRESSED_ALPHA : color;
}

interface Interaction {
  enabled: boolean;
  feedback: PressFeedback;
  /** The platform shows presses by itself. */
  ripples: boolean;
  pressed: boolean;
  focused: boolean;
  hovered: boolean;
}

export function stateLayerOpacity(now: Interaction): number {
  if (!now.enabled || now.feedback === 'none') return 0;
  if (now.pressed && !now.ripples) return STATE_LAYER.pressed;
  if (now.focused) return STATE_LAYER.focus;
  return now.hovered ? STATE_LAYER.hover : 0;
}

/** What a layer over a control needs to follow its corners. */
export function cornerRadii(style: ViewStyle): ViewStyle {
  return Object.fromEntries(
    Object.entries(style).filter(([key]) => /^border.*Radius$/.test(key)),
  ) as ViewStyle;
}
