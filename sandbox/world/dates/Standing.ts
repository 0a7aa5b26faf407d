// What somebody has done, and what they may take on. Nothing is stored: it follows from the dates.
import { dateInZone } from '../../../src/social/dates/dateDays';
import { Failure } from '../../answers';
import type { Dates } from './Dates';
import {
  applicationBy,
  checkInWindow,
  conflict,
  forbidden,
  isLive,
  isUnconfirmed,
  LAO_ZONE,
  type MeetUp,
  participantsOf,
} from './date';

/**
 * Fixed limits for the other people, whatever the policy says.
 */
const REGULAR = { name: '常客', concurrent_limit: 10, daily_limit: 5 };

export interface Deed {
  kind: 'completed' | 'no_show' | 'late_cancel';
  dateId: string;
  at: number;
}

export class Standing {
  constructor(private readonly dates: Dates) {}

  /** Newest first. */
  historyOf(accountId: string): Deed[] {
    // No-shows come from the cases, so a revoked one leaves the history by itself.
    const deeds = this.dates.cases
      .inForce(accountId)
      .map(({ dateId, at }): Deed => ({ kind: 'no_show', dateId, at }));
    for (const date of this.dates.all) {
      const { id: dateId, completedAt, cancellation } = date;
      // A completed date counts for both participants, a late cancellation only against the one
      // who cancelled.
      if (completedAt !== null && participantsOf(date).includes(accountId)) {
        deeds.push({ kind: 'completed', dateId, at: completedAt });
      } else if (cancellation?.kind === 'late_cancel' && cancellation.by === accountId) {
        deeds.push({ kind: 'late_cancel', dateId, at: cancellation.at });
      }
    }
    return deeds.sort((one, other) => other.at - one.at);
  }

  countsOf(accountId: string): Record<Deed['kind'], number> {
    const counts = { completed: 0, no_show: 0, late_cancel: 0 };
    for (const { kind } of this.historyOf(accountId)) counts[kind] += 1;
    return counts;
  }

  /** Null unless publishing and applying are paused now. */
  pausedUntil(accountId: string): number | null {
    const ends = this.dates.cases.inForce(accountId).map(({ pauseEndsAt }) => pauseEndsAt);
    // The zero covers an account with no no-shows. Of several pauses the latest end counts: with
    // ends at 500 and 900, the account is paused until 900, and from 900 on the answer is null.
    const last = Math.max(0, ...ends);
    return last > this.dates.now() ? last : null;
  }

  canParticipate(accountId: string): boolean {
    const { interact } = this.dates.world.social.eligibility(accountId);
    return interact && this.pausedUntil(accountId) === null;
  }

  /** As the wire has them, for a date that would begin at that time. */
  slotsOf(accountId: string, startAt: number) {
    const { concurrent_limit, daily_limit } = this.dates.policy;
    const held = this.dates.all.filter((date) => this.holdsSlot(date, accountId));
    // The start is needed only to pick the day, which is reckoned in Lao time. The concurrent
    // count takes in held dates of every day.
    const day = dateInZone(startAt, LAO_ZONE);
    return {
      ...(this.dates.otherPeople.includes(accountId)
        ? REGULAR
        : { name: '新人', concurrent_limit, daily_limit }),
      concurrent_used: held.length,
      daily_used: held.filter((date) => dateInZone(date.startAt, LAO_ZONE) === day).length,
    };
  }

  assertAdmitted(accountId: string, startAt: number): void {
    // Only the first reason is reported. It is undefined when there is none, and the checks then
    // go on to the pause and the slots.
    const [reason] = this.dates.world.social.eligibility(accountId).reasons;
    if (reason === 'account_unavailable') throw forbidden('当前账号不能发布或申请约会。');
    if (reason) throw new Failure('FORBIDDEN', '请先完善并发布社交资料。', { reason });
    if (this.pausedUntil(accountId) !== null) throw forbidden('因爽约记录，新发布和申请已暂停。');
    const slots = this.slotsOf(accountId, startAt);
    // The new date is not among those counted, so a limit of 3 admits it with 2 held and refuses
    // it with 3.
    if (slots.concurrent_used >= slots.concurrent_limit) throw conflict('同时进行的约会名额已满。');
    if (slots.daily_used >= slots.daily_limit) throw conflict('这一天的约会名额已满。');
  }

  private holdsSlot(date: MeetUp, accountId: string): boolean {
    const application = applicationBy(date, accountId);
    // Only the host or somebody with a live application can hold a slot.
    if (date.hostId !== accountId && !(application && isLive(application))) return false;
    if (date.status !== 'confirmed') return isUnconfirmed(date);
    // A confirmed date frees its slot when check-in closes, without waiting for the date to end.
    return this.dates.now() < checkInWindow(date, this.dates.policy).closesAt;
  }
}
