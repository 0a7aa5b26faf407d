import { useText } from '../../core/i18n/useText';
import type { MapStatus } from '../../discovery/places/useMapStatus';
import { placeCopy as copy } from './placeCopy';
import { PlaceCaption } from './placePieces';

const LINES = {
  loading: copy.mapLoading,
  failed: copy.mapFailed,
  notConfigured: copy.notConfigured,
};

export function MapStatusLine({ status }: { status: MapStatus }) {
  const { pick } = useText();
  if (status === 'ready') return null;
  return (
    <PlaceCaption aria-live="polite" m3Role="bodyMedium">
      {pick(LINES[status])}
    </PlaceCaption>
  );
}
