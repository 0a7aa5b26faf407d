/**
 * Decides when a visit begins and ends, and hands out its id and event numbers. Selecting the tab
 * starts one and leaving it ends it; a return after a long absence, or another identity, starts
 * the next with numbers from 1 again. No timer runs here: expiry is worked out from the clock when
 * asked, and an expired visit has no successor until a call such as setForegroundRoot(true) starts
 * one.
 */
const AWAY_LIMIT_MS = 30 * 60_000;
const LIFETIME_MS = 29 * 86_400_000;

/** One stay in the translation part of the app: what its events are grouped and numbered by. */
export class AdvertisingVisit {
  private id: string | null = null;
  private sequence = 0;
  private awaySince: number | null = null;
  private startedAt: number | null = null;
  private tabSelected = false;

  constructor(
    private readonly randomUuid: () => string,
    private readonly now: () => number,
  ) {}

  enterTab(): string | null {
    if (!this.tabSelected) {
      this.tabSelected = true;
      this.start();
    }
    return this.id;
  }

  leaveTab(): void {
    this.tabSelected = false;
    this.clear();
  }

  /** The hub has come into view, or has left it. */
  setForegroundRoot(foreground: boolean): string | null {
    if (!this.tabSelected) return null;
    if (!foreground) {
      // Repeated calls while away keep the first moment, so the absence is measured from its
      // beginning.
      this.awaySince ??= this.now();
      return this.currentId();
    }
    const longAway = this.awaySince !== null && this.now() - this.awaySince >= AWAY_LIMIT_MS;
    if (longAway || this.currentId() === null) this.start();
    this.awaySince = null;
    return this.id;
  }

  expiresIn(): number | null {
    if (!this.tabSelected || this.startedAt === null) return null;
    return Math.max(0, LIFETIME_MS - (this.now() - this.startedAt));
  }

  currentId(): string | null {
    return this.expiresIn() === 0 ? null : this.id;
  }

  nextSequence(): number {
    if (this.currentId() === null) throw new Error('No advertising visit');
    if (this.sequence >= Number.MAX_SAFE_INTEGER) throw new Error('Advertising sequence exhausted');
    this.sequence += 1;
    return this.sequence;
  }

  identityChanged(): void {
    const wasAway = this.awaySince !== null;
    this.clear();
    if (!this.tabSelected) return;
    this.start();
    // clear() wiped the moment of leaving; without a new one a later return could not be
    // recognised as a long absence.
    if (wasAway) this.awaySince = this.now();
  }

  private start(): void {
    this.clear();
    this.id = this.randomUuid();
    this.startedAt = this.now();
  }

  private clear(): void {
    this.id = this.awaySince = this.startedAt = null;
    this.sequence = 0;
  }
}
