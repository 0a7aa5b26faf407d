// Countries, their first-level divisions and some cities. Ids read "LA", "LA-VT", "LA-VT-vientiane".
import type { PartnerRegion, PartnerRegionItem } from '../../../src/social/api/discoveryRecords';
import type { DateFilters } from '../../../src/social/dates/dateSettings';
import { kilometresBetween, type Position } from './geography';

/**
 * The positions matter: `city` picks a division's name by index, 2 for Chinese and 3 for Lao.
 */
type Names = readonly [id: string, en: string, zh: string, lo: string];
type City = readonly [...Names, latitude: number, longitude: number];

/**
 * Only Laos and China have entries, so `list` finds nothing inside another country.
 */
const DIVISIONS: readonly Names[] = [
  ['LA-VT', 'Vientiane Capital', '万象市', 'ນະຄອນຫຼວງວຽງຈັນ'],
  ['LA-PH', 'Phongsaly', '丰沙里省', 'ຜົ້ງສາລີ'],
  ['LA-LM', 'Luang Namtha', '琅南塔省', 'ຫຼວງນ້ຳທາ'],
  ['LA-OU', 'Oudomxay', '乌多姆塞省', 'ອຸດົມໄຊ'],
  ['LA-BK', 'Bokeo', '博胶省', 'ບໍ່ແກ້ວ'],
  ['LA-LP', 'Luang Prabang', '琅勃拉邦省', 'ແຂວງຫຼວງພະບາງ'],
  ['LA-HO', 'Houaphanh', '华潘省', 'ຫົວພັນ'],
  ['LA-XA', 'Sainyabuli', '沙耶武里省', 'ໄຊຍະບູລີ'],
  ['LA-XI', 'Xiangkhouang', '川圹省', 'ຊຽງຂວາງ'],
  ['LA-VI', 'Vientiane Province', '万象省', 'ແຂວງວຽງຈັນ'],
  ['LA-XS', 'Xaisomboun', '赛宋本省', 'ໄຊສົມບູນ'],
  ['LA-BL', 'Bolikhamxay', '波里坎塞省', 'ບໍລິຄຳໄຊ'],
  ['LA-KH', 'Khammouane', '甘蒙省', 'ຄຳມ່ວນ'],
  ['LA-SV', 'Savannakhet', '沙湾拿吉省', 'ແຂວງສະຫວັນນະເຂດ'],
  ['LA-SL', 'Salavan', '沙拉湾省', 'ສາລະວັນ'],
  ['LA-XE', 'Sekong', '色贡省', 'ເຊກອງ'],
  ['LA-CH', 'Champasak', '占巴塞省', 'ຈຳປາສັກ'],
  ['LA-AT', 'Attapeu', '阿速坡省', 'ອັດຕະປື'],
  ['CN-YN', 'Yunnan', '云南省', 'ຢຸນນານ'],
  ['CN-SC', 'Sichuan', '四川省', 'ເສສວນ'],
  ['CN-GX', 'Guangxi', '广西壮族自治区', 'ກວາງຊີ'],
  ['CN-GD', 'Guangdong', '广东省', 'ກວາງຕຸ້ງ'],
  ['CN-SH', 'Shanghai', '上海市', 'ຊຽງໄຮ້'],
  ['CN-BJ', 'Beijing', '北京市', 'ປັກກິ່ງ'],
];

/**
 * A city's id must begin with the id of a division above, since the parent is read from the id
 * alone. The cities lie more than 100 km apart, so no position is within reach of two and their
 * order does not affect `at`.
 */
const CITIES: readonly City[] = [
  ['LA-VT-vientiane', 'Vientiane', '万象', 'ວຽງຈັນ', 17.9757, 102.6331],
  ['LA-LP-luang-prabang', 'Luang Prabang', '琅勃拉邦', 'ຫຼວງພະບາງ', 19.8856, 102.1347],
  ['LA-VI-vang-vieng', 'Vang Vieng', '万荣', 'ວັງວຽງ', 18.9235, 102.4478],
  ['LA-LM-boten', 'Boten', '磨丁', 'ບໍ່ແຕນ', 21.1797, 101.6747],
  ['LA-SV-savannakhet', 'Savannakhet', '沙湾拿吉', 'ສະຫວັນນະເຂດ', 16.5569, 104.7519],
  ['LA-CH-pakse', 'Pakse', '巴色', 'ປາກເຊ', 15.1202, 105.799],
  ['CN-YN-kunming', 'Kunming', '昆明', 'ຄຸນໝິງ', 25.0389, 102.7183],
  ['CN-YN-jinghong', 'Jinghong', '景洪', 'ຊຽງຮຸ່ງ', 22.0094, 100.7979],
  ['CN-YN-dali', 'Dali', '大理', 'ຕ້າຫຼີ່', 25.6065, 100.2676],
  ['CN-SC-chengdu', 'Chengdu', '成都', 'ເສິງຕູ', 30.5728, 104.0668],
  ['CN-GX-nanning', 'Nanning', '南宁', 'ໜານໜິງ', 22.817, 108.3665],
];

/** How far from its centre a position still counts as a city's. */
const CITY_REACH_KM = 50;
/** The runtime names these too. */
const NO_COUNTRIES = ['EU', 'EZ', 'QO', 'UN', 'XA', 'XB', 'ZZ'];

/**
 * The limit of three cuts off the rest of a hyphenated city name: 'LA-LP-luang-prabang' splits
 * into 'LA', 'LP' and 'luang', and without the last that is 'LA-LP'. 'LA-VT' gives 'LA', and a
 * country gives ''.
 */
const parentOf = (id: string) => id.split('-', 3).slice(0, -1).join('-');
const centreOf = ([, , , , latitude, longitude]: City): Position => ({ latitude, longitude });

function itemOf(kind: PartnerRegionItem['kind'], [id, en, zh, lo]: Names | City) {
  return { id, kind, name: en, name_zh: zh, name_lo: lo, country_code: id.slice(0, 2) };
}

/**
 * Asks the runtime for the name of each possible two-letter code and keeps those that name a
 * present country, so the list depends on the runtime's language data.
 */
function countries(): Names[] {
  // With the fallback 'none' an unknown code gives undefined; by default it would come back as its
  // own name.
  const [en, zh, lo] = ['en', 'zh', 'lo'].map(
    (language) => new Intl.DisplayNames(language, { type: 'region', fallback: 'none' }),
  );
  const letters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];
  const codes = letters.flatMap((first) => letters.map((second) => first + second));
  // A set keeps the first place of a repeated value, so Laos and China lead the list and do not
  // appear again among the 676 codes.
  return [...new Set(['LA', 'CN', ...codes])].flatMap((code) => {
    const name = en?.of(code);
    // `Intl.Locale` replaces a withdrawn code by its successor, as 'BU' by 'MM', so a changed
    // region marks a former country.
    const isFormer = new Intl.Locale(`und-${code}`).region !== code;
    if (!name || isFormer || NO_COUNTRIES.includes(code)) return [];
    // A country without a Chinese or Lao name in the runtime takes the English one.
    return [[code, name, zh?.of(code) ?? name, lo?.of(code) ?? name] as const];
  });
}

/**
 * Built at the first call of `all` and then kept, as going through the codes is slow. Callers get
 * the shared items, so they must not change them.
 */
let table: PartnerRegionItem[] | undefined;

function all(): PartnerRegionItem[] {
  table ??= [
    ...countries().map((names) => itemOf('country', names)),
    ...DIVISIONS.map((names) => itemOf('admin1', names)),
    ...CITIES.map((names) => itemOf('city', names)),
  ];
  return table;
}

export const regions = {
  byId: (id: string) => all().find((item) => item.id === id),

  /** The countries, or what lies directly in `parent`; with a text, those it names or is the id of. */
  list(parent = '', text = ''): PartnerRegionItem[] {
    const wanted = text.trim().toLowerCase();
    // An empty text is included in every name, so it lists the whole level.
    return all().filter(
      ({ id, name, name_zh, name_lo }) =>
        parentOf(id) === parent &&
        [id, name, name_zh, name_lo].some((known) => known?.toLowerCase().includes(wanted)),
    );
  },

  /** Whether each level exists and lies in the one above it. */
  isKnown({ country, admin1, city }: NonNullable<DateFilters['region']>): boolean {
    // `parentOf` gives a string in every case, so a city sent without its `admin1` is refused: its
    // parent is compared with undefined.
    const liesIn = (id: string, parent: string | undefined) =>
      regions.byId(id) !== undefined && parentOf(id) === parent;
    return (
      liesIn(country, '') &&
      (admin1 === undefined || liesIn(admin1, country)) &&
      (city === undefined || liesIn(city, admin1))
    );
  },

  /** Where a position lies; null far from every city of the table. */
  at(position: Position): Record<keyof PartnerRegion, string> | null {
    // The empty array stands in when no city is near, which leaves `id` undefined.
    const [id] =
      CITIES.find((city) => kilometresBetween(centreOf(city), position) <= CITY_REACH_KM) ?? [];
    // Near Kunming this gives 'CN', 'CN-YN' and 'CN-YN-kunming'.
    return id ? { country: id.slice(0, 2), admin1: parentOf(id), city: id } : null;
  },

  /** A city by its Chinese or Lao name: its centre, and its division's name in the same language. */
  city(name: string): { centre: Position; division: string } | undefined {
    const city = CITIES.find(([, , zh, lo]) => zh === name || lo === name);
    const division = city && DIVISIONS.find(([id]) => id === parentOf(city[0]));
    // '万象' gives '万象市', while 'ວຽງຈັນ' gives the Lao name of the same division.
    return division && { centre: centreOf(city), division: division[city[2] === name ? 2 : 3] };
  },
};
