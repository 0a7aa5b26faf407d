// The meet-up service apart from its routes. Who people are is `world.social`'s to say, the
// messages are chat's, and an appeal is kept by `world.trust`. Only `act` takes people's keys too.
import type { Clock } from '../../clock';
import type { Media } from '../../media/Media';
import { ageIn } from '../social/profile';
import type { Ground, World } from '../world';
import { Acting } from './Acting';
import { Agenda } from './Agenda';
import { Booking } from './Booking';
import { Cases } from './Cases';
import { CheckIns } from './CheckIns';
import { Conversations } from './Conversations';
import { type MeetUp, missing } from './date';
import { Notices } from './Notices';
import { OtherPeople } from './OtherPeople';
import { Postponements } from './Postponements';
import { FIGURES, type Figures, type Policy } from './policy';
import { Standing } from './Standing';
import { plantSamples } from './samples';
import { Wishes } from './Wishes';

export class Dates {
  readonly clock: Clock;
  readonly media: Media;
  readonly agenda: Agenda;
  readonly booking = new Booking(this);
  readonly checkIns = new CheckIns(this);
  readonly postponements = new Postponements(this);
  readonly cases = new Cases(this);
  readonly standing = new Standing(this);
  readonly notices = new Notices(this);
  readonly conversations = new Conversations(this);
  readonly wishes = new Wishes();
  readonly otherPeople = new OtherPeople(this);
  readonly act = new Acting(this);

  policy: Policy = { ...FIGURES, version: 1 };
  /** Off for somebody who tries the app out at their desk; the accuracy is then waived too. */
  checksDistance = true;
  /** While a past is made up: anybody is admitted, and the other people take no cue. */
  isStaging = false;

  private readonly dates = new Map<string, MeetUp>();

  constructor(
    readonly world: World,
    { clock, media }: Ground,
  ) {
    this.clock = clock;
    this.media = media;
    this.agenda = new Agenda(clock);
    this.stage(() => plantSamples(this));
    clock.onDue((now) => {
      this.agenda.runUntil(now);
      this.conversations.announce();
    });
  }

  get all(): MeetUp[] {
    return [...this.dates.values()];
  }

  now(): number {
    return this.agenda.now();
  }

  byId(id: string): MeetUp {
    const date = this.dates.get(id.toLowerCase());
    if (!date) throw missing('这场约会不存在。');
    return date;
  }

  hostedBy(accountId: string): MeetUp[] {
    return this.all.filter(({ hostId }) => hostId === accountId);
  }

  add(date: MeetUp): void {
    this.dates.set(date.id, date);
  }

  remove(date: MeetUp): void {
    this.dates.delete(date.id);
  }

  /** Acts at that time, unless the date has been removed by then. */
  schedule(date: MeetUp, time: number, act: () => void): void {
    this.agenda.at(time, () => {
      if (this.dates.has(date.id)) act();
    });
  }

  setPolicy(figures: Partial<Figures>): Policy {
    this.policy = { ...this.policy, ...figures, version: this.policy.version + 1 };
    return this.policy;
  }

  /** Makes up a past with `agenda.asOf`, and then lets time catch up with it. */
  stage<Result>(play: () => Result): Result {
    this.clock.settle();
    this.isStaging = true;
    try {
      const result = play();
      this.agenda.runUntil(this.clock.now());
      return result;
    } finally {
      this.isStaging = false;
    }
  }

  /** The true gender and age, whatever the profile hides. */
  traitsOf(accountId: string) {
    const profile = this.world.social.profiles.of(accountId);
    return {
      gender: profile?.fields.gender ?? null,
      age: profile ? ageIn(profile, this.now()) : null,
    };
  }
}
