import { type AppEnvironment, readAppConfig } from '../../core/config/appConfig';

/** Links of this scheme open every build. */
export const APP_ORIGIN = 'pivra://';
/** The web app of the beta, which is a staging build. */
export const BETA_ORIGIN = process.env.EXPO_PUBLIC_BETA_ORIGIN || 'https://beta.quorvelin.example';
/** The web page that invite links lead to. */
export const INVITE_ORIGIN =
  process.env.EXPO_PUBLIC_INVITE_ORIGIN || 'https://invite.quorvelin.example';

// A pattern, since the phone's URL class takes any text for an address.
const WEB_ORIGIN = /^https:\/\/[a-z0-9-]+(\.[a-z0-9-]+)*\/?$/i;

/** The scheme of one build alone, so that several can be installed side by side. */
export function appScheme(environment: AppEnvironment): string {
  if (environment === 'staging') return 'quorvelin-beta';
  return environment === 'development' ? 'quorvelin-dev' : 'pivra';
}

/** The origin a shared link may begin with, or null when the text is none for this environment. */
export function resolveOrigin(
  text: string | undefined,
  environment: AppEnvironment,
): string | null {
  const isBeta = environment === 'staging';
  const candidate = text?.trim() || (isBeta ? BETA_ORIGIN : APP_ORIGIN);
  if (candidate === APP_ORIGIN) return candidate;
  const origin = WEB_ORIGIN.test(candidate) ? candidate.toLowerCase().replace(/\/$/, '') : null;
  return isBeta && origin !== BETA_ORIGIN ? null : origin;
}

export const resolveInviteLinkOrigin = (text?: string): string | null =>
  resolveOrigin(text, readAppConfig().appEnv);
