// From publishing to the confirmation, and the ways out on that road.
import { randomUUID } from 'node:crypto';
import { meetsPairRule } from '../../../src/social/dates/dateDraft';
import type { DateGuest, NewDate } from '../../../src/social/dates/dateRecords';
import { invalid } from '../../answers';
import { idOf } from '../content/ids';
import type { Dates } from './Dates';
import {
  type Application,
  applicationBy,
  type Cancellation,
  chosenOf,
  conflict,
  forbidden,
  isLive,
  isUnconfirmed,
  LAO_ZONE,
  type MeetUp,
  missing,
  partnerOf,
} from './date';
import { SECOND } from './policy';

/**
 * Moves a date from open to awaiting_confirm when an application is accepted, and from there to
 * confirmed or back to open. Cancelling and expiry end it. The checks of a step come before its
 * first change, so a refusal leaves the date as it was. Deadlines are set when a step is taken and
 * stay set, so lapse() and expire() look at the state again when they run.
 */
export class Booking {
  constructor(private readonly dates: Dates) {}

  publish(hostId: string, wanted: NewDate, id: string = randomUUID()): MeetUp {
    const { dates } = this;
    const [startAt, endAt] = [Date.parse(wanted.start_at), Date.parse(wanted.end_at)];
    const { host_guest_gender: gender, host_guest_age: age } = wanted;
    // Gender without age, or the reverse, counts as no guest, which assertGuest then refuses for a
    // 2v2.
    const hostGuest = gender && age !== undefined ? { gender, age } : null;
    if (startAt <= dates.now()) throw invalid('开始时间须晚于现在。');
    if (endAt <= startAt) throw invalid('结束时间须晚于开始时间。');
    if (wanted.min_age > wanted.max_age) throw invalid('年龄上限不能小于下限。');
    assertGuest(wanted, hostGuest);
    if (!dates.isStaging) dates.standing.assertAdmitted(hostId, startAt);

    const date: MeetUp = {
      id,
      hostId,
      createdAt: dates.now(),
      title: wanted.title,
      activity: wanted.activity ?? null,
      format: wanted.format,
      hostGuest,
      bill: wanted.bill,
      requiredGender: wanted.required_gender,
      requiredPairGender: wanted.required_pair_gender,
      minAge: wanted.min_age,
      maxAge: wanted.max_age,
      venue: wanted.venue,
      countryCode: wanted.venue_geography?.country_code ?? null,
      point: { latitude: wanted.venue_latitude, longitude: wanted.venue_longitude },
      timeZone: LAO_ZONE,
      originalStartAt: startAt,
      startAt,
      endAt,
      status: 'open',
      terms: null,
      applications: [],
      arrivals: new Map(),
      postponements: [],
      intents: new Map(),
      cancellation: null,
      completedAt: null,
    };
    dates.add(date);
    // A confirmation does not take this entry away; expire() asks isUnconfirmed first.
    dates.schedule(date, startAt, () => this.expire(date));
    dates.otherPeople.onPublished(date);
    return date;
  }

  apply(accountId: string, date: MeetUp, guest: DateGuest | null): Application {
    const { dates } = this;
    if (date.hostId === accountId) throw forbidden('不能申请自己发起的约会。');
    if (applicationBy(date, accountId)) throw conflict('每场约会只能申请一次。');
    this.assertOpen(date);
    assertGuest(date, guest);
    if (!dates.isStaging) {
      // The refusal does not tell the applicant that a block is the reason.
      if (dates.world.social.relationships.isBlocked(accountId, date.hostId)) {
        throw forbidden('不能申请这场约会。');
      }
      dates.standing.assertAdmitted(accountId, date.startAt);
      if (!this.fits(date, accountId, guest)) throw invalid('不符合这场约会的性别或年龄条件。');
    }
    // The id follows from the date and the account, so the same pair gets the same id again.
    const application: Application = {
      id: idOf(`application:${date.id}:${accountId}`),
      applicantId: accountId,
      appliedAt: dates.now(),
      guest,
      status: 'applied',
      confirmation: null,
      talk: [],
    };
    date.applications.push(application);
    dates.otherPeople.onApplied(date, application);
    return application;
  }

  /**
   * With a guest the pair rule decides alone, and requiredGender is not looked at. Without one,
   * both age bounds are included: 25 to 30 admits 25 and 30. An unknown age does not fit.
   */
  fits(date: MeetUp, accountId: string, guest: DateGuest | null): boolean {
    const { requiredGender, requiredPairGender, minAge, maxAge } = date;
    const traits = this.dates.traitsOf(accountId);
    if (guest) return meetsPairRule(traits, guest, requiredPairGender, minAge, maxAge);
    const { gender, age } = traits;
    const isOfAge = age !== null && age >= minAge && age <= maxAge;
    return isOfAge && (requiredGender === 'any' || requiredGender === gender);
  }

  accept(accountId: string, date: MeetUp, applicationId: string): void {
    const { dates } = this;
    if (date.hostId !== accountId) throw forbidden('只有发起方可以接受申请。');
    const application = applicationOf(date, applicationId);
    this.assertOpen(date);
    if (application.status !== 'applied') throw conflict('这份申请已不在等待中。');
    if (!date.point) throw invalid('这场约会没有地图位置，不能接受申请。');
    const { policy } = dates;
    const acceptedAt = dates.now();
    // The answer is due by the start at the latest. With confirm_seconds at 3600 and 20 minutes
    // left until the start, the applicant has 20 minutes, not 60.
    const deadlineAt = Math.min(acceptedAt + policy.confirm_seconds * SECOND, date.startAt);
    application.status = 'accepted';
    application.confirmation = { acceptedAt, deadlineAt, policy };
    date.status = 'awaiting_confirm';
    dates.notices.notify(date, application, 'accepted');
    dates.schedule(date, deadlineAt, () => this.lapse(date, application));
    dates.otherPeople.onAccepted(date, application);
  }

  confirm(accountId: string, date: MeetUp, attending: boolean): void {
    const { dates } = this;
    const application = applicationBy(date, accountId);
    if (!application) throw forbidden('只有被接受的申请者可以最终确认。');
    if (application.status === 'confirm_expired') throw conflict('最终确认已超时。');
    if (application.status !== 'accepted' || date.status !== 'awaiting_confirm') {
      throw conflict('这份申请当前不需要最终确认。');
    }
    if (!attending) {
      // Declining opens the date again, so the host can accept somebody else.
      release(date, application, 'declined');
      dates.notices.notify(date, application, 'confirmation_declined');
      return;
    }
    // This has to come before the next line, which sets the chosen application to confirmed
    // whatever the sweep made of it.
    for (const each of date.applications.filter(isLive)) each.status = 'declined';
    application.status = 'confirmed';
    date.status = 'confirmed';
    // cancelAfterConfirm() measures lateness by these terms, not by the policy at the time of
    // cancelling.
    date.terms = dates.policy;
    dates.notices.notify(date, application, 'confirmed');
    dates.checkIns.awaitClosing(date);
  }

  withdraw(accountId: string, date: MeetUp, applicationId: string): void {
    const application = applicationOf(date, applicationId);
    if (application.applicantId !== accountId) throw forbidden('只能撤回自己的申请。');
    if (!isUnconfirmed(date) || !isLive(application)) throw conflict('这份申请已不能撤回。');
    // Withdrawing the accepted application opens the date again. Withdrawing one that is merely
    // waiting leaves the date's status alone, even while another applicant is being awaited.
    release(date, application, 'withdrawn');
  }

  cancelBeforeConfirm(accountId: string, date: MeetUp): Cancellation {
    if (date.hostId !== accountId) throw forbidden('只有发起方可以在确认前取消约会。');
    if (!isUnconfirmed(date)) throw conflict('这场约会已确认或已结束。');
    return this.cancel(date, { by: accountId, at: this.dates.now(), kind: 'ordinary' });
  }

  cancelAfterConfirm(accountId: string, date: MeetUp): Cancellation {
    partnerOf(date, accountId);
    const at = this.dates.now();
    if (at >= date.startAt) throw conflict('约会已经开始，不能取消。');
    // The limit itself is late: with late_cancel_seconds at 7200, cancelling exactly two hours
    // ahead is a late_cancel, and a second earlier is ordinary.
    const isLate = date.terms && date.startAt - at <= date.terms.late_cancel_seconds * SECOND;
    return this.cancel(date, { by: accountId, at, kind: isLate ? 'late_cancel' : 'ordinary' });
  }

  private cancel(date: MeetUp, cancellation: Cancellation): Cancellation {
    date.status = 'cancelled';
    date.cancellation = cancellation;
    this.dates.postponements.expirePending(date);
    // The applications keep their own status; that they are over shows only in the date's.
    for (const application of date.applications.filter(isLive)) {
      this.dates.notices.notify(date, application, 'cancelled');
    }
    return cancellation;
  }

  private lapse(date: MeetUp, application: Application): void {
    // The date may be waiting for somebody else by now. If A was accepted and declined, and B was
    // accepted since, A's deadline finds B chosen and must not touch the date.
    if (date.status !== 'awaiting_confirm' || chosenOf(date) !== application) return;
    release(date, application, 'confirm_expired');
    this.dates.notices.notify(date, application, 'confirm_expired');
  }

  private expire(date: MeetUp): void {
    if (!isUnconfirmed(date)) return;
    const chosen = chosenOf(date);
    // Must run before the status is set: lapse() does nothing unless the date is still
    // awaiting_confirm, and its release() sets the date to open, which the next line then
    // overwrites.
    if (chosen) this.lapse(date, chosen);
    date.status = 'expired';
  }

  private assertOpen({ status, startAt }: MeetUp): void {
    if (status === 'awaiting_confirm') throw conflict('这场约会正在等待一位申请者最终确认。');
    // The start is checked as well as the status, so a date is closed from that very moment even
    // if expire() has not run yet.
    if (status !== 'open' || startAt <= this.dates.now()) throw conflict('这场约会已不再开放。');
  }
}

function applicationOf(date: MeetUp, id: string): Application {
  // Only the given id is lowered, so stored ids have to be in lower case to be found.
  const application = date.applications.find((each) => each.id === id.toLowerCase());
  if (!application) throw missing('这份申请不存在。');
  return application;
}

/**
 * Serves both sides: publish() passes the host's guest, apply() the applicant's.
 */
function assertGuest({ format }: Pick<MeetUp, 'format'>, guest: DateGuest | null): void {
  if (format === '2v2' && !guest) throw invalid('2v2 须声明同行朋友的性别和年龄。');
  if (format === '1v1' && guest) throw invalid('1v1 不能带同行朋友。');
}

/** Ends an application; a date that waited for it is open again. */
function release(
  date: MeetUp,
  application: Application,
  status: 'declined' | 'withdrawn' | 'confirm_expired',
): void {
  // Reads the old status before the next line replaces it. The other way round, the date would
  // stay in awaiting_confirm with nobody to wait for.
  if (application.status === 'accepted') date.status = 'open';
  application.status = status;
}
