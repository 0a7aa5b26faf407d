export {
  QueryClientProvider,
  replaceEqualDeep,
  useMutation,
  useQueries,
  useQueryClient,
} from '@tanstack/react-query';
export {
  attachQueryLease,
  claimPreloadQuery,
  discardUnconsumed,
  needsPreloadRevalidation,
  ownsPreload,
  type PreloadLease,
  retainWarm,
  skipFocusRead,
  type TabTarget,
  warmRemaining,
} from './preloadLeases';
export { queryByKey } from './queryByKey';
export {
  createQueryClient,
  DEFAULT_GC_TIME_MS,
  DEFAULT_RETRY_BASE_DELAY_MS,
  DEFAULT_RETRY_COUNT,
  DEFAULT_STALE_TIME_MS,
  MAX_RETRY_DELAY_MS,
  queryClient,
  retryDelay,
  shouldRetry,
} from './queryClient';
export { bindReadRecovery, recoverQuery } from './readRecovery';
export {
  ReadVisibilityProvider,
  type ReadVisibilitySource,
  useReadVisibility,
  useReadVisibilitySource,
} from './readVisibility';
export { useAutomaticReadRecovery } from './useAutomaticReadRecovery';
export { useRefreshOnReturn } from './useRefreshOnReturn';
export { useInfiniteQuery, useQuery } from './useVisibleQuery';
