// Public places, one table for the partner filter and for dates.
import type { DatePlace } from '../../../src/social/dates/datePlace';
import type { Learnable } from '../people';
import { type Position, positionNear } from './geography';

/**
 * Keyed by the first three letters of a place's id. The `zh` and `lo` texts serve as addresses,
 * while `en` is there for `search` alone.
 */
const TOWNS = {
  vte: { zh: '老挝万象', lo: 'ນະຄອນຫຼວງວຽງຈັນ, ລາວ', en: 'Vientiane' },
  lpq: { zh: '老挝琅勃拉邦', lo: 'ຫຼວງພະບາງ, ລາວ', en: 'Luang Prabang' },
  kmg: { zh: '中国云南省昆明市', lo: 'ຄຸນໝິງ, ຈີນ', en: 'Kunming' },
};

/**
 * The template type ties each id to a key of `TOWNS`, so a row of an unknown town does not
 * compile. `reachKm` is half the side of the box that counts as the place, not its full width.
 */
type Row = readonly [
  id: `${keyof typeof TOWNS}-${string}`,
  zh: string,
  lo: string,
  en: string,
  latitude: number,
  longitude: number,
  reachKm: number,
];

// biome-ignore format: a place a line
const PLACES: readonly Row[] = [
  ['vte-city', '万象', 'ວຽງຈັນ', 'Vientiane', 17.9757, 102.6331, 14],
  ['vte-that-luang', '塔銮', 'ພະທາດຫຼວງ', 'Pha That Luang', 17.9766, 102.6367, 1],
  ['vte-patuxai', '凯旋门', 'ປະຕູໄຊ', 'Patuxai', 17.9706, 102.6186, 1],
  ['vte-night-market', '湄公河夜市', 'ຕະຫຼາດກາງຄືນແຄມຂອງ', 'Mekong Night Market', 17.9629, 102.6059, 1],
  ['vte-morning-market', '早市', 'ຕະຫຼາດເຊົ້າ', 'Talat Sao Morning Market', 17.9654, 102.6146, 0.5],
  ['vte-sisaket', '西萨格寺', 'ວັດສີສະເກດ', 'Wat Si Saket', 17.9631, 102.6115, 0.3],
  ['vte-anouvong-park', '昭阿努冯公园', 'ສວນເຈົ້າອານຸວົງ', 'Chao Anouvong Park', 17.9606, 102.6083, 0.5],
  ['vte-library', '国家图书馆', 'ຫໍສະໝຸດແຫ່ງຊາດ', 'National Library', 17.9645, 102.6088, 0.3],
  ['vte-university', '老挝国立大学', 'ມະຫາວິທະຍາໄລແຫ່ງຊາດ', 'National University of Laos', 18.0395, 102.6389, 2],
  ['vte-station', '万象火车站', 'ສະຖານີລົດໄຟວຽງຈັນ', 'Vientiane Railway Station', 18.0508, 102.6886, 1],
  ['vte-sanjiang', '三江市场', 'ຕະຫຼາດຊັ່ງຈ່ຽງ', 'Sanjiang Market', 17.9762, 102.5848, 1],
  ['vte-champa-cafe', '占芭咖啡馆', 'ຮ້ານກາເຟຈຳປາ', 'Champa Coffee House', 17.9748, 102.6322, 0.2],
  ['vte-cinema', '万象中心电影院', 'ໂຮງຮູບເງົາວຽງຈັນເຊັນເຕີ', 'Vientiane Centre Cinema', 17.9607, 102.6187, 0.3],
  ['vte-kitchen', '糯米香餐厅', 'ຮ້ານອາຫານເຂົ້າໜຽວຫອມ', 'Sticky Rice Restaurant', 17.9662, 102.6051, 0.2],
  ['vte-hotpot', '四季火锅餐厅', 'ຮ້ານອາຫານຈຸ່ມສີ່ລະດູ', 'Four Seasons Hotpot Restaurant', 17.9721, 102.6265, 0.2],
  ['vte-sunset-bar', '日落酒吧', 'ບາຕາເວັນຕົກ', 'Sunset Bar', 17.9648, 102.5996, 0.2],
  ['vte-buddha-park', '香昆佛像公园', 'ສວນພະຊຽງຄວນ', 'Buddha Park', 17.9125, 102.7654, 0.6],
  ['lpq-city', '琅勃拉邦', 'ຫຼວງພະບາງ', 'Luang Prabang', 19.8856, 102.1347, 8],
  ['lpq-phousi', '普西山', 'ພູສີ', 'Mount Phousi', 19.8903, 102.1369, 0.6],
  ['lpq-xieng-thong', '香通寺', 'ວັດຊຽງທອງ', 'Wat Xieng Thong', 19.8975, 102.1431, 0.3],
  ['lpq-night-market', '洋人街夜市', 'ຕະຫຼາດມືດ', 'Old Town Night Market', 19.8897, 102.1339, 0.5],
  ['lpq-palace', '王宫博物馆', 'ຫໍພິພິທະພັນພະລາຊະວັງ', 'Royal Palace Museum', 19.8921, 102.1356, 0.3],
  ['lpq-kuang-si', '关西瀑布', 'ຕາດກວາງຊີ', 'Kuang Si Falls', 19.7492, 101.9917, 1.5],
  ['lpq-river-cafe', '南康河咖啡馆', 'ຮ້ານກາເຟແຄມຄານ', 'Nam Khan Coffee House', 19.8932, 102.1408, 0.2],
  ['lpq-bamboo-bar', '竹桥酒吧', 'ບາຂົວໄມ້ໄຜ່', 'Bamboo Bridge Bar', 19.8915, 102.1421, 0.2],
  ['lpq-station', '琅勃拉邦火车站', 'ສະຖານີລົດໄຟຫຼວງພະບາງ', 'Luang Prabang Railway Station', 19.8683, 102.2119, 1],
  ['kmg-city', '昆明', 'ຄຸນໝິງ', 'Kunming', 25.0389, 102.7183, 22],
  ['kmg-green-lake', '翠湖公园', 'ສວນໜອງຊຸ່ຍຫູ', 'Green Lake Park', 25.0487, 102.7034, 1],
  ['kmg-dianchi', '滇池海埂公园', 'ສວນແຄມໜອງຕຽນສື', 'Dianchi Lake Park', 24.9601, 102.6609, 2],
  ['kmg-university', '云南大学', 'ມະຫາວິທະຍາໄລຢຸນນານ', 'Yunnan University', 25.0553, 102.7028, 1],
  ['kmg-old-street', '昆明老街', 'ຖະໜົນເກົ່າຄຸນໝິງ', 'Kunming Old Street', 25.0397, 102.7092, 0.6],
  ['kmg-flower-market', '斗南花市', 'ຕະຫຼາດດອກໄມ້ໂຕ້ວໜານ', 'Dounan Flower Market', 24.9016, 102.7879, 1],
  ['kmg-tea-house', '文林街茶馆', 'ຮ້ານນ້ຳຊາເວີນຫຼິນ', 'Wenlin Tea House', 25.0529, 102.6993, 0.2],
  ['kmg-noodles', '过桥米线餐厅', 'ຮ້ານອາຫານເຝີຂ້າມຂົວ', 'Rice Noodle Restaurant', 25.0421, 102.7135, 0.2],
  ['kmg-station', '昆明南站', 'ສະຖານີລົດໄຟຄຸນໝິງໃຕ້', 'Kunming South Railway Station', 24.8712, 102.8612, 1],
];

/**
 * The cast holds because each key of `TOWNS` is three letters long: 'vte-that-luang' gives 'vte'.
 * A key of another length would make the slice miss its town.
 */
const townOf = ([id]: Row) => TOWNS[id.slice(0, 3) as keyof typeof TOWNS];

/**
 * Makes a new record from a row at each call, so a caller that changes one does not touch the
 * table. The English name is skipped, as a `DatePlace` is worded in Chinese or Lao.
 */
function worded(row: Row, language: Learnable): DatePlace {
  const [id, zh, lo, , latitude, longitude, reachKm] = row;
  // For 'vte-patuxai' with a reach of 1 km, the north and south edges are 17.9706 plus and minus
  // 0.009. East and west lie about 0.0095 away, at 102.628 and 102.609, since a degree of
  // longitude is shorter there.
  const edge = (bearing: number) => positionNear({ latitude, longitude }, reachKm, bearing);
  return {
    id,
    name: language === 'lo' ? lo : zh,
    address: townOf(row)[language],
    latitude,
    longitude,
    bounds: {
      south: edge(180).latitude,
      west: edge(270).longitude,
      north: edge(0).latitude,
      east: edge(90).longitude,
    },
  };
}

export const places = {
  all: (language: Learnable = 'zh') => PLACES.map((row) => worded(row, language)),

  byId(id: string, language: Learnable = 'zh'): DatePlace | undefined {
    const row = PLACES.find(([known]) => known === id);
    // An unknown id gives undefined.
    return row && worded(row, language);
  },

  /** At most ten: first those with the text in one of their names, then those in such a town. */
  search(text: string, language: Learnable): DatePlace[] {
    const wanted = text.trim().toLowerCase();
    // Every name includes an empty text, so without this a blank search would give the first ten
    // places.
    if (!wanted) return [];
    const holds = (names: string[]) => names.some((name) => name.toLowerCase().includes(wanted));
    // English names match although the results never show them: 'falls' finds 'lpq-kuang-si'.
    const named = PLACES.filter(([, zh, lo, en]) => holds([zh, lo, en]));
    // The town is matched in all three languages whatever the language of the answer, so 'kunming'
    // also brings the places there that do not carry the word.
    const inTown = PLACES.filter((row) => holds(Object.values(townOf(row))));
    // Both filters give the same row objects, so the set drops a place found twice and keeps its
    // earlier spot. For 'kunming' the three so named come first, then the other six of the town.
    // Wording comes after the cut, so at most ten rows get their bounds worked out.
    return [...new Set([...named, ...inTown])].slice(0, 10).map((row) => worded(row, language));
  },

  // Tests the box and not a circle: the edges count as inside, and a corner lies about 1.4 times
  // the reach from the centre. The plain comparison needs west to be below east, which holds while
  // no place is near the 180th meridian.
  contains({ bounds }: DatePlace, { latitude, longitude }: Position): boolean {
    const { south, west, north, east } = bounds;
    return latitude >= south && latitude <= north && longitude >= west && longitude <= east;
  },
};
