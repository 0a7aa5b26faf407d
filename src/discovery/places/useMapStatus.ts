import { useCallback, useEffect, useState } from 'react';
import { googleMapsConfigured } from '../../platform/map/mapConfig';

const LOAD_TIMEOUT_MS = 12_000;

export type MapStatus = 'loading' | 'failed' | 'ready' | 'notConfigured';

/** A map that loads after it was given up on is ready all the same. */
export function useMapStatus(): [status: MapStatus, onReady: () => void] {
  const [status, setStatus] = useState<MapStatus>(
    googleMapsConfigured.android ? 'loading' : 'notConfigured',
  );
  useEffect(() => {
    if (status !== 'loading') return undefined;
    const giveUp = () => setStatus((now) => (now === 'loading' ? 'failed' : now));
    const timer = setTimeout(giveUp, LOAD_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [status]);
  return [status, useCallback(() => setStatus('ready'), [])];
}
