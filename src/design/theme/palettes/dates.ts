/*
 * Sets the colours of the date screens, mostly by giving those of the shared main tabs a name for
 * their use. A change to `mainTabs` therefore reaches these screens too, while the constants and
 * literals below stay as they are. The groups land side by side in `COLOR_ROLES.semantic`, where a
 * later palette with the same group name would replace one of these.
 */
import { sharedPalettes } from './shared';

const { mainTabs } = sharedPalettes;

/** White letters on coral, and coral ones on white, need more contrast than the main tabs' coral gives. */
const CORAL_INK = '#D42C43';
/**
 * Outlines the tinted areas of both `stitchDatesSimilar` and `stitchDatesDouble`.
 */
const CORAL_OUTLINE = '#FECDD3';
/**
 * Goes with `amberSoft` of the main tabs: warnings, money and commitments take their surface from
 * there and their ink from here.
 */
const AMBER_INK = '#B45309';
/** The greys of the main tabs are too pale for small letters on a track. */
const GREY_INK = '#5B6B80';

/**
 * One colour goes by several names: `coral`, `rose`, `action` and `accent` are all `CORAL_INK`.
 * The reverse holds for `muted`, which is the main tabs' `secondary` in the form but `GREY_INK` in
 * the other groups that have it.
 */
export const datePalettes = {
  stitchDatesMine: {
    canvas: mainTabs.socialCanvas,
    surface: mainTabs.surface,
    cardShadow: mainTabs.ink,
    track: '#ECEFF3',
    hairline: '#E8ECF1',
    primaryText: mainTabs.ink,
    secondaryText: mainTabs.body,
    tertiaryText: GREY_INK,
    coral: CORAL_INK,
    coralSoft: mainTabs.coralSoft,
    onAccent: mainTabs.onAccent,
    positive: mainTabs.greenInk,
    positiveSoft: mainTabs.greenSoft,
    warning: AMBER_INK,
    warningSoft: mainTabs.amberSoft,
    endedSoft: mainTabs.fill,
  },
  dateListCard: {
    surface: mainTabs.surface,
    panel: mainTabs.quiet,
    line: mainTabs.line,
    ink: mainTabs.ink,
    body: mainTabs.body,
    muted: GREY_INK,
    neutralSoft: mainTabs.fill,
    rose: CORAL_INK,
    roseSoft: mainTabs.coralSoft,
    pink: '#DB2777',
    onAccent: mainTabs.onAccent,
    sky: '#0369A1',
    skySoft: mainTabs.skySoft,
    success: mainTabs.greenInk,
    successSoft: mainTabs.greenSoft,
    actionShadow: mainTabs.publishShadow,
  },
  stitchDatesForm: {
    canvas: mainTabs.socialCanvas,
    surface: mainTabs.surface,
    action: CORAL_INK,
    onAction: mainTabs.onAccent,
    ink: mainTabs.ink,
    heading: mainTabs.ink,
    secondary: mainTabs.body,
    muted: mainTabs.secondary,
    divider: mainTabs.line,
    soft: mainTabs.coralSoft,
    chip: mainTabs.fill,
    timeSurface: mainTabs.coralSoft,
    mapSurface: mainTabs.greenSoft,
    mapIcon: mainTabs.greenInk,
    moneySurface: mainTabs.amberSoft,
    moneyIcon: AMBER_INK,
    activityCoffeeIcon: AMBER_INK,
    activityWalkIcon: mainTabs.green,
    activityMovieIcon: mainTabs.purple,
    activityLanguageIcon: mainTabs.sky,
  },
  stitchDatesSimilar: {
    tint: mainTabs.coralSoft,
    tintOutline: CORAL_OUTLINE,
    timeSurface: mainTabs.quiet,
    timeOutline: mainTabs.border,
  },
  stitchDatingFlow: {
    textBody: mainTabs.body,
    sourceFF4D4F: '#FF4D4F',
  },
  stitchDatesDouble: {
    canvas: '#FBF7F7',
    heading: mainTabs.ink,
    ink: '#1E293B',
    muted: GREY_INK,
    accent: CORAL_INK,
    hero: mainTabs.coralSoft,
    heroOutline: CORAL_OUTLINE,
    outline: mainTabs.border,
  },
  stitchDatesApplications: {
    surface: mainTabs.surface,
    metadata: mainTabs.body,
    muted: GREY_INK,
    divider: mainTabs.line,
  },
  stitchDatesConfirm: {
    commitmentSurface: mainTabs.amberSoft,
    commitmentIcon: AMBER_INK,
    commitmentHeading: '#78350F',
  },
};
