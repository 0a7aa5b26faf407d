// A task's requests go through the query cache, so that a screen opened meanwhile joins them. The
// library keeps the options of the last fetch on the entry and reads with them ever after; so the
// task's own are there only for the moment in which its fetch starts.

import type { Query, QueryClient, QueryKey, QueryOptions } from '@tanstack/react-query';
import { isRecord } from '../../../core/http/envelope';
import { ownTransfer } from '../../../core/http/preloadRuntime';
import { logFailure } from '../../../core/logging/logger';
import { attachQueryLease, retainWarm } from '../../../core/query/preloadLeases';
import { queryByKey } from '../../../core/query/queryByKey';
import type { Dependencies } from './Dependencies';
import type { TaskGate } from './TaskGate';

type FetchMeta = NonNullable<Query['state']['fetchMeta']>;

const GC_TIME_MS = 600_000;
const EMPTY_WARM_MS = 15_000;
const NEXT_PAGE: FetchMeta = { fetchMore: { direction: 'forward' } };

interface FetchPlan<Result> {
  readonly key: QueryKey;
  /** Stays on the entry for whoever reads it later. */
  readonly read: (cursor: string | undefined, signal: AbortSignal) => Promise<Result>;
  readonly warmMs: (result: Result) => number;
  /** An answer in hand, which takes the place of this one request. */
  readonly known?: Result | undefined;
  readonly paging?: {
    readonly next: (page: Result) => string | undefined;
    readonly extend: boolean;
  };
}

interface RequestContext {
  readonly signal: AbortSignal;
  readonly pageParam?: unknown;
}

const superseded = () => new Error('Preload superseded');
const cursorOf = ({ pageParam }: RequestContext) =>
  typeof pageParam === 'string' ? pageParam : undefined;
const isEmptyList = (value: unknown) => Array.isArray(value) && value.length === 0;

const isEmpty = (result: unknown) =>
  isRecord(result) &&
  (isEmptyList(result.items) || isEmptyList(result.conversations) || result.sentence === null);

export const isFetching = (query: Query | undefined): boolean =>
  query !== undefined && query.state.fetchStatus !== 'idle';

export class Fetches {
  private readonly queries = new Set<Query>();

  constructor(
    private readonly client: QueryClient,
    private readonly gate: TaskGate,
    private readonly dependencies: Dependencies,
    private readonly inScope: () => boolean,
  ) {}

  isBusy(): boolean {
    return [...this.queries].some(isFetching);
  }

  isObserved(): boolean {
    return [...this.queries].some((query) => query.isActive());
  }

  cancel(): void {
    for (const query of this.queries) {
      const { fetchMeta } = query.state;
      void query.cancel({ revert: true }).then(() => this.handBack(query, fetchMeta));
    }
  }

  async fetch<Result>(plan: FetchPlan<Result>): Promise<Result> {
    const { client, gate } = this;
    await gate.whenReady();
    if (isFetching(queryByKey(client, plan.key))) throw new Error('Resource already loading');
    gate.attempt();

    const plain = this.plainOptions(plan);
    const query = client.getQueryCache().build(client, plain) as Query;
    const detach = attachQueryLease(query, gate);
    this.queries.add(query);
    const answers: { result: Result; signal: AbortSignal }[] = [];
    const own = {
      ...plain,
      retry: false,
      networkMode: 'always',
      ...(plan.paging && { pages: 1 }),
      queryFn: async (context: RequestContext) => {
        const result = plan.known ?? (await this.request(query, plan, context));
        answers.push({ result, signal: context.signal });
        return result;
      },
    } as QueryOptions;
    try {
      const fetching = query.fetch(own, plan.paging?.extend ? { meta: NEXT_PAGE } : undefined);
      query.setOptions(query.observers[0]?.options ?? plain);
      await fetching;
    } finally {
      detach();
      this.queries.delete(query);
    }

    // A cancelled fetch resolves too, with the data that was there before.
    const [answer] = answers;
    if (!answer || answer.signal.aborted || gate.signal.aborted) throw superseded();
    this.warm(query, plan, answer.result);
    return answer.result;
  }

  private plainOptions<Result>({ key, read, paging }: FetchPlan<Result>) {
    return this.client.defaultQueryOptions({
      queryKey: key,
      gcTime: GC_TIME_MS,
      queryFn: (context: RequestContext): Promise<unknown> =>
        read(cursorOf(context), context.signal),
      ...(paging && { _type: 'infinite', initialPageParam: null, getNextPageParam: paging.next }),
    } as QueryOptions & { queryKey: QueryKey });
  }

  private async request<Result>(query: Query, plan: FetchPlan<Result>, context: RequestContext) {
    const { gate } = this;
    const { signal } = context;
    const giveUp = () => {
      if (!gate.claimed && !query.isActive()) void query.cancel({ revert: true });
    };
    const disown = ownTransfer(signal, gate);
    gate.signal.addEventListener('abort', giveUp);
    try {
      const result = await plan.read(cursorOf(context), signal);
      if (signal.aborted || gate.signal.aborted) throw superseded();
      return result;
    } finally {
      gate.signal.removeEventListener('abort', giveUp);
      disown();
    }
  }

  /** What one screen is made of grows old together. */
  private warm<Result>(query: Query, plan: FetchPlan<Result>, result: Result): void {
    if (query.state.data === undefined) return;
    const own = Math.min(plan.warmMs(result), isEmpty(result) ? EMPTY_WARM_MS : Infinity);
    const warmMs = Math.max(0, Math.min(own, this.dependencies.earliestEnd(query) - Date.now()));
    retainWarm(this.client, query, this.gate, warmMs, plan.paging?.extend);
    this.dependencies.remember(query, warmMs);
  }

  /** A page that was waiting for the cancelled read would wait for ever. */
  private handBack(query: Query, meta: FetchMeta | null): void {
    if (!this.inScope() || !query.isActive()) return;
    if (queryByKey(this.client, query.queryKey) !== query) return;
    // A failure shows in the query's own state.
    query.fetch(undefined, { cancelRefetch: false, ...(meta && { meta }) }).catch(logFailure);
  }
}
