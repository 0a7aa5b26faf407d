/*
 * Takes two people from their arrival at the meeting place to a completed date. The state lives in
 * `date.arrivals`: `arrive` writes a person's entry with a fresh code, and `verify` compares what
 * one person enters with the other's entry, marking only the one who entered it. Separately,
 * `awaitClosing` sets a timer that seals a date still confirmed when check-in closes and passes
 * any report on to the cases.
 */
import { randomInt } from 'node:crypto';
import type { DateArrivalSample } from '../../../src/social/dates/dateRecords';
import { Failure, invalid } from '../../answers';
import { kilometresBetween } from '../social/geography';
import type { Dates } from './Dates';
import { type Arrival, checkInWindow, conflict, type MeetUp, partnerOf } from './date';
import { MINUTE, SECOND } from './policy';

const MOST_MISSES = 5;
const MISS_MEMORY_MS = 5 * MINUTE;

/** Each arrives by position and gets a code; the date is completed when each has the other's. */
export class CheckIns {
  constructor(private readonly dates: Dates) {}

  arrive(accountId: string, date: MeetUp, sample: DateArrivalSample): Arrival {
    const { dates } = this;
    partnerOf(date, accountId);
    this.assertOnSite(date, sample);
    const now = dates.now();
    // The earlier arrival is spread over the defaults, so arriving again keeps the first time, the
    // verification and the misses. Only the code and its expiry, which come after the spread, are
    // renewed; a new code does not clear the count of misses.
    const arrival: Arrival = {
      at: now,
      verified: false,
      misses: [],
      ...date.arrivals.get(accountId),
      code: freshCode(date),
      codeExpiresAt: now + (date.terms ?? dates.policy).code_seconds * SECOND,
    };
    date.arrivals.set(accountId, arrival);
    dates.otherPeople.onArrived(date, accountId);
    return arrival;
  }

  /** Whether it was the other's current code. */
  verify(accountId: string, date: MeetUp, code: string): boolean {
    const { dates } = this;
    const otherId = partnerOf(date, accountId);
    const [own, other] = [date.arrivals.get(accountId), date.arrivals.get(otherId)];
    const now = dates.now();
    if (now >= checkInWindow(date, dates.policy).closesAt) throw conflict('签到窗口已关闭。');
    if (!own || !other) throw conflict('双方都到场后才能互签。');

    own.misses = own.misses.filter((at) => now - at < MISS_MEMORY_MS);
    // Checked before the code is compared, so even a correct code is refused while five misses are
    // remembered. If the oldest was a minute ago, the wait is 240 seconds.
    if (own.misses.length >= MOST_MISSES) {
      const retryAfterSeconds = Math.ceil(
        (Math.min(...own.misses) + MISS_MEMORY_MS - now) / SECOND,
      );
      throw new Failure('RATE_LIMITED', '动态码错误次数过多，请稍后再试。', { retryAfterSeconds });
    }
    // An expired code reads as null and matches nothing, so entering it counts as a miss.
    if (code !== this.codeOf(date, otherId)) {
      own.misses.push(now);
      return false;
    }
    own.verified = true;
    if (other.verified) {
      date.status = 'completed';
      date.completedAt = now;
      dates.postponements.expirePending(date);
      dates.notices.record(date, 'completed');
    }
    return true;
  }

  /** Null when the person has none, or it has run out. */
  codeOf(date: MeetUp, accountId: string): string | null {
    const arrival = date.arrivals.get(accountId);
    return arrival && this.dates.now() < arrival.codeExpiresAt ? arrival.code : null;
  }

  /** To be called whenever a date's start is agreed. */
  awaitClosing(date: MeetUp): void {
    const { dates } = this;
    const { startAt } = date;
    dates.schedule(date, checkInWindow(date, dates.policy).closesAt, () => {
      // A postponement sets another timer and leaves this one running. Comparing the start it was
      // set for keeps the old one from sealing the date too early.
      if (date.status !== 'confirmed' || date.startAt !== startAt) return;
      dates.notices.record(date, 'sealed');
      dates.cases.admitReport(date);
    });
  }

  /** Never a conflict: the app would take that for an unknown outcome. */
  private assertOnSite(date: MeetUp, sample: DateArrivalSample): void {
    const { dates } = this;
    const now = dates.now();
    const policy = date.terms ?? dates.policy;
    const { opensAt, closesAt } = checkInWindow(date, policy);
    if (now < opensAt) throw invalid('签到尚未开始。');
    if (now >= closesAt) throw invalid('签到窗口已关闭。');
    if (Math.abs(now - Date.parse(sample.sampled_at)) > policy.sample_age_seconds * SECOND) {
      throw invalid('定位已过时，请重新定位。');
    }
    if (!dates.checksDistance) return;
    if (sample.accuracy_m > policy.check_in_accuracy_m) throw invalid('定位精度不足，请重新定位。');
    // The distance comes in kilometres and the radius is in metres: 0.12 km is 120 m, too far for
    // a radius of 100. A date without a point is refused as well.
    if (!date.point || kilometresBetween(date.point, sample) * 1000 > policy.check_in_radius_m) {
      throw invalid(`请到约会地点 ${policy.check_in_radius_m} 米内再签到。`);
    }
  }
}

/** Unlike both current ones, so that neither an old code nor one's own can pass. */
function freshCode({ arrivals }: MeetUp): string {
  for (;;) {
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    if (![...arrivals.values()].some((arrival) => arrival.code === code)) return code;
  }
}
