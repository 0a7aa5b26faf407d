import { useCallback, useSyncExternalStore } from 'react';
import { useQuery } from '../../core/query';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { type Feature, featureAccessKey, readFeatureAccess } from './readFeatureAccess';

const REFRESH_MS = 15_000;

export interface FeatureAccessRecord {
  /** The last answer was yes. */
  readonly visible: boolean;
  readonly enabled: boolean;
  /** There has been no answer yet. */
  readonly loading: boolean;
  readonly error: unknown;
  readonly refresh: () => void;
}

const isActive = () => currentAppState() === 'active';

/** Whether the server has a feature switched on, kept current while the screen is seen and it is wanted. */
export function useFeatureAccess(feature: Feature, wanted = true): FeatureAccessRecord {
  const active = useSyncExternalStore(onAppStateChange, isActive, isActive);
  const { data, error, isPending, refetch } = useQuery({
    queryKey: featureAccessKey(feature),
    queryFn: ({ signal }) => readFeatureAccess(feature, signal),
    enabled: active && wanted,
    retry: false,
    staleTime: 0,
    refetchInterval: active && REFRESH_MS,
    refetchIntervalInBackground: false,
  });
  const refresh = useCallback(() => void refetch(), [refetch]);
  const enabled = data === true;
  return { visible: enabled, enabled, loading: isPending, error, refresh };
}
