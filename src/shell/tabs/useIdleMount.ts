import { startTransition, useEffect, useState } from 'react';
import { isNativeInputQuiet } from '../../ui/gradient/preparedSurfaces';
import { followQuietMoments } from './quietMoment';

/**
 * Whether a hidden page may be mounted: from a quiet moment after it was requested, for as long as
 * it is. A page that is open anyway needs no such moment.
 */
export function useIdleMount(isRequested: boolean, isOpen: boolean): boolean {
  const [isMounted, setMounted] = useState(false);
  if (isMounted && !isRequested) setMounted(false);

  const waits = isRequested && !isOpen && !isMounted;
  useEffect(() => {
    if (!waits) return undefined;
    return followQuietMoments((quiet) => {
      // Rendering the page gives way to the person; an action that comes first calls it off.
      if (quiet) startTransition(() => setMounted(true));
      else setMounted(false);
    }, isNativeInputQuiet);
  }, [waits]);

  return isMounted && isRequested;
}
