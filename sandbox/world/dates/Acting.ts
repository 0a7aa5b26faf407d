// What a test, or a person at the switches, makes happen. People are named by key or id. The rules
// are the real ones and their refusals are thrown; only `plant` and `fill` ask for no admission.
import { encodeCheckInQr } from '../../../src/dates/attend/checkInQr';
import type { DateGuest, NewDate } from '../../../src/social/dates/dateRecords';
import { accountOf, type Who } from '../../backend';
import type { Resolution } from '../trust/cases';
import type { Dates } from './Dates';
import {
  applicationBy,
  chosenOf,
  conflict,
  isUnconfirmed,
  type MeetUp,
  missing,
  participantsOf,
  partnerOf,
} from './date';
import { draftOf } from './drafts';
import { plantCrowd } from './openSamples';
import { pendingOf } from './Postponements';
import { HOUR, MINUTE } from './policy';
import { type Plot, playOut } from './stages';

export interface Planting extends Pick<Plot, 'role' | 'stage'> {
  other?: Who | undefined;
  startsInMs?: number | undefined;
  date?: Partial<NewDate> | undefined;
  /** Leaves the account's other dates alone. */
  keep?: boolean | undefined;
}

export class Acting {
  constructor(private readonly dates: Dates) {}

  publish(who: Who, given?: Partial<NewDate>): string {
    const { booking } = this.dates;
    return booking.publish(this.idOf(who), draftOf(this.dates.now() + 26 * HOUR, given)).id;
  }

  /** To a 2v2 date with a friend who fits, unless one is given. */
  apply(who: Who, dateId: string, guest?: DateGuest): string {
    const { booking, otherPeople } = this.dates;
    const [id, date] = this.both(who, dateId);
    return booking.apply(id, date, guest ?? otherPeople.friendOf(id, date)).id;
  }

  accept(dateId: string, applicant: Who): void {
    const [id, date] = this.both(applicant, dateId);
    this.dates.booking.accept(date.hostId, date, applicationBy(date, id)?.id ?? '');
  }

  confirm(dateId: string, attending = true): void {
    const date = this.dates.byId(dateId);
    this.dates.booking.confirm(chosenOf(date)?.applicantId ?? '', date, attending);
  }

  withdraw(who: Who, dateId: string): void {
    const [id, date] = this.both(who, dateId);
    this.dates.booking.withdraw(id, date, applicationBy(date, id)?.id ?? '');
  }

  cancel(who: Who, dateId: string): void {
    const { booking } = this.dates;
    const [id, date] = this.both(who, dateId);
    if (isUnconfirmed(date)) booking.cancelBeforeConfirm(id, date);
    else booking.cancelAfterConfirm(id, date);
  }

  /** Right at the venue. Gives the new code. */
  arrive(who: Who, dateId: string): string {
    const { checkIns, clock } = this.dates;
    const [id, date] = this.both(who, dateId);
    if (!date.point) throw conflict('这场约会没有地图位置。');
    const sample = { ...date.point, accuracy_m: 0, sampled_at: clock.iso(this.dates.now()) };
    return checkIns.arrive(id, date, sample).code;
  }

  /** With the other's current code. */
  verify(who: Who, dateId: string): void {
    const { checkIns } = this.dates;
    const [id, date] = this.both(who, dateId);
    const code = checkIns.codeOf(date, partnerOf(date, id));
    if (!code) throw conflict('对方现在没有有效的动态码。');
    checkIns.verify(id, date, code);
  }

  /** Somebody's current code, and the text of its QR. */
  code(who: Who, dateId: string) {
    const [id, date] = this.both(who, dateId);
    const otp = this.dates.checkIns.codeOf(date, id);
    const expiresAt = date.arrivals.get(id)?.codeExpiresAt;
    if (!otp || !expiresAt) return null;
    const qr = encodeCheckInQr(date.id, otp, expiresAt, this.dates.now());
    return qr ? { otp, expiresAt, qr } : null;
  }

  postpone(who: Who, dateId: string, minutes: number): void {
    const [id, date] = this.both(who, dateId);
    this.dates.postponements.request(id, date, date.startAt + minutes * MINUTE);
  }

  answerPostponement(dateId: string, accept: boolean): void {
    const date = this.dates.byId(dateId);
    const pending = pendingOf(date);
    if (!pending) throw missing('没有等待回应的延期请求。');
    const other = partnerOf(date, pending.requesterId);
    this.dates.postponements.answer(other, date, pending.id, accept, pending.version);
  }

  report(who: Who, dateId: string): void {
    this.dates.cases.report(...this.both(who, dateId));
  }

  waive(who: Who, dateId: string): void {
    this.dates.cases.waive(...this.both(who, dateId));
  }

  decideCase(dateId: string, outcome: 'formal_no_show' | 'dismissed'): void {
    this.dates.cases.decide(this.caseAbout(dateId), outcome);
  }

  decideAppeal(dateId: string, resolution: Resolution): void {
    const appeal = this.dates.cases.decisionOf(this.caseAbout(dateId))?.appeal;
    this.dates.world.trust.conclude(appeal?.id ?? '', resolution);
  }

  /** Takes away the account's dates with all that hangs on them, and its applications to others. */
  clear(who: Who): void {
    const { dates } = this;
    const id = this.idOf(who);
    for (const date of dates.all) {
      if (participantsOf(date).includes(id)) {
        dates.cases.forget(date);
        dates.notices.forget(({ dateId }) => dateId === date.id);
        dates.remove(date);
        continue;
      }
      const isAwaited = date.status === 'awaiting_confirm' && chosenOf(date)?.applicantId === id;
      if (isAwaited) date.status = 'open';
      date.applications = date.applications.filter(({ applicantId }) => applicantId !== id);
    }
    dates.notices.forget(({ accountId }) => accountId === id);
  }

  /** A date that has come as far as `stage`. What has happened so far cues nobody. */
  plant(who: Who, { other = 'yuhang', keep = false, ...plot }: Planting) {
    const { dates } = this;
    const [ownId, otherId] = [this.idOf(who), this.idOf(other)];
    if (!keep) this.clear(ownId);
    const date = dates.stage(() => playOut(dates, { ...plot, ownId, otherId, now: dates.now() }));
    const { venue_latitude: latitude, venue_longitude: longitude } = draftOf(0, plot.date);
    return {
      dateId: date.id,
      /** Empty while the date has no application. */
      applicationId: date.applications[0]?.id ?? '',
      otherId,
      title: date.title,
      startAt: date.startAt,
      position: { latitude, longitude },
    };
  }

  /** So many more open dates. */
  fill(count: number): void {
    this.dates.stage(() => plantCrowd(this.dates, count));
  }

  idOf(who: Who): string {
    return accountOf(this.dates, who).id;
  }

  private both(who: Who, dateId: string): [string, MeetUp] {
    return [this.idOf(who), this.dates.byId(dateId)];
  }

  private caseAbout(dateId: string) {
    const found = this.dates.cases.about(this.dates.byId(dateId));
    if (!found) throw missing('这场约会没有案件。');
    return found;
  }
}
