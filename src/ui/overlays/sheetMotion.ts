import { createContext } from 'react';
import type { Animated } from 'react-native';
import { OVERLAY_TOKENS } from '../../design/tokens';

/** How long a sheet takes to come and go, and its backdrop to fade; in milliseconds. */
export const SHEET_MOTION = { enter: 260, exit: 200, backdrop: 180 } as const;

export const BOTTOM_DRAWER_RADIUS = OVERLAY_TOKENS.sheet.radius;

export const bottomDrawerShape = {
  borderTopLeftRadius: BOTTOM_DRAWER_RADIUS,
  borderTopRightRadius: BOTTOM_DRAWER_RADIUS,
} as const;

export type SlideSide = 'bottom' | 'left' | 'right';

export interface SheetMotionRecord {
  /** From 0, no scrim, to 1. */
  readonly backdrop: Animated.Value;
  /** Distance of the panels from their place: 0 when open. */
  readonly position: Animated.Value | Animated.AnimatedInterpolation<number>;
  readonly slideFrom: SlideSide;
  readonly bottomInset: number;
  readonly bottomInsetExtraPadding: number;
  readonly reduceMotion: boolean;
  /** True whenever the modal is not open. */
  readonly closing: boolean;
  /** The content moves the panels itself, as a drag does. Told to that content; the kit doesn't ask. */
  readonly directManipulation: boolean;
}

export interface SheetPresenceRecord {
  readonly visible: boolean;
  /** The content is still mounted: open, or on its way out. */
  readonly present: boolean;
  /** For the modal inside, at the end of its exit. */
  readonly onExited: () => void;
  readonly keepMounted: boolean;
  readonly exitImmediately: boolean;
}

/** The motion of the modal around; null outside a sliding one. */
export const SheetMotionContext = createContext<SheetMotionRecord | null>(null);

/** The nearest `SheetPresence`. */
export const SheetPresenceContext = createContext<SheetPresenceRecord | null>(null);
