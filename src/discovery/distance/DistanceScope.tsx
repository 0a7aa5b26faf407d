import { createContext, type ReactNode, use } from 'react';
import { useQuery, useReadVisibility } from '../../core/query';
import { currentAppState } from '../../platform/appState';
import { locationApi, type ProfileDistance } from '../../social/location/locationApi';
import {
  type UserLocationHandle,
  useUserLocation,
} from '../../social/location/UserLocationProvider';
import { askedIds } from './distanceText';

type Distances = ReadonlyMap<string, ProfileDistance | undefined>;

const REFRESH_MS = 60_000;
const NO_DISTANCES: Distances = new Map();

const DistancesContext = createContext(NO_DISTANCES);

async function readDistances(
  handle: UserLocationHandle | null,
  ids: readonly string[],
  signal: AbortSignal,
): Promise<Distances> {
  function assertShared(): void {
    const isShared = handle?.alive() && !handle.manager.getSnapshot().hidden;
    if (!isShared || currentAppState() !== 'active') throw new Error('Distance unavailable');
  }
  assertShared();
  const { items } = await locationApi.distances(ids, signal);
  assertShared();
  return new Map(items.map(({ profile_id, distance }) => [profile_id, distance]));
}

interface DistanceScopeProps {
  readonly profileIds: readonly string[];
  readonly children?: ReactNode;
}

/** One request for the people on a screen. A failure shows nowhere: the distances are then unknown. */
export function DistanceScope({ profileIds, children }: DistanceScopeProps) {
  const { value: handle, snapshot } = useUserLocation();
  const visible = useReadVisibility();
  const ids = askedIds(profileIds);
  const enabled = Boolean(handle?.alive()) && !snapshot.hidden && visible && ids.length > 0;
  const { data, error } = useQuery({
    queryKey: ['social-distances', handle?.account, handle?.generation, ids, snapshot.revision],
    queryFn: ({ signal }) => readDistances(handle, ids, signal),
    enabled,
    staleTime: 0,
    gcTime: REFRESH_MS,
    refetchInterval: enabled && REFRESH_MS,
    refetchOnWindowFocus: false,
    retry: false,
  });
  const distances = (enabled && !error && data) || NO_DISTANCES;
  return <DistancesContext value={distances}>{children}</DistancesContext>;
}

export const useDistance = (profileId: string) => use(DistancesContext).get(profileId);
