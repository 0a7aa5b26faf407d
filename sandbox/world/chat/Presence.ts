/*
 * Combines the last sign of life of each account with its wish to be hidden, and hands the result
 * to `world.social` after each change.
 */
import type { Chat } from './Chat';

const ONLINE_MS = 75_000;

/** Tells `world.social` who is online. */
export class Presence {
  private readonly until = new Map<string, number>();
  private readonly hidden = new Set<string>();

  constructor(private readonly chat: Chat) {}

  /** Raises no version: the others see it with their next refresh. */
  heartbeat(accountId: string, foreground: boolean): void {
    this.chat.assertSwitchedOn();
    // A beat from the background stores 0, which ends the time online at once.
    this.until.set(accountId, foreground ? this.chat.ground.clock.now() + ONLINE_MS : 0);
    this.tell(accountId);
  }

  setVisible(accountId: string, visible: boolean): void {
    this.chat.assertSwitchedOn();
    // Equal when nothing would change: showing an account that is not hidden compares true with
    // false and returns, so no peer is told.
    if (visible !== this.hidden.has(accountId)) return;
    if (visible) this.hidden.delete(accountId);
    else this.hidden.add(accountId);
    this.tell(accountId);
    this.chat.realtime.announce(this.chat.peersOf(accountId), 'change');
  }

  private tell(accountId: string): void {
    // Hiding wins over the stored time but leaves it in place, so showing again restores it.
    const until = this.hidden.has(accountId) ? null : (this.until.get(accountId) ?? 0);
    this.chat.world.social.setOnline(accountId, until);
  }
}
