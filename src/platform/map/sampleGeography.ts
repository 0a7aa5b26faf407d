// What the browser's drawn map knows of the world: a river and some places, roughly where they are.
import { SAMPLE_TOWNS } from '../sampleTowns';
import type { Coordinates } from './mapTypes';

interface NamedPlace extends Coordinates {
  readonly name: string;
}

// biome-ignore format: pairs of latitude and longitude, downstream
const RIVER = [
  [24.5, 100.4], [22.0, 100.81], [20.3, 100.1], [19.9, 101.1], [20.05, 102.2], [19.895, 102.13],
  [19.4, 101.83], [17.9, 101.6], [18.2, 102.1], [17.97, 102.45], [17.965, 102.56], [17.961, 102.595],
  [17.953, 102.609], [17.93, 102.612], [17.86, 102.6], [17.88, 102.73], [18.38, 103.65], [17.4, 104.8],
  [16.556, 104.742], [15.3, 105.5], [15.112, 105.795], [13.95, 105.95], [11.55, 104.95], [10.1, 106.6],
] as const;

export const MEKONG: readonly Coordinates[] = RIVER.map(([latitude, longitude]) => ({
  latitude,
  longitude,
}));

export const TOWNS: readonly NamedPlace[] = SAMPLE_TOWNS.map(
  ({ latitude, longitude, address }) => ({
    latitude,
    longitude,
    name: address.city ?? '',
  }),
);

export const SIGHTS: readonly NamedPlace[] = [
  { name: 'ທາດຫຼວງ', latitude: 17.9767, longitude: 102.6365 },
  { name: 'ສວນໄຊເສດຖາ', latitude: 17.9712, longitude: 102.6288 },
  { name: '中老友谊书屋', latitude: 17.9815, longitude: 102.6292 },
  { name: 'ປະຕູໄຊ', latitude: 17.9706, longitude: 102.6186 },
  { name: 'ຕະຫຼາດເຊົ້າ', latitude: 17.9655, longitude: 102.6143 },
  { name: 'ສວນເຈົ້າອານຸວົງ', latitude: 17.9612, longitude: 102.6062 },
  { name: '三江市场', latitude: 17.978, longitude: 102.582 },
  ...SAMPLE_TOWNS.slice(1).map(({ latitude, longitude, address }) => ({
    latitude: latitude + 0.003,
    longitude: longitude + 0.003,
    name: address.name ?? '',
  })),
];
