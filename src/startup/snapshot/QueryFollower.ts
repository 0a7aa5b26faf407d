import type { Query, QueryClient } from '@tanstack/react-query';
import { denied, permitted } from './rules';

const UNCHANGED_DATA_MS = 3600000;

interface Observation {
  readonly data: unknown;
  readonly updatedAt: number;
  readonly denied: boolean;
}

const NOTHING_OBSERVED: Observation = { data: undefined, updatedAt: 0, denied: false };

function observe(query: Query): Observation {
  const { data, dataUpdatedAt: updatedAt } = query.state;
  return { data, updatedAt, denied: denied(query) };
}

interface FollowerOptions {
  readonly account: () => string | null;
  /** Something changed that the stored snapshot should show. */
  readonly onChange: () => void;
  /** The account may not see social data any more. */
  readonly onDenied: () => void;
}

/** Tells which events of the query cache matter to the stored snapshot. */
export class QueryFollower {
  /** Hashes of queries invalidated since their last successful fetch. */
  readonly revoked = new Set<string>();
  private readonly observed = new Map<Query, Observation>();
  private unsubscribe: (() => void) | undefined;

  constructor(
    private readonly client: QueryClient,
    private readonly options: FollowerOptions,
  ) {}

  get isFollowing(): boolean {
    return this.unsubscribe !== undefined;
  }

  start(): void {
    const queries = this.client.getQueryCache();
    for (const query of queries.getAll()) {
      if (this.counts(query)) this.observed.set(query, observe(query));
    }
    this.unsubscribe = queries.subscribe((event) => {
      const { type, query } = event;
      // The snapshot keeps what it has of a query that leaves the cache.
      if (type === 'removed') this.observed.delete(query);
      if (type !== 'updated' || !this.counts(query)) return;
      this.followRevocation(query, event.action);
      this.followData(query);
    });
  }

  stop(): void {
    this.unsubscribe?.();
    this.unsubscribe = undefined;
    this.observed.clear();
  }

  forget(): void {
    this.revoked.clear();
    this.observed.clear();
  }

  private counts(query: Query): boolean {
    const account = this.options.account();
    return account !== null && permitted(query.queryKey, account);
  }

  private followRevocation(query: Query, action: { type: string; manual?: boolean }): void {
    if (action.type === 'invalidate') {
      this.revoked.add(query.queryHash);
      this.options.onChange();
    } else if (action.type === 'success' && !action.manual) {
      // Even an answer equal to the old data is news then: the stored snapshot lacks the entry.
      if (this.revoked.delete(query.queryHash)) this.options.onChange();
    }
  }

  private followData(query: Query): void {
    const last = this.observed.get(query) ?? NOTHING_OBSERVED;
    const next = observe(query);
    if (next.denied && !last.denied) this.options.onDenied();
    const isNews =
      next.data !== last.data ||
      next.denied !== last.denied ||
      next.updatedAt - last.updatedAt >= UNCHANGED_DATA_MS;
    if (!isNews) return;
    this.observed.set(query, next);
    this.options.onChange();
  }
}
