/** Sends one report at a time; what changes meanwhile collapses into the latest value. */
export class ForegroundActivityReporter {
  private foreground = false;
  private sending = false;
  private stopped = false;
  private pending: boolean | undefined;

  constructor(private readonly send: (foreground: boolean) => Promise<unknown>) {}

  setForeground(value: boolean): void {
    if (this.stopped) return;
    this.foreground = value;
    this.pending = value;
    void this.flush();
  }

  heartbeat(): void {
    if (this.stopped || !this.foreground) return;
    this.pending = true;
    void this.flush();
  }

  stop(): void {
    this.stopped = true;
    this.pending = undefined;
  }

  async flush(): Promise<void> {
    if (this.sending || this.stopped) return;
    this.sending = true;
    while (this.pending !== undefined) {
      const value = this.pending;
      this.pending = undefined;
      try {
        await this.send(value);
      } catch {
        // The next change or heartbeat tells the same again.
      }
    }
    this.sending = false;
  }
}
