/*
 * Decides whether a platform, a region and a base address form a usable scope, and answers with a
 * refusal instead of an error when they do not.
 */
import { readAppConfig } from '../../core/config/appConfig';

export interface AnnouncementScope {
  readonly apiBaseUrl: string;
  readonly clientPlatform?: 'android' | 'ios';
  readonly regionCode?: string;
}

export type AnnouncementContext =
  { readonly ok: false } | { readonly ok: true; readonly scope: AnnouncementScope };

/**
 * Two to eight characters, the first a capital letter: "LA" fits, "L" and "la" do not.
 */
const REGION_CODE = /^[A-Z][A-Z0-9_]{1,7}$/;

function isWebAddress(text: string): boolean {
  try {
    // new URL throws on text that is no absolute address, and the catch turns that into false.
    return ['http:', 'https:'].includes(new URL(text).protocol);
  } catch {
    return false;
  }
}

export function resolveAnnouncementContext(
  clientPlatform: string,
  regionCode: string | null | undefined,
  apiBaseUrl: string,
): AnnouncementContext {
  const onPhone = clientPlatform === 'android' || clientPlatform === 'ios';
  if (!onPhone && clientPlatform !== 'web') return { ok: false };
  // A missing region is no reason to refuse; it is left out of the scope.
  if (regionCode && !REGION_CODE.test(regionCode)) return { ok: false };
  if (!isWebAddress(apiBaseUrl)) return { ok: false };
  return {
    ok: true,
    scope: {
      apiBaseUrl,
      ...(onPhone && { clientPlatform }),
      ...(regionCode ? { regionCode } : null),
    },
  };
}

/** Whether announcements and advertisements may be asked for, and in which scope. */
export function readAnnouncementContext(): AnnouncementContext {
  // A configuration that cannot be read ends in a refusal too, so callers need no catch of their
  // own.
  try {
    return resolveAnnouncementContext('android', undefined, readAppConfig().apiBaseUrl);
  } catch {
    return { ok: false };
  }
}
