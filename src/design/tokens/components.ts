/*
 * Fixed sizes for navigation, buttons, overlays, lists and cards, kept as constant objects. Only
 * the overlay group draws on the foundation scales, so a change to `SPACING`, `SHAPE` or `MOTION`
 * moves dialogs and sheets but leaves the literal numbers of the other groups where they are.
 */
import { MOTION, SHAPE, SPACING } from './foundation';

/**
 * The bottom indicator's radius is half its height, 32 / 2 = 16, which gives fully round ends;
 * change the two together.
 */
export const NAVIGATION_TOKENS = {
  bottomHeight: 64,
  iconSize: 24,
  touchTarget: 48,
  bottomIndicator: { width: 56, height: 32, radius: 16 },
  tabHeight: 48,
  primaryIndicator: { width: 24, height: 3, radius: 2 },
} as const;

/**
 * In `pill` and `circle` the radius is half the height, such as 44 / 2 = 22, so a new height needs
 * a new radius to stay round. A small pill is 32 high, 16 short of `BUTTON_METRICS.touchTarget`.
 */
export const BUTTON_GEOMETRY = {
  rounded: {
    large: { height: 52, radius: 16 },
    medium: { height: 44, radius: 14 },
    small: { height: 36, radius: 12 },
  },
  pill: {
    large: { height: 44, radius: 22 },
    medium: { height: 36, radius: 18 },
    small: { height: 32, radius: 16 },
  },
  circle: {
    large: { height: 48, radius: 24 },
    medium: { height: 44, radius: 22 },
    small: { height: 40, radius: 20 },
  },
  compact: {
    large: { height: 36, radius: 8 },
    medium: { height: 36, radius: 8 },
    small: { height: 32, radius: 8 },
  },
  text: {
    large: { height: 52, radius: 0 },
    medium: { height: 44, radius: 0 },
    small: { height: 36, radius: 0 },
  },
} as const;

/** Takes the place of `BUTTON_GEOMETRY` for every shape but `text` when a button fills its row. */
export const BUTTON_FULL_WIDTH_GEOMETRY = {
  large: { height: 52, radius: 26 },
  medium: { height: 44, radius: 22 },
  small: { height: 36, radius: 18 },
} as const;

export const BUTTON_METRICS = {
  touchTarget: 48,
  horizontalPadding: 18,
  compactPadding: 12,
  contentGap: 8,
  adaptiveVerticalPadding: 8,
  iconSize: 20,
  smallFontSize: 12,
  fontSize: 14,
  outlineWidth: 1,
  stateOutlineWidth: 2,
  focusOutset: 3,
} as const;

/**
 * The dialog enters over 240 ms and leaves over 160 ms. Its padding and action separation both
 * come to 24, because `xxl` and `xl` are equal steps.
 */
export const OVERLAY_TOKENS = {
  dialog: {
    maxWidth: 360,
    radius: 16,
    screenInset: 32,
    padding: SPACING.xxl,
    actionBottomPadding: SPACING.sm,
    gap: SPACING.lg,
    actionSeparation: SPACING.xl,
    title: { fontSize: 18, lineHeight: 26 },
    maxHeight: '90%',
  },
  sheet: {
    maxHeight: '90%',
    radius: SHAPE.dialog,
    padding: SPACING.xl,
    headerHeight: 56,
    rowHeight: 56,
  },
  touchTarget: 48,
  iconSize: 24,
  /** A sheet follows the finger after this drag, and closes when let go beyond `swipeDismiss`. */
  swipeStart: 8,
  swipeDismiss: 60,
  dialogMotion: {
    enter: MOTION.duration.medium,
    exit: MOTION.duration.short,
    initialScale: 0.96,
  },
} as const;

export const LIST_TOKENS = {
  height: { single: 56, double: 72, triple: 88, compact: 48 },
  horizontal: 16,
  vertical: 12,
  contentGap: 4,
  elementGap: 16,
  title: 16,
  supporting: 14,
  icon: 24,
  avatar: 48,
  chevron: 24,
  chevronOpticalOffset: 2,
  segmentedRadius: 14,
  segmentedGap: 4,
  sectionGap: 24,
  compactSectionGap: 16,
  headingGap: 8,
  heading: 14,
  touch: 48,
} as const;

/**
 * In each density the radius equals the padding, 12, 16 or 20, so a changed padding calls for a
 * look at the radius too.
 */
export const CARD_TOKENS = {
  density: {
    compact: { padding: 12, gap: 8, adjacent: 4, radius: 12 },
    standard: { padding: 16, gap: 12, adjacent: 8, radius: 16 },
    comfortable: { padding: 20, gap: 16, adjacent: 8, radius: 20 },
  },
  gap: { sm: 8, md: 12, lg: 16 },
  section: { md: 16, lg: 24, xl: 32 },
  touch: 48,
  indicator: 24,
  border: 1,
  stateBorder: 2,
  shadow: {
    subtle: { y: 2, blur: 8, opacity: 0.05, elevation: 1 },
    raised: { y: 4, blur: 12, opacity: 0.08, elevation: 2 },
  },
} as const;
