import { useIsFocused } from '@react-navigation/native';
import { isNetworkReadError } from '../../core/network/readErrors';
import { useQuery, useRefreshOnReturn } from '../../core/query';
import type { ReadingSessionHandle } from '../session/useReadingSession';
import type { WorkbookRead } from './entryActions';

/** A read of the learner's own counts, which are old as soon as the screen is left. */
export function useWorkbookRead<Data>(
  { model, account, deviceKey, canSend }: ReadingSessionHandle,
  [family, ...about]: [WorkbookRead | 'reading-workbooks', ...unknown[]],
  fetch: (signal: AbortSignal) => Promise<Data>,
) {
  const enabled = useIsFocused() && model !== null && canSend;
  const read = useQuery({
    queryKey: [family, account, deviceKey, ...about],
    queryFn: ({ signal }) => fetch(signal),
    enabled,
    gcTime: 0,
    retry: false,
  });
  useRefreshOnReturn(read, enabled);
  // Only a network or a sign-in that is away leaves the last answer standing.
  const isRefuted = canSend && read.error && !isNetworkReadError(read.error);
  return { read, shown: isRefuted ? undefined : read.data };
}
