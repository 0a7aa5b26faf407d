/*
 * Merges the static light scheme, the caller's scheme and the app's fixed roles into one base
 * object, then hands it to `resolveColorSurfaceTheme` together with the colour theme and the card
 * appearance.
 */
import { COLOR_ROLES } from './colorRoles';
import {
  type CardAppearance,
  type ColorThemeName,
  productRoles,
  resolveColorSurfaceTheme,
  type ThemeColors,
} from './colorSurfaceTheme';
import type { M3Roles } from './roles/m3';
import { STATIC_M3_LIGHT_SCHEME } from './systemColors';

export type { CardAppearance, ColorThemeName, ThemeColors };

const { accent, semantic } = COLOR_ROLES;

export const BRAND_ACCENT_COLORS = accent;

export const BRAND_COLORS = {
  blue: accent.blue.emphasis,
  red: accent.red.emphasis,
  yellow: accent.yellow.emphasis,
  green: accent.green.emphasis,
} as const;

export const SYSTEM_SOURCE_COLOR = BRAND_COLORS.blue;

/** All colours of the app, for a scheme, a card appearance and a colour theme. */
export function resolveThemeColors(
  systemScheme: M3Roles = STATIC_M3_LIGHT_SCHEME,
  cardAppearance?: CardAppearance,
  colorTheme: ColorThemeName = 'neutral',
): ThemeColors {
  const card = cardAppearance === 'dark' ? semantic.cardDark : semantic.card;
  // Later entries win: a role in `systemScheme` replaces the static one, and a key of
  // `COLOR_ROLES` replaces both. `semantic` has to come after that spread, or the card chosen
  // above would be lost.
  const base = {
    ...STATIC_M3_LIGHT_SCHEME,
    ...systemScheme,
    ...COLOR_ROLES,
    semantic: { ...semantic, card },
    brand: BRAND_COLORS,
    brandAccent: BRAND_ACCENT_COLORS,
  };
  return resolveColorSurfaceTheme(base, colorTheme, cardAppearance);
}

export function resolveSemanticColorRoles(): ThemeColors {
  return resolveThemeColors();
}

export const PRODUCT_SEMANTIC_COLORS = productRoles(semantic.colorSurface.neutral);
