import { useCallback, useEffect, useState } from 'react';
import type { Texts } from '../../core/i18n/useText';
import { googleMapsConfigured } from '../../platform/map/mapConfig';
import { placeCopy as copy } from './placeCopy';
import { PlaceCaption } from './placePieces';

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

const LINES = {
  loading: copy.mapLoading,
  failed: copy.mapFailed,
  notConfigured: copy.notConfigured,
};

export function MapStatusLine({ status, texts }: { status: MapStatus; texts: Texts }) {
  if (status === 'ready') return null;
  return (
    <PlaceCaption aria-live="polite" m3Role="bodyMedium" isLao={texts.isLao}>
      {texts.pick(LINES[status])}
    </PlaceCaption>
  );
}
