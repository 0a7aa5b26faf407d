/**
 * Sets the colours of the profile home, its cover page, menu and editors. The constants tie the
 * groups together, and nothing is borrowed from the main tabs, so a change there does not reach
 * these screens.
 */
const WHITE = '#FFFFFF';
const INK = '#161823';
const GREY = '#6B6F7B';
const HAIRLINE = '#ECEDF0';
/**
 * The date and discovery palettes hold the same value in constants of their own, so a change here
 * stays within the profile.
 */
const CORAL = '#D42C43';
/**
 * Shared by the home, the menu drawer and the birthday editor; the cover page has a black scrim of
 * the same opacity.
 */
const SCRIM = 'rgba(15, 23, 42, 0.45)';

/**
 * The bio editor uses this object as it is, and the nickname editor adds its input colours to a
 * copy.
 */
const textEditor = {
  surface: WHITE,
  ink: INK,
  placeholder: '#8A8E99',
  divider: HAIRLINE,
  save: CORAL,
};

/**
 * `transparentShade` has the channels of `coverTopShade` at zero opacity, so a blend between them
 * changes only the opacity. `profileCoverPage` writes out its white and ink, so new values for
 * `WHITE` and `INK` do not reach it.
 */
export const profilePalettes = {
  myProfileHome: {
    coverStart: '#6F93C9',
    coverMiddle: '#7FA9D6',
    coverEnd: '#A9C8E6',
    coverBlue: '#5B8FD9',
    coverLavender: '#A99BDD',
    coverCyan: '#6CC5D6',
    coverMist: '#E8F1FB',
    coverTopShade: 'rgba(15, 23, 42, 0.28)',
    transparentShade: 'rgba(15, 23, 42, 0)',
    avatarStart: '#34D399',
    avatarEnd: '#0B8F9C',
    scrim: SCRIM,
    background: WHITE,
    surface: WHITE,
    ink: INK,
    secondary: GREY,
    line: HAIRLINE,
    fill: '#F1F2F5',
    button: '#E9EBEF',
    coverControlFill: 'rgba(15, 23, 42, 0.24)',
    /** Over the top of a cover picture, under its buttons. */
    coverScrim: 'rgba(0, 0, 0, 0.2)',
  },
  profileCoverPage: {
    canvas: '#000000',
    action: '#FF2E56',
    onAction: '#FFFFFF',
    surface: '#FFFFFF',
    ink: '#161823',
    secondary: '#6F7A74',
    closeScrim: '#242424',
    scrim: 'rgba(0, 0, 0, 0.45)',
    sheetGap: '#F5F5F5',
    sheetLine: '#EEEEEE',
    emptyText: '#B0B7C2',
  },
  profileMenuDrawer: { scrim: SCRIM, background: '#F4F5F7', surface: WHITE, ink: INK },
  profileTab: { copySuccess: '#098063', secondary: GREY },
  profileBirthdayEditor: {
    surface: WHITE,
    ink: INK,
    muted: '#8A8E99',
    divider: '#D9DBE0',
    confirm: '#098063',
    scrim: SCRIM,
  },
  stitchProfileEditor: {
    surface: WHITE,
    heading: '#0F172A',
    ink: '#1E293B',
    secondary: '#475569',
    muted: '#7C8798',
    divider: '#E8ECF1',
  },
  profileEditorHome: {
    surface: WHITE,
    ink: INK,
    label: GREY,
    placeholder: '#8A8E99',
    chevron: '#B4B7BF',
    separator: '#F4F5F7',
    toolbarScrim: 'rgba(0, 0, 0, 0.35)',
    avatarScrim: 'rgba(0, 0, 0, 0.32)',
    progressTrack: HAIRLINE,
    progressStart: '#FF8A7A',
    progressEnd: '#F8475E',
    progressValue: CORAL,
  },
  profileNicknameEditor: {
    ...textEditor,
    input: INK,
    label: GREY,
    clear: '#B4B7BF',
    clearInk: WHITE,
  },
  profileBioEditor: textEditor,
  stitchSocialManagement: { heading: '#0F172A', switchTrack: '#C3CAD4', surface: WHITE },
};
