// A learning day is a calendar day in UTC+8, whatever the phone's time zone.
import { serverNow } from '../../core/http/serverClock';

const OFFSET_MS = 28_800_000;
const DAY_MS = 86_400_000;

/** The learning day as YYYY-MM-DD. */
export function shanghaiDate(now = serverNow()): string {
  return new Date(now + OFFSET_MS).toISOString().slice(0, 10);
}

/** Milliseconds until the next learning day begins; a whole day at midnight itself. */
export function untilNextDailyDate(now = serverNow()): number {
  return DAY_MS - ((now + OFFSET_MS) % DAY_MS);
}
