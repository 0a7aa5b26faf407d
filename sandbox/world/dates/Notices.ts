// Two lists for each account: notifications about applications, and notices of a confirmed date's life.
import { randomUUID } from 'node:crypto';
import type { Dates } from './Dates';
import { type Application, type MeetUp, missing, participantsOf } from './date';

interface Entry {
  readonly id: string;
  readonly accountId: string;
  readonly dateId: string;
  readonly at: number;
  /** Tells entries of the same instant apart. */
  readonly turn: number;
  /**
   * Null until read.
   */
  readAt: number | null;
}

export interface Notification extends Entry {
  readonly event:
    | 'accepted'
    | 'confirmed'
    | 'confirmation_declined'
    | 'confirm_expired'
    | 'cancelled';
  readonly applicationId: string;
  /**
   * Null when the application has no confirmation at the time of the event.
   */
  readonly deadlineAt: number | null;
}

export interface Notice extends Entry {
  /**
   * The title as it was when the notice was recorded.
   */
  readonly title: string;
  readonly kind:
    | `postpone_${'requested' | 'accepted' | 'rejected' | 'expired'}`
    | 'report'
    | 'waive'
    | 'completed'
    | 'sealed';
}

/**
 * One store for all accounts, shared by both kinds of entry; each reading picks out one account's
 * items.
 */
class Inbox<Item extends Entry> {
  private items: Item[] = [];

  constructor(private readonly dates: Dates) {}

  /** Newest first. */
  of(accountId: string): Item[] {
    // `filter` gives a new array, so sorting leaves the stored order alone. Of two entries at the
    // same instant, the one with the higher turn comes first.
    return this.items
      .filter((item) => item.accountId === accountId)
      .sort((one, other) => other.at - one.at || other.turn - one.turn);
  }

  add(item: Item): void {
    this.items.push(item);
  }

  markRead(accountId: string, id: string): void {
    // Searched among the account's own items, so somebody else's id is answered as missing.
    const item = this.of(accountId).find((each) => each.id === id.toLowerCase());
    if (!item) throw missing('这条通知不存在。');
    // Reading again keeps the first time.
    item.readAt ??= this.dates.now();
  }

  forget(isGone: (entry: Entry) => boolean): void {
    this.items = this.items.filter((item) => !isGone(item));
  }
}

export class Notices {
  readonly notifications: Inbox<Notification>;
  readonly lifecycle: Inbox<Notice>;
  /**
   * Runs on across both lists and all accounts, so no two entries share a turn.
   */
  private turns = 0;

  constructor(private readonly dates: Dates) {
    this.notifications = new Inbox(dates);
    this.lifecycle = new Inbox(dates);
  }

  notify(date: MeetUp, application: Application, event: Notification['event']): void {
    // Host and applicant each get an entry with its own id, so one can read theirs without marking
    // the other's.
    for (const accountId of [date.hostId, application.applicantId]) {
      this.notifications.add({
        ...this.entry(accountId, date),
        event,
        applicationId: application.id,
        deadlineAt: application.confirmation?.deadlineAt ?? null,
      });
    }
  }

  record(date: MeetUp, kind: Notice['kind']): void {
    for (const accountId of participantsOf(date)) {
      this.lifecycle.add({ ...this.entry(accountId, date), title: date.title, kind });
    }
  }

  /**
   * Both lists must be cleared with the same test, or one would keep entries that the other has
   * dropped.
   */
  forget(isGone: (entry: Entry) => boolean): void {
    this.notifications.forget(isGone);
    this.lifecycle.forget(isGone);
  }

  private entry(accountId: string, date: MeetUp): Entry {
    this.turns += 1;
    const at = this.dates.now();
    return { id: randomUUID(), accountId, dateId: date.id, at, turn: this.turns, readAt: null };
  }
}
