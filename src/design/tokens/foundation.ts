/** Distances in dp, durations in milliseconds, opacities from 0 to 1. */

export const SPACING = {
  xxs: 4,
  xs: 4,
  sm: 8,
  md: 12,
  lg: 16,
  xl: 24,
  xxl: 24,
  xxxl: 32,
  section: 48,
} as const;

export const SHAPE = {
  sm: 8,
  md: 12,
  control: 14,
  lg: 16,
  xl: 18,
  card: 20,
  dialog: 24,
  /** Larger than half the height of any control: fully round ends. */
  full: 999,
} as const;

/**
 * From level 3 on the value runs ahead of the level's number: level 3 gives 4 and level 5 gives 8.
 * Look it up by key and don't compute it.
 */
export const ELEVATION = {
  level0: 0,
  level1: 1,
  level2: 2,
  level3: 4,
  level4: 6,
  level5: 8,
} as const;

export const STATE_LAYER = {
  hover: 0.08,
  focus: 0.12,
  pressed: 0.12,
  dragged: 0.16,
  activeOpacity: 0.8,
} as const;

export const DISABLED_STATE = {
  contentOpacity: 0.55,
  containerOpacity: 0.12,
} as const;

export const INTERACTION_MOTION = {
  duration: { fast: 160, default: 240, slow: 360 },
  spring: { stiffness: 300, damping: 30, mass: 1, overshootClamping: true },
} as const;

/**
 * Six of the names come in pairs that share a time: `fast` and `short` are 160, `medium` and
 * `standard` 240, `long` and `emphasis` 360. A time changed in `INTERACTION_MOTION` moves both
 * names of its pair.
 */
export const MOTION = {
  duration: {
    instant: 0,
    fast: INTERACTION_MOTION.duration.fast,
    short: INTERACTION_MOTION.duration.fast,
    medium: INTERACTION_MOTION.duration.default,
    standard: INTERACTION_MOTION.duration.default,
    long: INTERACTION_MOTION.duration.slow,
    emphasis: INTERACTION_MOTION.duration.slow,
  },
  easing: {
    standard: 'ease-in-out',
    enter: 'ease-out',
    exit: 'ease-in',
    linear: 'linear',
  },
} as const;

export const ICON_ROLE_SIZE = { inline: 16, standard: 24, state: 32 } as const;

export const TOUCH_TARGET = { minimum: 48, comfortable: 48 } as const;

export const LAYOUT_TOKENS = {
  spacing: {
    micro: 4,
    tight: 8,
    group: 12,
    content: 16,
    section: 24,
    region: 32,
    spacious: 48,
  },
  /** Widths at which a window class begins; below `shortHeight` a window counts as short. */
  window: { medium: 600, expanded: 840, wide: 1200, shortHeight: 480 },
  maxWidth: { settings: 560, reading: 720 },
  contentEnd: 16,
} as const;

/**
 * `compactMaxWidth` is 600 - 1 = 599, the last whole width before the medium class, and follows
 * when that threshold moves. `resolveAdaptiveGutter` gives 16 up to there, 24 from 600 and 32 from
 * 1200.
 */
export const ADAPTIVE_GUTTER = {
  compactMaxWidth: LAYOUT_TOKENS.window.medium - 1,
  compact: 16,
  regular: 16,
  expanded: 24,
  wide: 32,
} as const;
