interface Appointment {
  readonly at: number;
  readonly act: () => void;
  /** The step of a clock, not the rest of some work. */
  readonly repeats: boolean;
}

/** What an app does within this time after a tap belongs to the tap. */
const SOON_MS = 400;
const LONGEST_REST_MS = 60_000;
const LONGEST_WAIT_MS = 120_000;

const turn = () => new Promise<void>((done) => setImmediate(done));

/**
 * The phone's time. It stands still while scripts run and leaps to the next appointment when they
 * are done, so that nobody waits for an animation, and no slow machine makes a time limit pass.
 */
export class PhoneTime {
  private skipped = 0;
  private appointments: Appointment[] = [];
  private errands = 0;
  private arrived: (() => void) | null = null;
  private readonly startedAt = Date.now();
  /** Hears of the beginning and of the end of each task. */
  onTask: ((begins: boolean) => void) | undefined;

  /** `elapsed` lets the time that scripts take count too, in milliseconds. */
  constructor(private readonly elapsed: () => number = () => 0) {}

  readonly now = (): number => this.startedAt + this.elapsed() + this.skipped;

  readonly schedule = (act: () => void, ms: number, repeats = false): (() => void) => {
    const wait = Math.max(Number(ms) || 0, 0);
    let appointment: Appointment = { at: this.now() + wait, act, repeats };
    const again = () => {
      appointment = this.add({ at: this.now() + Math.max(wait, 1), act: runAgain, repeats });
    };
    const runAgain = () => {
      again();
      act();
    };
    appointment = this.add(repeats ? { ...appointment, act: runAgain } : appointment);
    return () => {
      this.appointments = this.appointments.filter((one) => one !== appointment);
    };
  };

  private add(appointment: Appointment): Appointment {
    const later = this.appointments.findIndex(({ at }) => at > appointment.at);
    this.appointments.splice(later < 0 ? this.appointments.length : later, 0, appointment);
    return appointment;
  }

  /**
   * For something that happens outside the phone. What it brings is given to the function returned,
   * with the time that it took by the phone's clock.
   */
  leave(): (bring: () => void, ms?: number) => void {
    let isUnderWay = true;
    this.errands += 1;
    return (bring, ms = 0) => {
      if (isUnderWay) this.errands -= 1;
      isUnderWay = false;
      this.schedule(bring, ms);
      this.arrived?.();
    };
  }

  /** The app is gone, and its appointments with it. */
  forget(): void {
    this.appointments = [];
  }

  /** Runs what comes next, if it comes within some time. */
  private async step(withinMs: number, countsClocks: boolean): Promise<boolean> {
    await turn();
    const limit = this.now() + withinMs;
    const next = this.appointments[0];
    const isDue = next !== undefined && next.at <= this.now();
    if (!isDue && this.errands > 0) {
      await new Promise<void>((done) => {
        this.arrived = done;
      });
      this.arrived = null;
      return true;
    }
    const last = countsClocks ? next : this.appointments.find(({ repeats }) => !repeats);
    if (!next || !last || last.at > limit) return false;
    this.appointments.shift();
    this.skipped += Math.max(next.at - this.now(), 0);
    await this.task(next.act);
    return true;
  }

  /** Runs a task of the app alone, with all that it promises itself. */
  task(act: () => void): Promise<void> {
    // Nothing is done in no time, or a clock could not tell what came first.
    this.skipped += 1;
    return new Promise((done, fail) => {
      // What a task promises is kept between the two, and nothing else happens there.
      setImmediate(() => {
        this.onTask?.(true);
        try {
          act();
        } catch (error) {
          fail(error);
        }
      });
      setImmediate(() => {
        this.onTask?.(false);
        done();
      });
    });
  }

  /** Until nothing is under way and nothing will happen soon. */
  async rest(): Promise<void> {
    const limit = this.now() + LONGEST_REST_MS;
    while (await this.step(SOON_MS, false)) {
      if (this.now() > limit) {
        const names = this.appointments.slice(0, 3).map(({ act }) => String(act).slice(0, 200));
        throw new Error(`It never comes to rest. Next would be ${names.join('\n')}`);
      }
    }
  }

  async pass(ms: number): Promise<void> {
    const end = this.now() + ms;
    while (await this.step(end - this.now(), true));
    this.skipped += Math.max(end - this.now(), 0);
  }

  /** As long as it takes until something is found. */
  async until<Found>(find: () => Found, what: () => string): Promise<NonNullable<Found>> {
    const limit = this.now() + LONGEST_WAIT_MS;
    for (;;) {
      const found = find();
      if (found) return found;
      if (this.now() > limit || !(await this.step(LONGEST_WAIT_MS, true))) throw new Error(what());
    }
  }
}
