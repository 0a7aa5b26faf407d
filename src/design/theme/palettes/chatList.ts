import { namedColors } from './named';

const inbox = {
  primary: '#1EB875',
  onPrimary: '#FFFFFF',
  primarySoft: '#E8F8F1',
  primaryInk: '#098063',
  /** Behind the part of a name that a search has found. */
  highlight: '#C9F2DD',
  background: '#F6F8F8',
  surface: '#FFFFFF',
  fill: '#F1F5F9',
  heading: '#0F172A',
  body: '#334155',
  secondary: '#475569',
  muted: '#64748B',
  outline: '#E2E8F0',
  divider: '#F1F5F9',
  warning: '#D42C43',
  warningSurface: '#FFF1F2',
};

export const chatListPalettes = {
  stitchChatList: {
    ...inbox,
    // The four tones of an avatar without a picture: background, then letter.
    ...namedColors(inbox, [
      'sourceFEF3C7',
      'sourceD97706',
      'sourceCCFBF1',
      'source0F766E',
      'sourceD1FAE5',
      'source059669',
      'sourceDBEAFE',
      'source2563EB',
    ]),
    shadows: namedColors(inbox, ['primaryAlpha20', 'headingAlpha12']),
  },
};
