/*
 * Turns a place's centre and optional bounds into what a map needs: a region to show and corner
 * lists to draw. Both calculations read a west edge greater than the east edge as a box that
 * crosses the 180° meridian.
 */
import type { Coordinates, MapRegion } from '../../platform/map/mapTypes';
import type { DatePlace } from '../../social/dates/datePlace';

export const DEFAULT_CENTRE: Coordinates = { latitude: 17.9757, longitude: 102.6331 };
const USUAL_SPAN = 0.12;

/**
 * The floor keeps a flat or tiny box from giving a zero span: 0 degrees becomes 0.005 * 1.25 =
 * 0.00625.
 */
const withMargin = (degrees: number) => Math.max(0.005, degrees) * 1.25;

export const regionAround = ({ latitude, longitude }: Coordinates, span: number): MapRegion => ({
  latitude,
  longitude,
  latitudeDelta: span,
  longitudeDelta: span,
});

export function regionOf(place: DatePlace | undefined): MapRegion {
  if (!place?.bounds) return regionAround(place ?? DEFAULT_CENTRE, USUAL_SPAN);
  const { latitude, longitude, bounds } = place;
  const { south, west, north, east } = bounds;
  // West 179.5 and east -179.5 give 360 - 179.5 - 179.5 = 1 degree, or 1.25 with the margin.
  return {
    latitude,
    longitude,
    latitudeDelta: withMargin(north - south),
    longitudeDelta: withMargin(west <= east ? east - west : 360 - west + east),
  };
}

/** One rectangle, or one on each side of the 180° meridian. */
export function boundsRectangles(place: DatePlace | undefined): Coordinates[][] {
  if (!place?.bounds) return [];
  const { south, west, north, east } = place.bounds;
  const between = (left: number, right: number) => [
    { latitude: south, longitude: left },
    { latitude: north, longitude: left },
    { latitude: north, longitude: right },
    { latitude: south, longitude: right },
  ];
  return west <= east ? [between(west, east)] : [between(west, 180), between(-180, east)];
}
