import { useEffect, useState } from 'react';
import { isOutOfReach } from '../../core/errors/appError';
import { useQueryClient } from '../../core/query';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';

/**
 * A refused write resets the reads, and whatever sent it is unmounted before it can say so. This
 * holds the refusal of a write begun on the calling screen, until the next one begins there.
 */
export function useRefusal(): unknown {
  const cache = useQueryClient();
  const navigation = useSocialNavigation();
  const [refusal, setRefusal] = useState<unknown>(null);
  useEffect(() => {
    const begunHere = new WeakSet<object>();
    return cache.getMutationCache().subscribe((event) => {
      if (event.type !== 'updated') return;
      const { action, mutation } = event;
      if (action.type === 'pending' && navigation.isFocused()) {
        begunHere.add(mutation);
        setRefusal(null);
      } else if (action.type === 'error' && begunHere.has(mutation) && isOutOfReach(action.error)) {
        setRefusal(action.error);
      }
    });
  }, [cache, navigation]);
  return refusal;
}
