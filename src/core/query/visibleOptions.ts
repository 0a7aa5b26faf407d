// How a read's options change so that the library fetches it only while it can be seen, leaves
// recoverable failures to read recovery, and respects results fetched ahead of time.
import { type Query, type QueryObserverOptions, replaceEqualDeep } from '@tanstack/react-query';
import { isAppError } from '../errors/appError';
import { isRecoverableReadError, markRetainedRead, retainedReadError } from '../network/readErrors';
import { needsPreloadRevalidation, warmRemaining } from './preloadLeases';
import { DEFAULT_STALE_TIME_MS } from './queryClient';

const NARROW_PROPS: ReadonlySet<string> = new Set(['data', 'error', 'status', 'fetchStatus']);
const DEFAULT_LIBRARY_RETRIES = 3;

/** Such a read can follow the visibility of its screen without drawing the screen again. */
export function isNarrowRead(
  options: Pick<QueryObserverOptions, 'refetchInterval' | 'notifyOnChangeProps'>,
): boolean {
  const props = options.notifyOnChangeProps;
  return (
    !options.refetchInterval &&
    Array.isArray(props) &&
    props.length > 0 &&
    props.every((prop) => NARROW_PROPS.has(prop))
  );
}

function resolve<Value>(value: Value | ((query: Query) => Value), query: Query): Value {
  return typeof value === 'function' ? (value as (query: Query) => Value)(query) : value;
}

/** The caller itself wants the read, seen or not. */
export function isWanted({ enabled }: Pick<QueryObserverOptions, 'enabled'>, query: Query) {
  return resolve(enabled, query) !== false;
}

export function visibleStaleTime(
  { staleTime }: Pick<QueryObserverOptions, 'staleTime'>,
  query: Query,
): number | 'static' {
  if (needsPreloadRevalidation(query)) return 0;
  const own = resolve(staleTime, query) ?? DEFAULT_STALE_TIME_MS;
  if (own === 'static') return own;
  const age = Date.now() - query.state.dataUpdatedAt;
  // The phone's clock was set back. By it the data would stay fresh until the old time has come again.
  if (age < 0) return age;
  const warmth = warmRemaining(query);
  return warmth === 0 ? own : Math.max(own, age + warmth);
}

function mayRetry(rule: QueryObserverOptions['retry'], failureCount: number, error: Error) {
  if (isRecoverableReadError(error)) return false;
  if (typeof rule === 'function') return rule(failureCount, error);
  if (typeof rule === 'boolean') return rule;
  return failureCount < (rule ?? DEFAULT_LIBRARY_RETRIES);
}

function share(rule: QueryObserverOptions['structuralSharing'], earlier: unknown, next: unknown) {
  if (typeof rule === 'function') return rule(earlier, next);
  return rule === false ? next : replaceEqualDeep(earlier, next);
}

function shallowCopy(data: unknown): unknown {
  if (Array.isArray(data)) return [...data];
  return data?.constructor === Object ? { ...data } : data;
}

/** Takes the caller's options merged with the client's defaults; gives those to replace. */
export function visibleOptions(own: QueryObserverOptions, isVisible: () => boolean) {
  return {
    enabled: (query) => isVisible() && isWanted(own, query),
    networkMode: 'online',
    staleTime: (query) => visibleStaleTime(own, query),
    retry: (failureCount, error) => mayRetry(own.retry, failureCount, error),
    // Polling stops at a failure and goes on after the next success.
    refetchInterval: (query) =>
      isAppError(query.state.error) ? false : resolve(own.refetchInterval, query),
    structuralSharing: (earlier, next) => {
      const failure = retainedReadError(next);
      const shared = share(own.structuralSharing, earlier, next);
      // Equal data keeps the earlier object, but a screen notices another mark only on a new one.
      // Where the answer is the earlier object itself, its mark may have been put there just now.
      const markChanged = failure !== (next === earlier ? undefined : retainedReadError(earlier));
      const result = shared === earlier && markChanged ? shallowCopy(shared) : shared;
      markRetainedRead(result, failure);
      return result;
    },
  } satisfies Partial<QueryObserverOptions>;
}
