// Enough people beyond the first twelve to fill three pages in each learning direction. Each has a
// name of their own; a trade and a pastime, dealt out in turn, make what they say about themselves.
import type { Person, SpokenLanguage } from './people';

/**
 * The key ends up in picture names such as `face-noy`, so it has to differ from every other
 * person's key, while the name itself may be in any script and of any length.
 */
type Named = readonly [key: string, name: string, gender: Person['gender']];
/**
 * The scene is a bare word such as `lake`, which peopleOf turns into `scene-lake`. The about text
 * must be a whole sentence, because a pastime's sentence is joined straight after it.
 */
type Trade = readonly [occupation: string, about: string, scene: string];

/**
 * What peopleOf needs to build one group that shares a mother tongue. All the lists are read with
 * the same turn number, but each wraps round at its own length, so the lengths decide how soon a
 * combination comes back.
 */
interface Folk {
  language: 'lo' | 'zh';
  names: readonly Named[];
  trades: readonly Trade[];
  pastimes: readonly (readonly [about: string, scene: string])[];
  /**
   * A town is listed again to give it more people: the capital of Laos holds four of the six
   * places in both groups, which comes to 28 of the 42 people in each.
   */
  towns: readonly (readonly [city: string, countryCode: Person['countryCode']])[];
  /** Between two sentences. */
  space: string;
}

const F = 'female';
const M = 'male';

// biome-ignore format: several people a line
const LAO: Folk = {
  language: 'lo',
  space: ' ',
  names: [
    ['dalavanh', 'ດາລາວັນ ພົມມະວົງ', F], ['anousone', 'ອານຸສອນ ໄຊຍະວົງ', M], ['phonesavanh', 'ພອນສະຫວັນ ວົງສາ', F],
    ['souksavanh', 'ສຸກສະຫວັນ ພົມວິຫານ ສີສຸລິດ ວົງພະຈັນ ໄຊຍະສົມບູນມີໄຊ', M], ['malaythong', 'ມາໄລທອງ ສີຫາລາດ', F],
    ['thongdy', 'ທອງດີ ແສງອາລຸນ', M], ['noy', 'ນ້ອຍ', F], ['phoutthasone', 'ພຸດທະສອນ ລັດຕະນະ', M],
    ['chansamone', 'ຈັນສະໝອນ ບຸນຍະວົງ', F], ['sengphet', 'ແສງເພັດ ມະນີວົງ', M], ['vilayvanh', 'ວິໄລວັນ ຄຳພູວົງ', F],
    ['kongkeo', 'ກອງແກ້ວ ສຸລິຍະ', M], ['bouavanh', 'ບົວວັນ ທຳມະວົງ', F], ['oudom', 'ອຸດົມ ພັນທະວົງ', M],
    ['ketsana', 'ເກດສະໜາ ດວງດີ', F], ['saysana', 'ໄຊຊະນະ ວໍລະຈິດ', M], ['fa', 'ຟ້າ ສາຍຮຸ້ງ', 'other'],
    ['khamphone', 'ຄຳພອນ ສີວິໄລ', M], ['latsamy', 'ລັດສະໝີ ຈັນທະລາ', F], ['vongdeuane', 'ວົງເດືອນ ແກ້ວມະນີ', F],
    ['somchai', 'ສົມໃຈ ອິນສີຊຽງໃໝ່', M], ['thipphavanh', 'ທິບພະວັນ ນັນທະວົງ', F], ['bounthan', 'ບຸນທັນ ສີປະເສີດ', M],
    ['amphone', 'ອຳພອນ ລາດຊະວົງ', F], ['vilasack', 'ວິລະສັກ ພິມມະສອນ', M], ['souphaphone', 'ສຸພາພອນ ໄຊຍະເສນ', F],
    ['khampheng', 'ຄຳແພງ ວິລະວົງ', M], ['douangchai', 'ດວງໃຈ ສຸວັນນະສິງ', F], ['sisavath', 'ສີສະຫວາດ ບົວພາ', M],
    ['nalinthone', 'ນະລິນທອນ ພະໄຊ', F], ['phetsamone', 'ເພັດສະໝອນ ຫຼວງລາດ', M], ['keo', 'ແກ້ວ ມີໄຊ', F],
    ['thanousone', 'ທະນູສອນ ກິດຕິລາດ', M], ['viphaphone', 'ວິພາພອນ ສີສົມບັດ', F], ['sounthone', 'ສຸນທອນ ຈັນທະວົງ', M],
    ['manola', 'ມະໂນລາ ແສນສຸກ', F], ['alounxay', 'ອາລຸນໄຊ ພູມີ', M], ['chindavone', 'ຈິນດາວອນ ສີທິເດດ', F],
    ['bounleua', 'ບຸນເຫຼືອ ຄຳມະນີ', M], ['pany', 'ປານີ ວັນນະສຸກ', F], ['xaiyo', 'ໄຊໂຍ ທອງສະຫວັດ', M],
    ['lamphone', 'ລຳພອນ ສຸກຈະເລີນ', F],
  ],
  trades: [
    ['ພະຍາບານ', 'ເປັນພະຍາບານ ຢາກລົມກັບຄົນເຈັບຈີນໄດ້ເອງ.', 'lake'],
    ['ນັກສຶກສາ', 'ກຳລັງກຽມເສັງ HSK ເພື່ອໄປຮຽນຕໍ່ຢູ່ຄຸນໝິງ.', 'lanterns'],
    ['ຄົນຊົງກາເຟ', 'ຊົງກາເຟທຸກເຊົ້າ ແລະ ທ່ອງຄຳສັບທຸກແລງ.', 'coffee'],
    ['ພະນັກງານໂຮງແຮມ', 'ຕ້ອນຮັບແຂກຈີນທຸກມື້ ແຕ່ຍັງຟັງບໍ່ທັນ.', 'temple'],
    ['ຄູສອນ', 'ສອນປະຖົມ ຈຶ່ງມີຄວາມອົດທົນສອນພາສາລາວໃຫ້ເຈົ້າ.', 'karst'],
    ['ວິສະວະກອນ', 'ເຮັດວຽກຢູ່ທາງລົດໄຟລາວ-ຈີນ.', 'railway'],
    ['ຄົນຂາຍເຝີ', 'ຮ້ານເຝີຂອງຄອບຄົວເປີດມາຊາວປີແລ້ວ.', 'noodles'],
    ['ນັກອອກແບບ', 'ເອົາລາຍສິ້ນເກົ່າມາອອກແບບໃໝ່.', 'weaving'],
    ['ນັກບັນຊີ', 'ນັບເລກຈີນໄດ້ຄ່ອງ ແຕ່ຢ່າງອື່ນຍັງບໍ່ໄດ້.', 'tea'],
    ['ຄົນຂັບເຮືອ', 'ຮູ້ຈັກທຸກໂຄ້ງຂອງແມ່ນ້ຳຂອງ.', 'mekong'],
    ['ຊ່າງພາບ', 'ຖ່າຍຮູບງານດອງ ແລະ ບຸນປະເພນີ.', 'waterfall'],
  ],
  pastimes: [
    ['ມັກແລ່ນແຄມຂອງຕອນແລງ.', 'mekong'],
    ['ຕຳໝາກຫຸ່ງແຊບທີ່ສຸດໃນບ້ານ.', 'noodles'],
    ['ເບິ່ງລະຄອນຈີນຈົນເດິກ.', 'lanterns'],
    ['ວັນພັກມັກໄປຫຼິ້ນນ້ຳຕົກ.', 'waterfall'],
    ['ເປົ່າແຄນໄດ້ສາມເພງ.', 'temple'],
  ],
  towns: [['ວຽງຈັນ', 'LA'], ['ວຽງຈັນ', 'LA'], ['ຫຼວງພະບາງ', 'LA'], ['ວຽງຈັນ', 'LA'], ['ວຽງຈັນ', 'LA'], ['ຄຸນໝິງ', 'LA']],
};

// biome-ignore format: several people a line
const CHINESE: Folk = {
  language: 'zh',
  space: '',
  names: [
    ['ruoxi', '李若曦', F], ['haoran', '张浩然', M], ['shiqi', '刘诗琪', F], ['junjie', '杨俊杰', M],
    ['xinyi', '黄欣怡', F], ['tianyou', '赵天佑', M], ['mengyao', '吴梦瑶', F], ['jiahao', '徐嘉豪', M],
    ['yutong', '孙雨桐', F], ['zhiyuan', '马致远', M], ['wanqing', '朱婉清', F], ['yifan', '胡一帆', M],
    ['jiani', '郭佳妮', F], ['mingxuan', '高铭轩', M], ['xiaoman', '罗小满', F], ['kaiwen', '郑凯文', M],
    ['anan', '安安', 'other'], ['boyang', '梁博洋', M], ['qiuyue', '谢秋月', F], ['shuyao', '宋书瑶', F],
    ['liwei', '唐立伟', M], ['meilin', '韩美琳', F], ['chenxi', '冯晨曦', M], ['lulu', '邓露露', F],
    ['guodong', '曹国栋', M], ['yanan', '彭雅楠', F], ['yanwen', '岩温', M], ['zhiruo', '曾芷若', F],
    ['haifeng', '肖海峰', M], ['tiantian', '田甜', F], ['wenbo', '董文博', M], ['nana', '欧阳娜', F],
    ['shaohua', '袁少华', M], ['huimin', '潘慧敏', F], ['dawei', '蒋大为', M], ['keke', '蔡可可', F],
    ['qingshan', '余青山', M], ['ruolan', '杜若兰', F], ['zhiqiu', '叶知秋', M], ['xiaoxiao', '苏晓晓', F],
    ['pengfei', '魏鹏飞', M], ['yunduo', '白云朵', F],
  ],
  trades: [
    ['中文老师', '教了三年中文，现在轮到我当学生了。', 'lanterns'],
    ['工程师', '修过中老铁路的隧道，想听懂沿线的故事。', 'railway'],
    ['咖啡师', '为了波罗芬高原的豆子开始学老挝语。', 'coffee'],
    ['导游', '带团走过很多次老挝，砍价只会说“太贵了”。', 'temple'],
    ['研究生', '研究湄公河的鱼，渔民是我最好的老师。', 'mekong'],
    ['护士', '跟着医疗队来过老挝，一直想再学一点。', 'lake'],
    ['茶商', '做普洱茶生意，常去丰沙里收茶。', 'tea'],
    ['插画师', '觉得老挝字母像一排小蜗牛，越画越喜欢。', 'weaving'],
    ['程序员', '远程上班，哪里有网和米粉，哪里就是家。', 'noodles'],
    ['物流经理', '每天和司机师傅打电话，急需老挝语。', 'karst'],
    ['民宿老板', '院子里有一棵鸡蛋花树，欢迎来坐坐。', 'waterfall'],
  ],
  pastimes: [
    ['傍晚喜欢沿着河边跑步。', 'mekong'],
    ['能吃辣，但输给了青木瓜沙拉。', 'noodles'],
    ['周末不是在爬山，就是在去爬山的路上。', 'karst'],
    ['可以陪你练声调，多少遍都行。', 'tea'],
    ['家里有两只猫，一只叫糯米。', 'lake'],
  ],
  towns: [['万象', 'CN'], ['万象', 'CN'], ['昆明', 'CN'], ['万象', 'CN'], ['琅勃拉邦', 'CN'], ['万象', 'CN']],
};

/**
 * Kept as literals so that an entry fits SpokenLanguage's level. `fluent` is not dealt out here.
 */
const LEVELS = ['beginner', 'elementary', 'intermediate', 'advanced'] as const;
/**
 * Null stands for a person without a third language. Seven entries against four levels means that
 * the same pairing of the two returns only after 28 people.
 */
const THIRD_LANGUAGES = ['en', null, 'th', null, 'en', 'vi', null];

/** The entry whose turn it is. */
export const inTurn = <Item>(items: readonly Item[], turn: number) =>
  items[turn % items.length] as Item;

/**
 * The position in `names` is the turn, and everything but the key, name and gender follows from
 * it. A name put in the middle therefore changes the trade, birthday, town and account number of
 * all who come after it. `id` and `learns` are left for createPeople to fill in.
 */
function peopleOf(folk: Folk, firstNumber: number): Omit<Person, 'id' | 'learns'>[] {
  return folk.names.map(([key, name, gender], turn) => {
    // None of the lists may be empty: the remainder by zero is NaN, the lookup gives undefined,
    // and taking it apart here would throw while the module loads.
    const [occupation, work, workScene] = inTurn(folk.trades, turn);
    // Eleven trades and five pastimes share no factor, so a pair returns only after 55 turns, more
    // than the 42 names of a group. With ten trades the same pairs would return after ten.
    const [pastime, pastimeScene] = inTurn(folk.pastimes, turn);
    const [city, countryCode] = inTurn(folk.towns, turn);
    const third = inTurn(THIRD_LANGUAGES, turn);
    // The mother tongue must come first, since createPeople looks at the first entry alone to
    // decide what the person learns.
    const languages: SpokenLanguage[] = [
      { code: folk.language, level: null },
      { code: folk.language === 'lo' ? 'zh' : 'lo', level: inTurn(LEVELS, turn) },
      ...(third ? [{ code: third, level: 'intermediate' as const }] : []),
    ];
    // Years run from 1982 to 2005, months from 0 to 11, and days stop at 28 so that the date
    // exists in any month. Turn 5 gives 2005 - 11, month 1 and day 28, thus 1994-02-28. Building
    // and printing both in UTC keeps the day from shifting with the machine's time zone.
    const born = Date.UTC(2005 - ((turn * 7) % 24), (turn * 5) % 12, 1 + ((turn * 11) % 28));
    // The set drops a scene that trade and pastime share: at turn 6 both Lao entries say
    // `noodles`, so `noy` has one photo instead of two. Account numbers grow by 104,729 a turn,
    // which over 42 people adds less than 4.3 million, so the two groups' ranges stay apart and
    // keep nine digits.
    return {
      key,
      name,
      gender,
      birthDate: new Date(born).toISOString().slice(0, 10),
      city,
      countryCode,
      occupation,
      about: work + folk.space + pastime,
      languages,
      photos: [...new Set([workScene, pastimeScene])].map((scene) => `scene-${scene}`),
      accountNumber: String(firstNumber + turn * 104_729),
    };
  });
}

/**
 * createPeople numbers people by position, so the Lao group has to stay ahead of the Chinese one,
 * and a new name anywhere but at the very end moves the ids behind it.
 */
export const MORE_PEOPLE = [...peopleOf(LAO, 310_482_617), ...peopleOf(CHINESE, 750_936_284)];
