import { M3_ROLES } from './roles/m3';

export interface ThemePreset {
  readonly id: string;
  readonly name: string;
  /** A colour that stands for the preset in a list. */
  readonly preview: string;
}

export const DEFAULT_THEME_ID = 'pivra-light';

export const DEFAULT_APP_THEME: ThemePreset = {
  id: DEFAULT_THEME_ID,
  name: 'Quorvelin Light',
  preview: M3_ROLES.primary,
};

export const THEME_PRESETS: readonly ThemePreset[] = [DEFAULT_APP_THEME];

/** Retired themes that a phone may still remember. */
export const LEGACY_THEME_IDS: readonly string[] = [
  'azure-sky',
  'warm-orange',
  'tropical-teal',
  'midnight-blue',
  'cherry-blossom',
];

export function isLegacyThemeId(id: string): boolean {
  return LEGACY_THEME_IDS.includes(id);
}

/** The preset that a stored id stands for today; retired and unknown ids give the default. */
export function resolveMigratedThemeId(id?: string | null): string {
  return THEME_PRESETS.find((preset) => preset.id === id)?.id ?? DEFAULT_THEME_ID;
}
