import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { skipFocusRead, useQueryClient } from '../../core/query';
import { useLatest } from '../../core/state/useLatest';

/** For a read that draws its screen again only when its result or its activity changes. */
export const RESULT_CHANGES: ('data' | 'error' | 'status' | 'fetchStatus')[] = [
  'data',
  'error',
  'status',
  'fetchStatus',
];

/** Reads again at every focus, unless the read is under way or still warm from a preload. */
export function useFocusRead(
  queryKey: readonly unknown[],
  refetch: (options: { cancelRefetch: boolean }) => unknown,
  enabled: boolean,
): void {
  const client = useQueryClient();
  const latest = useLatest({ queryKey, refetch });
  useFocusEffect(
    useCallback(() => {
      const read = latest.current;
      if (enabled && !skipFocusRead(client, read.queryKey)) read.refetch({ cancelRefetch: false });
    }, [client, enabled]),
  );
}
