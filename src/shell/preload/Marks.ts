import type { QueryClient } from '@tanstack/react-query';
import { recoveryDelay } from '../../core/network/readErrors';
import type { TabTarget } from '../../navigation/readiness/tabReadiness';

/** What a task is kept under: its tab, or the deck's second page. */
export type PreloadKey = TabTarget | 'partner-next';

export const ownerFor = (key: PreloadKey): TabTarget => (key === 'partner-next' ? 'partner' : key);

const MAX_RETRIES = 3;

/** Outlives a run, for as long as the account's session lasts. */
interface ScopeRecord {
  readonly scope: string;
  readonly attempted: Set<PreloadKey>;
  readonly done: Set<PreloadKey>;
}

const records = new WeakMap<QueryClient, ScopeRecord>();

/** How far each tab has come: untouched, done, or attempted and perhaps to be tried again. */
export class Marks {
  readonly attempted: Set<PreloadKey>;
  readonly done: Set<PreloadKey>;
  /** Their last try ended in an error; only a retry or a change of circumstances helps them. */
  readonly failed = new Set<PreloadKey>();
  readonly retryTimes = new Map<PreloadKey, number>();
  private readonly retries = new Map<PreloadKey, number>();

  constructor(
    private readonly client: QueryClient,
    scope: string,
  ) {
    const kept = records.get(client);
    const record: ScopeRecord =
      kept?.scope === scope ? kept : { scope, attempted: new Set(), done: new Set() };
    records.set(client, record);
    this.attempted = record.attempted;
    this.done = record.done;
  }

  get marked(): PreloadKey[] {
    return [...new Set([...this.attempted, ...this.done])];
  }

  isDue(key: PreloadKey, now: number): boolean {
    if (this.done.has(key) || (key === 'partner-next' && !this.done.has('partner'))) return false;
    return !this.attempted.has(key) || (this.retryTimes.get(key) ?? Infinity) <= now;
  }

  /** Gives the number of the retry, or nothing when they are used up. */
  retryLater(key: PreloadKey, now: number, random: number): number | undefined {
    const count = (this.retries.get(key) ?? 0) + 1;
    this.retries.set(key, count);
    this.attempted.add(key);
    if (count > MAX_RETRIES) return undefined;
    this.retryTimes.set(key, now + recoveryDelay(count - 1) * (0.9 + 0.2 * random));
    return count;
  }

  /** The key may start again; its failures still count. */
  reopen(key: PreloadKey): void {
    this.attempted.delete(key);
    this.done.delete(key);
    this.failed.delete(key);
  }

  forget(key: PreloadKey): void {
    this.reopen(key);
    this.retries.delete(key);
    this.retryTimes.delete(key);
  }

  endScope(): void {
    records.delete(this.client);
  }
}
