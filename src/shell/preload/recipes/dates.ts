/*
 * Prepares the meet-ups tab: settings first, since they shape both the key and the request of the
 * listing, then enough pages for one screen, then the hosts' avatars. Location is required both
 * before the settings are read and again after, because the answer may change during that wait.
 */
import { serverNow } from '../../../core/http/serverClock';
import { dateDiscoveryKey, dateSettingsKey } from '../../../dates/meetings/dateDiscoveryKey';
import type { DatesDiscoveryPage } from '../../../social/dates/dateRecords';
import { datesApi } from '../../../social/dates/datesApi';
import type { PreloadTask } from '../task/PreloadTask';
import type { PagedList } from '../task/queryReads';
import { firstScreenOf } from './fillFirstScreen';
import { dateRows } from './geometry';
import type { PreloadContext } from './PreloadContext';
import { requireLocation } from './steps';

const WARM_MS = 30_000;

/** A page never stays warm past the start of a meet-up that it lists. */
function warmTime({ items }: DatesDiscoveryPage): number {
  const now = Date.now();
  // Time left until each start, by the server's clock: the offset is added to the local time.
  const starts = items.map(({ startAt, serverOffsetMs = 0 }) => startAt - (now + serverOffsetMs));
  // A start 12 seconds away gives 12,000 ms, one already past gives 0, and an empty page gives the
  // full 30,000.
  return Math.max(0, Math.min(WARM_MS, ...starts));
}

/** The first cards of the meet-ups around the person. */
export async function prepareDates(task: PreloadTask, context: PreloadContext): Promise<void> {
  const { account, locationRevision, viewport } = context;
  requireLocation(task, context);
  const { settings } = await task.query(dateSettingsKey(account), datesApi.settings, WARM_MS);
  requireLocation(task, context);

  const key = dateDiscoveryKey(account, settings, serverNow(), 0, locationRevision);
  const list: PagedList<DatesDiscoveryPage> = {
    key,
    read: (cursor, signal) => datesApi.discoverPage(settings, cursor, signal),
    next: (page) => page.next_cursor ?? undefined,
    warmMs: warmTime,
  };
  const listings = await firstScreenOf(task, list, {
    anchor: context.anchor(key),
    // Each card weighs one, so the target is a number of rows, not a height.
    weightOf: () => 1,
    target: dateRows(viewport),
  });
  for (const { host } of listings) task.image(host.avatarUrl);
}
