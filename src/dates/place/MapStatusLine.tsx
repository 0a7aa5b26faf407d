import type { Texts } from '../../core/i18n/useText';
import type { MapStatus } from '../../discovery/places/useMapStatus';
import { placeCopy as copy } from './placeCopy';
import { PlaceCaption } from './placePieces';

const LINES = {
  loading: copy.mapLoading,
  failed: copy.mapFailed,
  notConfigured: copy.notConfigured,
};

export function MapStatusLine({ status, texts }: { status: MapStatus; texts: Texts }) {
  if (status === 'ready') return null;
  return (
    <PlaceCaption aria-live="polite" m3Role="bodyMedium">
      {texts.pick(LINES[status])}
    </PlaceCaption>
  );
}
