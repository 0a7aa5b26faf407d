import { accountPalettes } from './palettes/account';
import { alphabetPalettes } from './palettes/alphabet';
import { chatConversationPalettes } from './palettes/chatConversation';
import { chatListPalettes } from './palettes/chatList';
import { communityPalettes } from './palettes/community';
import { coursePalettes } from './palettes/courses';
import { datePalettes } from './palettes/dates';
import { discoveryPalettes } from './palettes/discovery';
import { explanationPalettes } from './palettes/explanation';
import { hanziPalettes } from './palettes/hanzi';
import { learningPalettes } from './palettes/learning';
import { profilePalettes } from './palettes/profile';
import { readingPalettes } from './palettes/reading';
import { sharedPalettes } from './palettes/shared';
import { startupPalettes } from './palettes/startup';
import { translationPalettes } from './palettes/translation';
import { walletPalettes } from './palettes/wallet';
import { ACCENT_ROLES, CONTEXT_ROLES, STATUS_ROLES, TINTED_ROLES } from './roles/hues';
import { M3_ROLES } from './roles/m3';
import { CARD_DARK_ROLES, CARD_ROLES, COLOR_SURFACE, PRODUCT_ROLES } from './roles/surfaces';

export type { ColorRoleSet } from './roles/hues';

/**
 * Every colour of the app under its role. Screens read them through the theme, never from here.
 * A feature brings its palettes in a file of its own under `palettes/` and joins them below.
 */
export const COLOR_ROLES = {
  m3: M3_ROLES,
  accent: ACCENT_ROLES,
  tinted: TINTED_ROLES,
  status: STATUS_ROLES,
  context: CONTEXT_ROLES,
  semantic: {
    colorSurface: COLOR_SURFACE,
    card: CARD_ROLES,
    cardDark: CARD_DARK_ROLES,
    ...PRODUCT_ROLES,
    ...sharedPalettes,
    ...startupPalettes,
    ...accountPalettes,
    ...learningPalettes,
    ...coursePalettes,
    ...translationPalettes,
    ...explanationPalettes,
    ...hanziPalettes,
    ...alphabetPalettes,
    ...walletPalettes,
    ...chatListPalettes,
    ...communityPalettes,
    ...chatConversationPalettes,
    ...discoveryPalettes,
    ...datePalettes,
    ...profilePalettes,
    ...readingPalettes,
  },
} as const;
