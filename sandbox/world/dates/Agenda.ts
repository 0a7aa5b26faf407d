// The service's own sense of time. While something due is applied, "now" is the time it was due,
// so one jump of the clock equals many steps. A past is made the same way: by the real rules, with
// the hands set back.
import type { Clock } from '../../clock';

interface Entry {
  at: number;
  act: () => void;
}

export class Agenda {
  /** Earliest first; equals in the order of their entry. */
  private readonly entries: Entry[] = [];
  private moment: number | null = null;

  constructor(private readonly clock: Clock) {}

  now(): number {
    return this.moment ?? this.clock.now();
  }

  /** Nothing is ever called off: `act` looks whether it still applies. */
  at(time: number, act: () => void): void {
    const later = this.entries.findIndex(({ at }) => at > time);
    this.entries.splice(later < 0 ? this.entries.length : later, 0, { at: time, act });
  }

  runUntil(time: number): void {
    for (let next = this.entries[0]; next && next.at <= time; next = this.entries[0]) {
      this.entries.shift();
      this.during(next.at, next.act);
    }
  }

  /** Does something at an earlier time, after whatever was due by then. */
  asOf<Result>(time: number, act: () => Result): Result {
    this.runUntil(time);
    return this.during(time, act);
  }

  private during<Result>(time: number, act: () => Result): Result {
    const outer = this.moment;
    this.moment = time;
    try {
      return act();
    } finally {
      this.moment = outer;
    }
  }
}
