import type { Coordinates, MapRegion } from '../../platform/map/mapTypes';

export const NEIGHBOURHOOD_SPAN = 0.02;

const EARTH_DIAMETER_KM = 12_742;
const REGION_MARGIN = 1.4;
const RADIANS = Math.PI / 180;

export const isPoint = ({ latitude, longitude }: Coordinates): boolean =>
  Number.isFinite(latitude) && Number.isFinite(longitude);

export const coordinatesText = ({ latitude, longitude }: Coordinates): string =>
  `${latitude}, ${longitude}`;

export function kilometresBetween(from: Coordinates, to: Coordinates): number {
  const haversine = (degrees: number) => Math.sin((degrees * RADIANS) / 2) ** 2;
  const narrowing = Math.cos(from.latitude * RADIANS) * Math.cos(to.latitude * RADIANS);
  const h = Math.min(
    1,
    haversine(to.latitude - from.latitude) + narrowing * haversine(to.longitude - from.longitude),
  );
  return EARTH_DIAMETER_KM * Math.atan2(Math.sqrt(h), Math.sqrt(1 - h));
}

export function distanceLabel(from: Coordinates, to: Coordinates): string {
  const km = kilometresBetween(from, to);
  if (km < 1) return `${Math.max(1, Math.round(km * 1000))} m`;
  return `${(Math.round(km * 10) / 10).toFixed(1)} km`;
}

/** The points with a margin around them, in a region that has the view's shape on the ground. */
export function publicDateRegion(points: readonly Coordinates[], aspect: number): MapRegion {
  const axis = (values: number[]) => {
    const [least, most] = [Math.min(...values), Math.max(...values)];
    const span = Math.max(NEIGHBOURHOOD_SPAN, REGION_MARGIN * (most - least));
    return { middle: (least + most) / 2, span };
  };
  const north = axis(points.map(({ latitude }) => latitude));
  const east = axis(points.map(({ longitude }) => longitude));
  const narrowing = Math.max(0.01, Math.cos(north.middle * RADIANS));
  const longitudeDelta = Math.max(east.span, (north.span * aspect) / narrowing);
  return {
    latitude: north.middle,
    longitude: east.middle,
    latitudeDelta: (longitudeDelta * narrowing) / aspect,
    longitudeDelta,
  };
}

/** The first match decides. */
const KINDS = [
  ['coffee', /coffee|cafe|bakery|咖啡|ກາເຟ/],
  ['food', /restaurant|food|meal|餐|饭|ອາຫານ/],
  ['bar', /bar|night|wine|酒(?!店)|ບາ/],
  ['cinema', /movie|cinema|theater|电影|影院|ໂຮງໜັງ/],
  ['hotel', /hotel|lodging|酒店|宾馆|ໂຮງແຮມ/],
  ['fuel', /gas|fuel|加油|ນ້ຳມັນ/],
  ['shop', /shop|store|market|mall|商店|超市|商场|ຮ້ານ|ຕະຫຼາດ/],
  ['building', /building|office|bank|hospital|school|大厦|银行|医院|学校/],
] as const;

export type PlaceKind = (typeof KINDS)[number][0] | 'other';

export const placeKind = (type = ''): PlaceKind =>
  KINDS.find(([, words]) => words.test(type.toLowerCase()))?.[0] ?? 'other';

export const googleMapsNavigationUrl = (latitude: number, longitude: number): string =>
  `google.navigation:q=${latitude},${longitude}`;

export function systemMapsNavigationUrl(latitude: number, longitude: number, name = ''): string {
  const label = name.trim() && ` (${name.trim()})`;
  return `geo:0,0?q=${encodeURIComponent(`${latitude},${longitude}${label}`)}`;
}
