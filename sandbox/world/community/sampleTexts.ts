// What the sample people have posted, newest first. People are named by their keys.
import type { Post } from './post';

/** A null text is a deleted comment. */
export type SampleComment = [who: string, text: string | null, replies?: SampleComment[]];

/**
 * Whatever plantSamples doesn't take out by name (place, visibility, moderation and deleted) is
 * spread onto the planted post as it is. A new field therefore ends up on the post too, unless it
 * is destructured there. Setting a moderation also leaves the post without likes.
 */
export interface SampleDetails extends Partial<Pick<Post, 'place' | 'visibility' | 'moderation'>> {
  /** Gives the post an id by which tests find it. */
  name?: string;
  /** Names of scenes. */
  scenes?: string;
  /** One to a scene; they make the layout a list. */
  captions?: string[];
  /**
   * Matched to the scenes by index, as captions are; a scene without one gets null. Unlike
   * captions, these leave the layout a grid.
   */
  altTexts?: string[];
  /**
   * A post needs this flag because a null text doesn't delete it: it only makes a post without
   * words, such as the one named wordless. Comments work the other way round.
   */
  deleted?: boolean;
  /**
   * Listed oldest first, unlike the posts: plantComments gives each later entry a later time.
   */
  comments?: SampleComment[];
}

/**
 * Without a name, the id is built from the person's key and the turn in the list, so inserting a
 * post above an unnamed one changes the latter's id.
 */
export type SamplePost = [who: string, text: string | null, details?: SampleDetails];

/**
 * The word tea has to stay behind another scene, because the post with nine pictures removes it
 * together with the space in front of it. As the first word it would not match, and that post
 * would show ten.
 */
const TEN = 'railway temple waterfall mekong karst coffee noodles weaving lanterns tea';

/**
 * The parts are joined without a separator, and the final line break parts one repeat from the
 * next. One round is about 130 characters, so twenty give about 2,600, enough for the long post to
 * be cut to exactly 2,000. That cut is made on a spread array and so counts code points, not
 * UTF-16 units.
 */
const DIARY = [
  '到老挝的第一个月，我每天记一件小事。',
  '清晨五点半，布施的队伍从门口经过，房东阿姨教我把糯米饭捏成小团。',
  '中午在市场问价钱，把“两万”说成了“两千”，卖菜的姐姐笑着多给了我一把薄荷。',
  '傍晚去湄公河边散步，对岸的灯一盏一盏亮起来。',
  '晚上复习六个声调，隔壁的猫听得睡着了。\n',
].join('');

/**
 * Keep the count even. The writer goes by turn % 8 and the language by turn % 2, so with eight
 * people each gets the same isLao in every round: jiani at turns 0 and 8 gets false, oudom at 1
 * and 9 gets true. With an odd count they would swap languages each round.
 */
const NEIGHBOURS = 'jiani oudom mingxuan ketsana xiaoman kongkeo kaiwen latsamy'.split(' ');

/** The days of a challenge, told by the neighbours in turn. */
const round = (count: number, line: (day: number, isLao: boolean) => string): SampleComment[] =>
  Array.from({ length: count }, (_, turn) => [
    NEIGHBOURS[turn % NEIGHBOURS.length] ?? '',
    line(turn + 1, turn % 2 === 1),
  ]);

/**
 * Gives 23 comments directly under the post: twenty from the challenge, then three more. The
 * deleted one by boyang still carries a reply, and the one by khamla has 23 replies, so both
 * levels have a long list.
 */
const PHRASE_COMMENTS: SampleComment[] = [
  ...round(20, (day, isLao) =>
    isLao ? `ມື້ທີ ${day}: 慢慢来 ແປວ່າ ຄ່ອຍໆເຮັດ.` : `第 ${day} 天打卡：ແຊບຫຼາຍ，很好吃！`,
  ),
  ['boyang', null, [['naly', 'ບໍ່ເປັນຫຍັງ, ໃຜກໍເຄີຍຂຽນຜິດ.']]],
  [
    'khamla',
    'ມານັບເລກນຳກັນ! 我们一起数数吧，一人一个。',
    round(23, (count, isLao) => (isLao ? `${count}! ຕໍ່ໄປແມ່ນໃຜ?` : `${count}！下一位。`)),
  ],
  ['yuhang', '我的是 ໄປໃສມາ，见面就问“去哪儿了”，和我奶奶一模一样。'],
];

/**
 * The position sets the age and, for posts without a moderation, the number of likes. An insertion
 * makes every post after it older and changes its likes. The last entry is at turn 44, past the
 * 41.9 of the last own post, and so stays the oldest sample.
 */
export const OTHERS_POSTS: SamplePost[] = [
  [
    'dalavanh',
    '今天我第一次自己做米线。我很喜欢吃辣，所以放了三个辣椒，现在我很热情。\n\n#每日一句挑战 #求纠正',
    {
      name: 'noodles',
      scenes: 'noodles',
      altTexts: ['一碗加了鸡蛋和葱花的米线'],
      place: 'ວຽງຈັນ · ຕະຫຼາດເຊົ້າ',
      comments: [
        [
          'yuhan',
          '哈哈，应该是“我很热”。“热情”是说对人很友好。',
          [
            ['dalavanh', '谢谢！那我很热，你很热情。'],
            ['yuhan', '满分！'],
          ],
        ],
      ],
    },
  ],
  [
    'yuhan',
    '你学会的第一句老挝语是什么？我的是 ບໍ່ເປັນຫຍັງ，没关系。一天能用二十次。',
    { name: 'phrases', comments: PHRASE_COMMENTS },
  ],
  [
    'xinyi',
    '从昆明坐火车到万象，一路上舍不得眨眼。',
    { name: 'journey', scenes: TEN, place: '中老铁路' },
  ],
  [
    'haoran',
    'ມື້ນີ້ຂ້ອຍໄປຕະຫຼາດ ຊື້ໝາສອງກິໂລ. ແຊບຫຼາຍ!',
    {
      name: 'market',
      comments: [
        ['naly', 'ໝາ ແປວ່າ 狗 ເດີ 😂 ເຈົ້າຊິເວົ້າວ່າ ໝາກໄມ້ (水果) ແມ່ນບໍ?', [['haoran', '是水果！是水果！']]],
      ],
    },
  ],
  ['naly', 'ຕາເວັນຕົກຢູ່ແຄມຂອງ ງາມທຸກມື້ ບໍ່ເຄີຍຊ້ຳກັນ.', { scenes: 'mekong karst' }],
  [
    'hejing',
    '琅勃拉邦的一天。',
    {
      name: 'day',
      scenes: 'temple waterfall lanterns',
      captions: ['早上：ວັດ，寺庙', '下午：ນ້ຳຕົກຕາດ，瀑布', '晚上：ຕະຫຼາດກາງຄືນ，夜市'],
      place: '琅勃拉邦',
    },
  ],
  ['malaythong', null, { name: 'wordless', scenes: 'weaving coffee temple' }],
  ['siyuan', [...DIARY.repeat(20)].slice(0, 2000).join(''), { name: 'diary' }],
  [
    'somphone',
    '我想问你一下：你可以吻我的问题吗？\n#发音求纠正',
    { comments: [['zimo', '是“回答我的问题”。还有，“问”是第四声，第三声就成“吻”啦！']] },
  ],
  ['ruoxi', '周末去万荣，山像从水墨画里走出来的。', { scenes: 'karst mekong waterfall coffee' }],
  ['khamla', 'ສະເພາະໝູ່ໆ: ຂ້ອຍເສັງ HSK 4 ຜ່ານແລ້ວ! 🎉', { name: 'exam', visibility: 'followers' }],
  ['yuhang', '老家的茶山，想寄一点给万象的朋友。', { scenes: 'tea lake karst lanterns railway' }],
  ['thongdy', 'ຮູບຈາກໂທລະສັບໜ່ວຍເກົ່າ, ບໍ່ຮູ້ວ່າຍັງເປີດໄດ້ບໍ.', { name: 'broken', scenes: 'lost temple' }],
  ['junjie', '桥修到第九个墩子了，发九张照片庆祝一下。', { scenes: TEN.replace(' tea', '') }],
  ['pany', 'ສະບາຍດີທຸກຄົນ! 大家好，我是新来的。'],
  ['shiqi', '只给关注我的朋友看：下个月搬去万象。', { name: 'moving', visibility: 'followers' }],
  [
    'anousone',
    '我昨天买了一个书，很有意思。',
    { comments: [['wanqing', '书要用“本”：一本书。别灰心，量词我们小时候也常错。']] },
  ],
  [
    'jiani',
    'ຂ້ອຍມັກກິນເຂົ້າໜຽວ ກັບ ຕຳໝາກຫຸ່ງ ບໍ່ເຜັດຫຼາຍ.',
    { comments: [['bounmy', 'ຖືກແລ້ວ! ເວລາສັ່ງໃຫ້ບອກວ່າ “ໃສ່ໝາກເຜັດໜ່ວຍດຽວ”.']] },
  ],
  ['bounmy', 'ກາເຟປາກຊ່ອງຈອກທຳອິດຂອງມື້.', { scenes: 'coffee', place: 'ປາກເຊ' }],
  ['zimo', '洱海边背单词，效率为零，心情满分。', { scenes: 'lake', place: '大理 · 洱海' }],
  [
    'vilayvanh',
    '我比我姐姐很高。',
    { comments: [['mingxuan', '“比”字句里不用“很”：我比我姐姐高。']] },
  ],
  ['wanqing', '老挝语的元音有的写在前面，有的写在头上，像在玩捉迷藏。'],
  ['viengxay', 'ລົດໄຟອອກແປດໂມງ. 昆明，我来了！', { scenes: 'railway' }],
  [
    'kaiwen',
    'ເຮືອນຂ້ອຍຢູ່ໄກ່ໂຮງຮຽນ.',
    { comments: [['ketsana', 'ໄກ່ ແມ່ນ 鸡, ໄກ ແມ່ນ 远, ໃກ້ ແມ່ນ 近. ລະວັງວັນນະຍຸດເດີ!']] },
  ],
  ['bouavanh', 'ສິ້ນຜືນນີ້ແມ່ຕ່ຳໃຫ້ ໃຊ້ເວລາສອງເດືອນ.', { scenes: 'weaving' }],
  ['xiaoman', '第一次参加拴线仪式，手腕上全是祝福。'],
  [
    'kongkeo',
    '我今天晚上要吃睡觉。',
    { comments: [['qiuyue', '是水饺（shuǐjiǎo）吧？吃完再睡觉（shuìjiào）。']] },
  ],
  ['yifan', '元宵节快乐！猜个灯谜：一口咬掉牛尾巴。', { scenes: 'lanterns' }],
  ['oudom', 'ມີໃຜຢາກຝຶກເວົ້ານຳກັນວັນເສົານີ້ບໍ?'],
  ['mingxuan', '光西瀑布的水真的是这个颜色，没加滤镜。', { scenes: 'waterfall' }],
  ['ketsana', '“马马虎虎”里面没有马，也没有老虎。中文太奇怪了。'],
  ['boyang', '今天终于听懂了突突车司机说的价钱。'],
  ['saysana', 'ບຸນທາດຫຼວງປີນີ້ຄົນຫຼາຍແທ້.', { scenes: 'temple lanterns' }],
  ['qiuyue', 'ຂອບໃຈຫຼາຍໆ 是我说得最标准的一句。'],
  ['khamphone', 'ຂຽນຕົວ 赢 ສິບເທື່ອແລ້ວ ຍັງບໍ່ຊະນະມັນຈັກເທື່ອ.'],
  ['shuyao', null, { scenes: 'tea' }],
  ['latsamy', '我的中文老师说我的声调像唱歌。这是表扬吗？'],
  ['liwei', '泼水节的经验：手机一定要套袋子。'],
  ['somchai', 'ຫາປາຢູ່ນ້ຳຂອງ ໄດ້ແຕ່ຮູບ ບໍ່ໄດ້ປາ.', { scenes: 'mekong' }],
  ['meilin', '学了三个月，终于能读懂路牌了。'],
  ['amphone', 'ຄຳໃໝ່ມື້ນີ້: 朋友 ແປວ່າ ໝູ່.'],
  ['chenxi', '万象的法棍三明治，谁吃谁知道。'],
  ['keo', 'ຝົນຕົກໝົດມື້ ເລີຍຢູ່ເຮືອນຮຽນພິນອິນ.'],
  ['dawei', '便宜机票，快来私信我。', { name: 'blocked' }],
  ['lulu', '大家好！这是我的第一条动态。', { name: 'oldest' }],
];

/**
 * Chinese, Lao and, for some, a scene. The list runs from the newest page to the first, so the
 * page number counts down: with 17 entries, turn 0 is page 17 and turn 16 is page 1. An entry
 * added at the top leaves the other page numbers alone.
 */
const NOTEBOOK = [
  ['谢谢', 'ຂອບໃຈ', 'coffee'],
  ['朋友', 'ໝູ່'],
  ['火车', 'ລົດໄຟ', 'railway'],
  ['好吃', 'ແຊບ', 'noodles'],
  ['老师', 'ຄູ'],
  ['瀑布', 'ນ້ຳຕົກຕາດ', 'waterfall'],
  ['明天', 'ມື້ອື່ນ'],
  ['茶', 'ຊາ', 'tea'],
  ['市场', 'ຕະຫຼາດ'],
  ['山', 'ພູ', 'karst'],
  ['家', 'ເຮືອນ'],
  ['灯笼', 'ໂຄມໄຟ', 'lanterns'],
  ['下雨', 'ຝົນຕົກ'],
  ['湖', 'ໜອງ', 'lake'],
  ['书', 'ປຶ້ມ'],
  ['慢慢来', 'ຄ່ອຍໆເຮັດ'],
  ['你好', 'ສະບາຍດີ'],
];

/** Of the sign-in account that learns Chinese. */
export const OWN_POSTS: SamplePost[] = [
  [
    'manivanh',
    '我今天在湄公河看见了太阳下班。\n#每日一句挑战',
    {
      name: 'own',
      scenes: 'mekong',
      comments: [
        ['xiaoyu', '“太阳下班”太可爱了！一般说“太阳下山”。', [['manivanh', '记住了，谢谢！']]],
      ],
    },
  ],
  [
    'manivanh',
    'ຮູບຈາກຫຼວງພະບາງ.',
    { name: 'pending', scenes: 'temple weaving', moderation: 'pending' },
  ],
  ['manivanh', '给朋友们：周六一起喝咖啡吗？', { scenes: 'coffee', visibility: 'followers' }],
  ['manivanh', 'ຂາຍປຶ້ມມືສອງ ໂທຫາຂ້ອຍໄດ້ເລີຍ.', { moderation: 'rejected' }],
  ['manivanh', 'ໃຜມີຂໍ້ສອບປີກາຍແດ່?', { moderation: 'restricted' }],
  ['manivanh', '写错了。', { name: 'deleted', deleted: true }],
  ...NOTEBOOK.map(
    ([zh, lo, scenes], turn): SamplePost => [
      'manivanh',
      `生词本第 ${NOTEBOOK.length - turn} 页：${zh}，${lo}`,
      scenes ? { scenes } : {},
    ],
  ),
];
