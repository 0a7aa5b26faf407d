// The server's time. Many a phone's clock is set by hand, or to the hour of the country next door:
// a time that came from the server is compared with this one and never with the phone's own.

/** The server's clock minus the phone's. */
let offset = 0;

/**
 * Takes the `date` of an answer, which is cut to the second and was written at some moment while the
 * request was under way. What is known is changed no further than that demands, so that the time of
 * a phone whose clock is right stays as it is.
 */
export function noteServerTime(date: string | undefined, sentAt: number): void {
  const second = Date.parse(date ?? '');
  if (Number.isNaN(second)) return;
  const least = second - Date.now();
  const most = second + 999 - sentAt;
  offset = Math.max(least, Math.min(offset, most));
}

export const serverNow = (): number => Date.now() + offset;

/** What the phone's clock shows at that moment of the server's time, for timers and `Date.now()`. */
export const onPhoneClock = (serverTime: number): number => serverTime - offset;

/** The server's time of a moment that the phone's clock has measured. */
export const onServerClock = (phoneTime: number): number => phoneTime + offset;
