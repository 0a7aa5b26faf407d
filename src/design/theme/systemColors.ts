import { COLOR_ROLES } from './colorRoles';
import type { M3Roles } from './roles/m3';

/**
 * The app keeps its own colours whatever the wallpaper says. These functions are the place where
 * the phone's dynamic colours would come in.
 */
export const STATIC_M3_LIGHT_SCHEME: M3Roles = COLOR_ROLES.m3;

export const DYNAMIC_COLOR_CONTRACT = {
  minimumAndroidApi: 31,
  appearance: 'light-only',
  dynamicScope: 'disabled',
  fixedScopes: ['m3-system-roles', 'brand-palettes', 'product-semantic-roles', 'status', 'context'],
} as const;

interface SystemColors {
  readonly colors: M3Roles;
  readonly source: string;
}

// One object for good: the theme is resolved anew whenever this changes.
const SYSTEM_COLORS: SystemColors = { colors: STATIC_M3_LIGHT_SCHEME, source: 'static-brand' };

export function createM3LightScheme(_sourceColor?: string): M3Roles {
  return STATIC_M3_LIGHT_SCHEME;
}

export function fromNativeMaterial3Scheme(_scheme?: unknown): M3Roles {
  return STATIC_M3_LIGHT_SCHEME;
}

export function resolveD1SystemColors(_scheme?: unknown): SystemColors {
  return SYSTEM_COLORS;
}

export function useD1SystemColors(_dynamicColorEnabled?: boolean): SystemColors {
  return SYSTEM_COLORS;
}
