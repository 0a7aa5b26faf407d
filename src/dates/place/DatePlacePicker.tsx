import { EditablePlaceMap } from './EditablePlaceMap';
import type { PickerOwner } from './placePicker';
import { VenueMap } from './VenueMap';

interface DatePlacePickerProps extends PickerOwner {
  /** The venue so far; it takes both. */
  readonly latitude?: number | null | undefined;
  readonly longitude?: number | null | undefined;
  readonly placeName?: string | undefined;
  readonly readOnly?: boolean | undefined;
  /** Fills the parent instead of a box of `height`. */
  readonly fullScreen?: boolean | undefined;
  readonly height?: number | undefined;
  /** Read-only: offers the way there. */
  readonly showNavigation?: boolean | undefined;
}

/** The map on which a date's meeting point is chosen, or shown. */
export function DatePlacePicker({
  latitude,
  longitude,
  placeName,
  readOnly = false,
  fullScreen = false,
  height = 400,
  showNavigation = true,
  ...owner
}: DatePlacePickerProps) {
  const isGiven = typeof latitude === 'number' && typeof longitude === 'number';
  const venue = { point: isGiven ? { latitude, longitude } : null, placeName };
  return readOnly ? (
    <VenueMap {...venue} fullScreen={fullScreen} height={height} showNavigation={showNavigation} />
  ) : (
    <EditablePlaceMap {...venue} {...owner} size={fullScreen ? { flex: 1 } : { height }} />
  );
}
