// A browser knows no addresses. While the app is tried out, these towns stand in for the world.
import type { Coordinates, GeocodedAddress } from './locationTypes';

/**
 * Made-up addresses for a handful of towns in Laos and China, looked up by position. The table is
 * built once through `town`, which turns each compact row into coordinates with a full address.
 * `sampleTownNear` measures from the given point to the rows and hands back a whole row, or
 * undefined when none lies within reach.
 */
interface SampleTown extends Coordinates {
  readonly address: GeocodedAddress;
}

const COUNTRIES = { LA: 'ລາວ', CN: '中国' };

/**
 * The five names run from the widest area to the narrowest; all are plain strings, so the compiler
 * won't notice two that are swapped.
 */
const town = (
  isoCountryCode: keyof typeof COUNTRIES,
  latitude: number,
  longitude: number,
  [region, city, district, street, name]: [string, string, string, string, string],
): SampleTown => ({
  latitude,
  longitude,
  address: {
    name,
    street,
    district,
    city,
    region,
    country: COUNTRIES[isoCountryCode],
    isoCountryCode,
  },
});

export const VIENTIANE: Coordinates = { latitude: 17.9757, longitude: 102.6331 };

// biome-ignore format: a town a line
export const SAMPLE_TOWNS: readonly SampleTown[] = [
  town('LA', VIENTIANE.latitude, VIENTIANE.longitude, ['ນະຄອນຫຼວງວຽງຈັນ', 'ວຽງຈັນ', 'ໄຊເສດຖາ', 'ຖະໜົນ 23 ສິງຫາ', 'ທາດຫຼວງ']),
  town('LA', 19.8856, 102.1347, ['ແຂວງຫຼວງພະບາງ', 'ຫຼວງພະບາງ', 'ຫຼວງພະບາງ', 'ຖະໜົນສີສະຫວ່າງວົງ', 'ພູສີ']),
  town('LA', 18.9235, 102.4478, ['ແຂວງວຽງຈັນ', 'ວັງວຽງ', 'ວັງວຽງ', 'ທາງເລກ 13', 'ແຄມນ້ຳຊອງ']),
  town('LA', 16.5569, 104.7519, ['ແຂວງສະຫວັນນະເຂດ', 'ສະຫວັນນະເຂດ', 'ໄກສອນພົມວິຫານ', 'ຖະໜົນລາດຊະວົງເສິກ', 'ຕະຫຼາດເຢັນ']),
  town('LA', 15.1202, 105.799, ['ແຂວງຈຳປາສັກ', 'ປາກເຊ', 'ປາກເຊ', 'ທາງເລກ 13', 'ຕະຫຼາດດາວເຮືອງ']),
  town('CN', 25.0389, 102.7183, ['云南省', '昆明市', '五华区', '翠湖南路', '翠湖公园']),
  town('CN', 22.0094, 100.7979, ['云南省', '景洪市', '允景洪街道', '曼听路', '曼听公园']),
  town('CN', 22.817, 108.3665, ['广西壮族自治区', '南宁市', '青秀区', '民族大道', '南湖公园']),
  town('CN', 30.5728, 104.0668, ['四川省', '成都市', '武侯区', '天府大道', '锦城公园']),
  town('CN', 23.1291, 113.2644, ['广东省', '广州市', '越秀区', '府前路', '人民公园']),
  town('CN', 31.2304, 121.4737, ['上海市', '上海市', '黄浦区', '人民大道', '人民广场']),
  town('CN', 39.9042, 116.4074, ['北京市', '北京市', '东城区', '王府井大街', '王府井']),
];

/** About 55 km. */
const REACH_DEGREES = 0.5;

/** The nearest town; none far from them all. */
export function sampleTownNear({ latitude, longitude }: Coordinates): SampleTown | undefined {
  // A degree of longitude shrinks towards the poles. Near 18° north the factor is about 0.95, so a
  // point 0.52° east of `VIENTIANE` counts as 0.49 and is still within reach.
  const narrowing = Math.cos((latitude * Math.PI) / 180);
  const distance = (to: Coordinates) =>
    Math.hypot(to.latitude - latitude, (to.longitude - longitude) * narrowing);
  // `filter` makes a new array, so sorting leaves the shared table in its order.
  return SAMPLE_TOWNS.filter((each) => distance(each) <= REACH_DEGREES).sort(
    (a, b) => distance(a) - distance(b),
  )[0];
}
