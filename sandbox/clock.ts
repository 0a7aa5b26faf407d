interface Appointment {
  at: number;
  act: (at: number) => void;
}

/**
 * The backend's one time: real time plus an offset. Nothing here runs on a timer of its own; what
 * has fallen due is applied before each request and whenever the clock is moved.
 */
export class Clock {
  /** Samples are dated from here, so that it does not matter when they are first asked for. */
  readonly startedAt: number;
  private offset = 0;
  /** Earliest first. */
  private readonly appointments: Appointment[] = [];
  private readonly watchers = new Set<(now: number) => void>();
  private settling = false;

  constructor(private readonly realTime: () => number = () => Date.now()) {
    this.startedAt = realTime();
  }

  readonly now = (): number => this.realTime() + this.offset;

  /** A time as the wire writes it; without one, the present. */
  readonly iso = (time: number = this.now()): string => new Date(time).toISOString();

  advance(ms: number): void {
    if (!Number.isFinite(ms) || ms < 0) throw new RangeError('The clock only goes forward.');
    this.offset += ms;
    this.settle();
  }

  /** Acts once when that time has come, and tells the time it was due. Returns how to call it off. */
  at(time: number, act: (at: number) => void): () => void {
    const appointment = { at: time, act };
    const later = this.appointments.findIndex((other) => other.at > time);
    this.appointments.splice(later < 0 ? this.appointments.length : later, 0, appointment);
    return () => {
      const index = this.appointments.indexOf(appointment);
      if (index >= 0) this.appointments.splice(index, 1);
    };
  }

  after(ms: number, act: (at: number) => void): () => void {
    return this.at(this.now() + ms, act);
  }

  /** For a model that finds out by itself what is due. Returns how to stop. */
  onDue(watcher: (now: number) => void): () => void {
    this.watchers.add(watcher);
    return () => this.watchers.delete(watcher);
  }

  /** Applies what has fallen due, in the order of its times. */
  settle(): void {
    if (this.settling) return;
    this.settling = true;
    try {
      const now = this.now();
      for (let next = this.appointments[0]; next && next.at <= now; next = this.appointments[0]) {
        this.appointments.shift();
        next.act(next.at);
      }
      for (const watcher of [...this.watchers]) watcher(now);
    } finally {
      this.settling = false;
    }
  }

  /** Settles each second, for somebody who listens without asking. Returns how to stop. */
  keepTicking(): () => void {
    const timer = setInterval(() => this.settle(), 1000);
    return () => clearInterval(timer);
  }
}
