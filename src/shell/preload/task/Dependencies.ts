import type { Query, QueryClient, QueryKey } from '@tanstack/react-query';
import { endsAccess } from '../../../core/errors/appError';

interface DependencyRecord {
  readonly updatedAt: number;
  /** The data counts as fresh for the tab up to this time. */
  readonly until: number;
  readonly data: unknown;
}

const SOCIAL_KINDS: ReadonlySet<unknown> = new Set([
  'me',
  'capabilities',
  'verification',
  'partner-settings',
  'image',
  'relationship',
  'profile',
  'feed',
  'my-posts',
  'profile-stat-posts',
  'profile-stat-following',
  'profile-stat-followers',
  'discovery',
]);

const FAMILIES: ReadonlySet<unknown> = new Set([
  'feature-access',
  'daily-sentence',
  'learning',
  'recent-course',
  'course-progress',
  'date-settings',
  'dates-discovery',
  'identity-account',
]);

/** Names a query in the event log without any of its ids. */
export function dependencyCategory([family, , kind]: QueryKey): string {
  if (family === 'social') return SOCIAL_KINDS.has(kind) ? `social-${kind}` : 'social';
  return FAMILIES.has(family) ? String(family) : 'query';
}

export const permitsPresentation = ({ state }: Query): boolean =>
  state.data !== undefined && !endsAccess(state.error);

/** The queries that a task relies on, each as it was when the task took it. */
export class Dependencies {
  private readonly records = new Map<Query, DependencyRecord>();

  constructor(private readonly client: QueryClient) {}

  get size(): number {
    return this.records.size;
  }

  remember(query: Query, warmMs: number): void {
    const { data, dataUpdatedAt: updatedAt } = query.state;
    this.records.set(query, { updatedAt, until: updatedAt + warmMs, data });
  }

  untilOf(query: Query): number | undefined {
    return this.records.get(query)?.until;
  }

  /** When the first of them stops being fresh; never, without any. */
  earliestEnd(except?: Query): number {
    const others = [...this.records].filter(([query]) => query !== except);
    return Math.min(...others.map(([, { until }]) => until));
  }

  areRefreshing(): boolean {
    return !this.every(({ state }) => state.fetchStatus !== 'fetching');
  }

  /** Old or not, the cache would still show the very same. */
  areShowable(): boolean {
    return this.every(
      (query, { data }) =>
        this.isCached(query) && permitsPresentation(query) && query.state.data === data,
    );
  }

  areUntouched(): boolean {
    return this.every(
      (query, { updatedAt }) =>
        this.isCached(query) &&
        permitsPresentation(query) &&
        !query.state.isInvalidated &&
        query.state.dataUpdatedAt === updatedAt,
    );
  }

  private isCached(query: Query): boolean {
    return this.client.getQueryCache().get(query.queryHash) === query;
  }

  private every(holds: (query: Query, record: DependencyRecord) => boolean): boolean {
    return [...this.records].every(([query, record]) => holds(query, record));
  }
}
