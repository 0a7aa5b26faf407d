/** A timer that knows whether it is pending. Setting it replaces what it was set for. */
export class Timer {
  private handle: ReturnType<typeof setTimeout> | undefined;

  get isPending(): boolean {
    return this.handle !== undefined;
  }

  set(delayMs: number, fire: () => void): void {
    this.clear();
    this.handle = setTimeout(() => {
      this.handle = undefined;
      fire();
    }, delayMs);
  }

  clear(): void {
    if (this.handle !== undefined) clearTimeout(this.handle);
    this.handle = undefined;
  }
}
