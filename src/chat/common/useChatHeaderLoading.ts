import { useLayoutEffect, useState } from 'react';
import { useReadVisibility } from '../../core/query';
import type { ResourceState } from '../sync/VersionedResource';

/** A reconnection or a retry that is over by then is never seen. */
const PATIENCE_MS = 3000;

interface Resource {
  getSnapshot(): Pick<
    ResourceState<unknown>,
    'value' | 'error' | 'recoveryPending' | 'connectionState'
  >;
}

/** What the screen shows may not be current. */
function isChatHeaderLoading(resource: Resource, offline: boolean): boolean {
  const { value, error, recoveryPending, connectionState } = resource.getSnapshot();
  const isUnlinked = connectionState === 'connecting' || connectionState === 'disconnected';
  return offline || !value || Boolean(error) || recoveryPending || isUnlinked;
}

/** Whether the top bar shows its mark: at once while offline or empty, else when a wait lasts. */
export function useChatHeaderLoading(
  resource: Resource,
  offline: boolean,
  signedIn = true,
  extra = false,
): boolean {
  const visible = useReadVisibility();
  const [shownFor, setShownFor] = useState<Resource | null>(null);
  const wanted = visible && signedIn && (extra || isChatHeaderLoading(resource, offline));
  const immediate = offline || !resource.getSnapshot().value;
  const shown = shownFor === resource;

  useLayoutEffect(() => {
    if (!wanted || immediate) {
      setShownFor(wanted ? resource : null);
      return;
    }
    if (shown) return;
    const timer = setTimeout(() => setShownFor(resource), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [resource, wanted, immediate, shown]);

  return wanted && (immediate || shown);
}
