import { onlineManager } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

/** Whether the picture could not be loaded. It is tried again once the network is back. */
export function useImageFailure(
  uri: string | undefined,
): [hasFailed: boolean, onFailure: (uri: string | undefined) => void] {
  const [failedUri, setFailedUri] = useState<string>();
  const hasFailed = uri !== undefined && uri === failedUri;
  useEffect(() => {
    if (!hasFailed) return undefined;
    return onlineManager.subscribe((online) => online && setFailedUri(undefined));
  }, [hasFailed]);
  return [hasFailed, setFailedUri];
}
