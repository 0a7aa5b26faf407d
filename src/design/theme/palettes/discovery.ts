/*
 * Sets the colours for discovering partners and dates: the discovery screen, its filters and a
 * partner's profile. Most come from the shared main tabs and change with them; photo shades and
 * cover art are written out here.
 */
import { sharedPalettes } from './shared';

const { mainTabs } = sharedPalettes;

/** White letters and coral ones on white need more contrast than the main tabs' coral gives. */
const CORAL_INK = '#D42C43';

/**
 * Spread into both filters, so a change here keeps the two alike. `accent` is the main tabs'
 * coral, while `selectedInk` is the coral with enough contrast for letters.
 */
const filterSheet = {
  sheet: mainTabs.surface,
  ink: mainTabs.ink,
  secondary: mainTabs.secondary,
  line: mainTabs.border,
  divider: mainTabs.line,
  fill: mainTabs.fill,
  accent: mainTabs.coral,
  selected: mainTabs.coralSoft,
  selectedInk: CORAL_INK,
  thumbShadow: mainTabs.portraitShadow,
};

/**
 * `stitchPartnerFilter.selected` and `dateFilter.selectionFill` repeat one translucent coral and
 * need changing together. `transparentBlack` keeps black channels at zero opacity, so a blend
 * between it and the black shades stays black.
 */
export const discoveryPalettes = {
  stitchDiscovery: {
    canvas: mainTabs.socialCanvas,
    surface: mainTabs.surface,
    outline: mainTabs.border,
    photoBackground: mainTabs.menuInk,
    photoInk: mainTabs.onAccent,
    photoSecondary: 'rgba(255, 255, 255, 0.88)',
  },
  stitchPartnerState: {
    halo: mainTabs.socialGlow,
    circle: mainTabs.coralSoft,
    circleOutline: mainTabs.socialGlow,
    figure: '#FDA4AF',
    badge: mainTabs.coral,
    badgeRing: mainTabs.surface,
    onBadge: mainTabs.onAccent,
  },
  stitchPartnerFilter: { selected: 'rgba(248, 71, 94, 0.14)' },
  partnerFilter: { ...filterSheet },
  dateFilter: {
    ...filterSheet,
    map: mainTabs.greenSoft,
    pin: mainTabs.secondary,
    selectionFill: 'rgba(248, 71, 94, 0.14)',
  },
  partnerProfile: {
    surface: mainTabs.surface,
    ink: mainTabs.ink,
    secondary: mainTabs.secondary,
    fill: mainTabs.fill,
    line: mainTabs.border,
    follow: CORAL_INK,
    button: mainTabs.fill,
    buttonInk: mainTabs.ink,
    icon: mainTabs.muted,
    accent: '#E8590C',
    liked: mainTabs.coral,
    toolbarScrim: mainTabs.overlay,
    ringEnd: '#F2B134',
    coverStart: '#9FD2DC',
    coverMiddle: '#E6E0CF',
    coverEnd: '#B3A58D',
    avatarStart: '#7FC8C0',
    avatarEnd: '#3B8F9A',
    textTileStart: '#8D7BE0',
    textTileEnd: '#C06AB5',
    rock: '#6F6A63',
    sun: 'rgba(255, 255, 255, 0.55)',
    coverShadeTop: 'rgba(0, 0, 0, 0.3)',
    coverShadeBottom: 'rgba(0, 0, 0, 0.6)',
    transparentBlack: 'rgba(0, 0, 0, 0.0)',
    tileShade: 'rgba(0, 0, 0, 0.5)',
    viewerShade: 'rgba(0, 0, 0, 0.7)',
    viewerBackdrop: 'rgba(0, 0, 0, 0.96)',
    moreShade: 'rgba(0, 0, 0, 0.58)',
  },
};
