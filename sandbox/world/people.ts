/*
 * Supplies the sandbox's people: twelve written by hand, followed by the generated ones from
 * morePeople. Both lists lack an id and a language to learn; createPeople joins them and derives
 * the first from the position and the second from the mother tongue. The order of the lists and of
 * each person's languages therefore carries meaning. The other module takes only types from here,
 * so the two import each other without a cycle at run time. Age is not stored but worked out from
 * the birth date for a given moment.
 */
import { MORE_PEOPLE } from './morePeople';

/**
 * There are just two directions, each the other's opposite: a Lao speaker learns `zh`, anyone else
 * `lo`.
 */
export type Learnable = 'zh' | 'lo';

/**
 * One language a person speaks, and how well.
 */
export interface SpokenLanguage {
  code: string;
  /** Null for the mother tongue. */
  level: 'beginner' | 'elementary' | 'intermediate' | 'advanced' | 'fluent' | null;
}

/**
 * The full record as createPeople returns it. The lists in these two modules hold it without `id`
 * and `learns`.
 */
export interface Person {
  id: string;
  /** Names this person's pictures: the face is `face-<key>`. */
  key: string;
  /** In their own script. */
  name: string;
  gender: 'female' | 'male' | 'other';
  /**
   * Written as YYYY-MM-DD with the month counted from 1; ageOf splits it at the hyphens and relies
   * on that order.
   */
  birthDate: string;
  city: string;
  countryCode: 'LA' | 'CN';
  occupation: string;
  /** A line about themselves, in their mother tongue. */
  about: string;
  /**
   * The mother tongue comes first, because createPeople reads the first entry to set `learns`. The
   * order of the others has no effect on that.
   */
  languages: SpokenLanguage[];
  /**
   * Never written by hand: it follows from the first language, not from the country. `siyuan`
   * lives in Laos but has Chinese first, and so learns Lao.
   */
  learns: Learnable;
  /** Pictures beside the face, the most telling first. */
  photos: string[];
  /**
   * Kept as text, since it is an identifier and not a quantity to calculate with.
   */
  accountNumber: string;
  /** Only the two accounts that anybody may sign in with have one. */
  password?: string;
}

/**
 * Called without a level, this and the next helper describe a mother tongue, whose level is null.
 */
const lao = (level: SpokenLanguage['level'] = null): SpokenLanguage => ({ code: 'lo', level });
const chinese = (level: SpokenLanguage['level'] = null): SpokenLanguage => ({ code: 'zh', level });
/**
 * Has no default level, so that English can't be entered as a mother tongue by leaving the
 * argument out.
 */
const english = (level: SpokenLanguage['level']): SpokenLanguage => ({ code: 'en', level });

/**
 * Positions matter: the first entry gets the id that ends in 1, the twelfth the one that ends in
 * 12. Moving, adding or removing an entry here changes the ids of everyone behind it, the
 * generated people included. `xiaoyu` is also looked up by key for the sample reading practice.
 */
const PEOPLE: Omit<Person, 'id' | 'learns'>[] = [
  {
    key: 'manivanh',
    name: 'ມະນີວັນ ສີສຸວັນ',
    gender: 'female',
    birthDate: '2001-04-14',
    city: 'ວຽງຈັນ',
    countryCode: 'LA',
    occupation: 'ບັນນາລັກ',
    about: 'ເຮັດວຽກຢູ່ຫໍສະໝຸດ. ມັກບົດກະວີຈີນ ແຕ່ຍັງອ່ານອອກສຽງຜິດຢູ່ເລື້ອຍໆ.',
    languages: [lao(), chinese('elementary'), english('intermediate')],
    photos: ['scene-mekong', 'scene-coffee'],
    accountNumber: '205120880',
    password: 'sabaidee88',
  },
  {
    key: 'xiaoyu',
    name: '林晓雨',
    gender: 'female',
    birthDate: '1999-09-02',
    city: '昆明',
    countryCode: 'CN',
    occupation: '铁路规划师',
    about: '在昆明做铁路规划，常坐火车去万象。想用老挝语点一碗不太辣的米粉。',
    languages: [chinese(), lao('beginner'), english('advanced')],
    photos: ['scene-railway', 'scene-lake'],
    accountNumber: '618660520',
    password: 'nihao2026',
  },
  {
    key: 'somphone',
    name: 'ສົມພອນ ແກ້ວວິໄລ',
    gender: 'male',
    birthDate: '1994-11-20',
    city: 'ຫຼວງພະບາງ',
    countryCode: 'LA',
    occupation: 'ຜູ້ນຳທ່ຽວ',
    about: 'ພານັກທ່ອງທ່ຽວຍ່າງເມືອງເກົ່າທຸກເຊົ້າ. ຢາກເລົ່າເລື່ອງຫຼວງພະບາງເປັນພາສາຈີນ.',
    languages: [lao(), chinese('intermediate'), english('fluent')],
    photos: ['scene-temple', 'scene-waterfall'],
    accountNumber: '341907265',
  },
  {
    key: 'yuhang',
    name: '陈宇航',
    gender: 'male',
    birthDate: '1996-02-11',
    city: '成都',
    countryCode: 'CN',
    occupation: '厨师',
    about: '开了一家小面馆。想去琅勃拉邦学做糯米饭和烤鱼。',
    languages: [chinese(), lao('beginner')],
    photos: ['scene-noodles', 'scene-lanterns'],
    accountNumber: '729315048',
  },
  {
    key: 'khamla',
    name: 'ຄຳຫຼ້າ ພົມມະຈັນ',
    gender: 'female',
    birthDate: '1997-07-08',
    city: 'ຫຼວງພະບາງ',
    countryCode: 'LA',
    occupation: 'ຊ່າງຕ່ຳຫູກ',
    about: 'ຕ່ຳຫູກກັບແມ່ ແລະ ຂາຍຢູ່ຕະຫຼາດກາງຄືນ. ສອນເຈົ້ານັບເລກລາວໄດ້ໃນສິບນາທີ.',
    languages: [lao(), chinese('beginner')],
    photos: ['scene-weaving', 'scene-temple'],
    accountNumber: '463820917',
  },
  {
    key: 'yuhan',
    name: '玉罕',
    gender: 'female',
    birthDate: '2002-12-30',
    city: '景洪',
    countryCode: 'CN',
    occupation: '茶农',
    about: '家在茶山上，奶奶说的话和老挝语很像。周末教你认茶。',
    languages: [chinese(), { code: 'khb', level: 'fluent' }, lao('intermediate')],
    photos: ['scene-tea', 'scene-waterfall'],
    accountNumber: '587204639',
  },
  {
    key: 'bounmy',
    name: 'ບຸນມີ ອິນທະວົງ',
    gender: 'male',
    birthDate: '2004-03-25',
    city: 'ສະຫວັນນະເຂດ',
    countryCode: 'LA',
    occupation: 'ນັກສຶກສາ',
    about: 'ນັກສຶກສາວິສະວະກຳ. ຝັນຢາກຂັບລົດໄຟຄວາມໄວສູງ.',
    languages: [lao(), chinese('elementary')],
    photos: ['scene-railway', 'scene-mekong'],
    accountNumber: '254718306',
  },
  {
    key: 'zimo',
    name: '周子墨',
    gender: 'male',
    birthDate: '1992-06-17',
    city: '昆明',
    countryCode: 'CN',
    occupation: '摄影师',
    about: '背包里永远有一台胶片相机。下一站：四千美岛。',
    languages: [chinese(), english('advanced'), lao('elementary')],
    photos: ['scene-karst', 'scene-mekong'],
    accountNumber: '816430275',
  },
  {
    key: 'naly',
    name: 'ນາລີ ສຸດທິວົງ',
    gender: 'female',
    birthDate: '1990-01-05',
    city: 'ປາກເຊ',
    countryCode: 'LA',
    occupation: 'ຊາວສວນກາເຟ',
    about: 'ປູກກາເຟຢູ່ພູພຽງບໍລະເວນ. ໃຜມາຢາມກໍໄດ້ດື່ມຟຣີ.',
    languages: [lao(), { code: 'fr', level: 'intermediate' }, chinese('beginner')],
    photos: ['scene-coffee', 'scene-waterfall'],
    accountNumber: '372569184',
  },
  {
    key: 'siyuan',
    name: '王思远',
    gender: 'male',
    birthDate: '1987-10-09',
    city: '万象',
    countryCode: 'LA',
    occupation: '书店老板',
    about: '从重庆搬到万象，开了一家书店。卖中文书，也卖老挝咖啡。',
    languages: [chinese(), lao('advanced')],
    photos: ['scene-lanterns', 'scene-coffee'],
    accountNumber: '941683520',
  },
  {
    key: 'viengxay',
    name: 'ວຽງໄຊ ພູທອນ',
    gender: 'male',
    birthDate: '1998-08-19',
    city: 'ບໍ່ແຕນ',
    countryCode: 'LA',
    occupation: 'ພະນັກງານສະຖານີ',
    about: 'ເຮັດວຽກຢູ່ສະຖານີລົດໄຟ. ມື້ໜຶ່ງເວົ້າ “欢迎” ຮ້ອຍເທື່ອ.',
    languages: [lao(), chinese('advanced')],
    photos: ['scene-railway', 'scene-karst'],
    accountNumber: '630842791',
  },
  {
    key: 'hejing',
    name: '何静',
    gender: 'female',
    birthDate: '1995-05-23',
    city: '大理',
    countryCode: 'CN',
    occupation: '小学老师',
    about: '每天学三个老挝字母，已经会写自己的名字了。',
    languages: [chinese(), lao('elementary')],
    photos: ['scene-lake', 'scene-tea'],
    accountNumber: '508297416',
  },
];

/** Ids stay the same from run to run, so that links and stored pages keep working. */
const idOf = (index: number) => `5eed0000-0000-4000-8000-${String(index + 1).padStart(12, '0')}`;

/**
 * Twelve people and twice 42 make 96, with the generated ones starting at the id that ends in 13.
 * Each call makes new person objects, but the copy is shallow: `languages` and `photos` are the
 * same arrays in every result, so changing one in place would show up in later calls too.
 */
export function createPeople(): Person[] {
  return [...PEOPLE, ...MORE_PEOPLE].map((person, index) => ({
    ...person,
    id: idOf(index),
    learns: person.languages[0]?.code === 'lo' ? 'zh' : 'lo',
  }));
}

/**
 * Gives the age in whole years at the moment `now`, in milliseconds, by the calendar of the
 * machine's own time zone.
 */
export function ageOf(person: Pick<Person, 'birthDate'>, now: number): number {
  // The zeros only satisfy the type checker when a part could be absent; a well-formed date fills
  // all three.
  const [year = 0, month = 0, day = 0] = person.birthDate.split('-').map(Number);
  const today = new Date(now);
  // True while this year's birthday is still to come. getMonth counts from 0, hence the added 1.
  // For 2001-04-14, 13 April 2026 is before and gives 24, and the day after gives 25. Someone born
  // on 29 February turns a year older on 1 March in a common year.
  const before =
    today.getMonth() + 1 < month || (today.getMonth() + 1 === month && today.getDate() < day);
  return today.getFullYear() - year - (before ? 1 : 0);
}
