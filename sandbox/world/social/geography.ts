/**
 * Measures distances and short offsets on a sphere, with coordinates in degrees.
 */
export interface Position {
  latitude: number;
  longitude: number;
}

const EARTH_RADIUS_KM = 6371.0088;
const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** Along the great circle. */
export function kilometresBetween(one: Position, other: Position): number {
  // The haversine formula, which stays exact for points close together.
  const half =
    Math.sin(radians(other.latitude - one.latitude) / 2) ** 2 +
    Math.cos(radians(one.latitude)) *
      Math.cos(radians(other.latitude)) *
      Math.sin(radians(other.longitude - one.longitude) / 2) ** 2;
  // Rounding may lift the root just above 1, where `asin` gives NaN.
  return 2 * EARTH_RADIUS_KM * Math.asin(Math.min(1, Math.sqrt(half)));
}

/** The position a short way from another; the bearing is in degrees from north. */
export function positionNear(from: Position, kilometres: number, bearing: number): Position {
  // Dividing by the length of one degree, about 111.2 km: 1 km is about 0.009 degrees.
  const degrees = kilometres / radians(EARTH_RADIUS_KM);
  return {
    latitude: from.latitude + degrees * Math.cos(radians(bearing)),
    longitude:
      from.longitude + (degrees * Math.sin(radians(bearing))) / Math.cos(radians(from.latitude)),
  };
}
