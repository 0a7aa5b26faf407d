import { isRecord } from '../../core/http/envelope';

const LEFT_OUT: ReadonlySet<string> = new Set(['access', 'entitlements']);
const EMPTIED: ReadonlySet<string> = new Set([
  'audioUrl',
  'sourceAudioUrl',
  'targetAudioUrl',
  'avatar_url',
]);

/**
 * The copy of a read result that may be shown later without the network: with nothing that grants
 * access, with no link that runs out, and of paged data the first page.
 */
export function cachePresentation(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(cachePresentation);
  if (!isRecord(value)) return value;
  if (value.status === 'available' && value.playback) return { status: 'unavailable' };

  const copy: Record<string, unknown> = Object.fromEntries(
    Object.entries(value)
      .filter(([name]) => !LEFT_OUT.has(name))
      .map(([name, member]) => [name, EMPTIED.has(name) ? null : cachePresentation(member)]),
  );
  if (Array.isArray(value.pages)) {
    copy.pages = value.pages.slice(0, 1).map(cachePresentation);
    copy.pageParams = Array.isArray(value.pageParams) ? value.pageParams.slice(0, 1) : [null];
  }
  return copy;
}
