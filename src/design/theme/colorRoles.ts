import { accountPalettes } from './palettes/account';
import { coursePalettes } from './palettes/courses';
import { learningPalettes } from './palettes/learning';
import { sharedPalettes } from './palettes/shared';
import { startupPalettes } from './palettes/startup';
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
    ...walletPalettes,
  },
} as const;
