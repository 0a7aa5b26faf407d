// The sample people whom nobody can sign in as. They take their cues only from the others, or the
// sample dates would fill up among themselves.
import type { DateGuest } from '../../../src/social/dates/dateRecords';
import { Failure } from '../../answers';
import type { Dates } from './Dates';
import { type Application, type MeetUp, type Postponement, partnerOf } from './date';
import { MINUTE, SECOND } from './policy';

const DELAY_MS = 10 * SECOND;
const PATIENCE_MS = 30 * MINUTE;
const APPLICANTS = 2;

/** Confirms, and never comes. */
const ABSENT = 'zimo';

export class OtherPeople {
  /** A switch; what was already on its way is dropped too. */
  active = true;

  constructor(private readonly dates: Dates) {}

  includes(accountId: string): boolean {
    return this.all().some(({ id }) => id === accountId);
  }

  onPublished(date: MeetUp): void {
    if (this.includes(date.hostId)) return;
    const learns = this.dates.world.accounts.byId(date.hostId)?.learns;
    this.soon(date, () => {
      const partnersFirst = this.all().sort(
        (one, other) => Number(one.learns === learns) - Number(other.learns === learns),
      );
      let applied = 0;
      for (const { id } of partnersFirst) {
        const guest = this.friendOf(id, date);
        if (attempt(() => this.dates.booking.apply(id, date, guest))) applied += 1;
        if (applied === APPLICANTS) return;
      }
    });
  }

  onApplied(date: MeetUp, { id, applicantId }: Application): void {
    this.reply(date, date.hostId, applicantId, () =>
      this.dates.booking.accept(date.hostId, date, id),
    );
  }

  onAccepted(date: MeetUp, { applicantId }: Application): void {
    this.reply(date, applicantId, date.hostId, () =>
      this.dates.booking.confirm(applicantId, date, true),
    );
  }

  onPostponement(date: MeetUp, asked: Postponement): void {
    const { id, requesterId, version } = asked;
    const other = partnerOf(date, requesterId);
    const accept = asked.newStartAt - asked.oldStartAt <= PATIENCE_MS;
    this.reply(date, other, requesterId, () =>
      this.dates.postponements.answer(other, date, id, accept, version),
    );
  }

  /** They verify first, so that the person's own verification completes the date. */
  onArrived(date: MeetUp, accountId: string): void {
    const { act, checkIns } = this.dates;
    const other = partnerOf(date, accountId);
    if (this.all().some(({ id, key }) => id === other && key === ABSENT)) return;
    this.reply(date, other, accountId, () => {
      if (!checkIns.codeOf(date, other)) act.arrive(other, date.id);
      this.renewCode(date, other);
      if (!date.arrivals.get(other)?.verified) act.verify(other, date.id);
    });
  }

  /** Somebody of their own age who makes the pair fit; null for a date without friends. */
  friendOf(accountId: string, date: MeetUp): DateGuest | null {
    if (date.format === '1v1') return null;
    const age = this.dates.traitsOf(accountId).age ?? date.minAge;
    const woman = { gender: 'female', age } as const;
    return this.dates.booking.fits(date, accountId, woman) ? woman : { gender: 'male', age };
  }

  /** Each time it runs out, until the date is over and the arrival is refused. */
  private renewCode(date: MeetUp, accountId: string): void {
    const { dates } = this;
    this.at(date, date.arrivals.get(accountId)?.codeExpiresAt ?? dates.now(), () => {
      if (dates.checkIns.codeOf(date, accountId)) return;
      dates.act.arrive(accountId, date.id);
      this.renewCode(date, accountId);
    });
  }

  private reply(date: MeetUp, actor: string, cuedBy: string, act: () => void): void {
    if (this.includes(actor) && !this.includes(cuedBy)) this.soon(date, act);
  }

  private soon(date: MeetUp, act: () => void): void {
    this.at(date, this.dates.now() + DELAY_MS, act);
  }

  private at(date: MeetUp, time: number, act: () => void): void {
    if (!this.active || this.dates.isStaging) return;
    this.dates.schedule(date, time, () => {
      if (this.active) attempt(act);
    });
  }

  private all() {
    return this.dates.world.people.filter(({ password }) => !password);
  }
}

/** False when the rules refuse: much can change in ten seconds, and then they let it be. */
function attempt(act: () => unknown): boolean {
  try {
    act();
    return true;
  } catch (error) {
    if (error instanceof Failure) return false;
    throw error;
  }
}
