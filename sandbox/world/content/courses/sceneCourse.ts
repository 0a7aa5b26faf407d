// The staged course of situational dialogues: Xiaolin's first days in Laos, and a last scene of
// lessons that each lack something.
import type { DialogueRole } from '../../../../src/learning/content/lessonRecords';
import { laoSentence } from '../lao/addLao';
import { type Material, type Materials, rowsOf } from '../materials';
import {
  type CourseDraft,
  cards,
  type ItemDraft,
  type LessonDraft,
  listed,
  type Picture,
  section,
  text,
  wordsOf,
} from './course';

/**
 * What one talk needs to become a lesson. The note and the picture end up together in the closing
 * tip, and the partner's name is given to the role that answers the guest.
 */
interface Talk {
  title: string;
  partner: string;
  note: string;
  picture: Picture;
  /** A row a line, in turns: its words | its Chinese. */
  lines: string;
}

/**
 * Blanks mark where words begin and end, since the displayed Lao closes them up again; punctuation
 * stands apart as a token of its own. The first row of a talk belongs to the guest and the
 * speakers alternate from there, so inserting one row swaps the speakers of all rows after it. The
 * order of the talks is the order of their lessons, which has to agree with the units in
 * sceneCourse. With satisfies the keys stay known to the compiler, so TALKS.market can be used
 * directly.
 */
const TALKS = {
  market: {
    title: '买芒果',
    partner: '摊主',
    note: '价钱以“千”来数：两万说成“二十千”。还价时笑一笑，比什么都管用。',
    picture: 'scene-weaving',
    lines: `
      ໝາກມ່ວງ ນີ້ ຫວານ ບໍ ? | 这芒果甜吗？
      ຫວານ ຫຼາຍ , ມາ ຈາກ ຫຼວງພະບາງ | 很甜，是琅勃拉邦来的。
      ອັນ ນີ້ ລາຄາ ເທົ່າໃດ ? | 这个多少钱？
      ຊາວ ພັນ ກີບ | 两万基普。
      ຫຼຸດ ໜ້ອຍໜຶ່ງ ໄດ້ ບໍ ? | 可以便宜一点儿吗？
      ເຈົ້າ ເວົ້າ ພາສາ ລາວ ດີ , ສິບ ຫ້າ ພັນ ກີບ | 你老挝话说得好，一万五吧。
      ຂອບໃຈ , ມື້ອື່ນ ຂ້ອຍ ມາ ໃໝ່ | 谢谢，我明天再来。`,
  },
  noodles: {
    title: '来一碗米粉',
    partner: '老板娘',
    note: '用 ຂໍ 开头、ແດ່ 结尾，点菜最客气。老挝人说的“一点儿辣”，要当心。',
    picture: 'scene-mekong',
    lines: `
      ຂໍ ເຝີ ຖ້ວຍ ໜຶ່ງ ແດ່ | 请给我一碗米粉。
      ເຈົ້າ ກິນ ເຜັດ ໄດ້ ບໍ ? | 你能吃辣吗？
      ໃສ່ ໝາກເຜັດ ໜ້ອຍໜຶ່ງ | 放一点儿辣椒。
      ແຊບ ບໍ ? | 好吃吗？
      ແຊບ , ເຜັດ ຫຼາຍ ! | 好吃，太辣了！
      ຂ້ອຍ ໃສ່ ໜ້ອຍໜຶ່ງ ເດີ | 我只放了一点儿啊。
      ຂໍ ນ້ຳ ສາມ ຈອກ ແດ່ | 请给我三杯水。`,
  },
  station: {
    title: '买火车票',
    partner: '售票员',
    note: '从万象到琅勃拉邦，动车大约两个小时。买票要带护照。',
    picture: 'scene-railway',
    lines: `
      ຂ້ອຍ ຢາກ ໄປ ຫຼວງພະບາງ | 我想去琅勃拉邦。
      ໄປ ຈັກ ຄົນ ? | 几个人去？
      ສອງ ຄົນ , ລົດໄຟ ອອກ ຈັກ ໂມງ ? | 两个人，火车几点开？
      ລົດໄຟ ອອກ ເກົ້າ ໂມງ | 火车九点开。
      ຂໍ ຊື້ ປີ້ ແດ່ | 我要买票。
      ໄດ້ ແລ້ວ , ໂຊກດີ ເດີ | 好了，一路顺风啊。`,
  },
  clinic: {
    title: '我头疼',
    partner: '医生',
    note: '哪里疼，就说“ເຈັບ＋哪里”。吃药和吃饭是同一个 ກິນ。',
    picture: 'scene-temple',
    lines: `
      ທ່ານໝໍ , ຂ້ອຍ ເຈັບ ຫົວ | 医生，我头疼。
      ເຈັບ ຈັກ ມື້ ແລ້ວ ? | 疼几天了？
      ສອງ ມື້ ແລ້ວ | 两天了。
      ເຈົ້າ ດື່ມ ກາເຟ ຈັກ ຈອກ ? | 你喝了几杯咖啡？
      ຫົກ ຈອກ , ກາເຟ ລາວ ແຊບ ຫຼາຍ | 六杯，老挝咖啡太好喝了。
      ກິນ ຢາ ນີ້ , ແລ້ວ ດື່ມ ນ້ຳ ເດີ | 把这药吃了，然后喝水吧。`,
  },
  guestHouse: {
    title: '找个房间',
    partner: '店主',
    note: 'ມີ 就是“有”。进门之前，记得把鞋留在台阶上。',
    picture: 'scene-mekong',
    lines: `
      ມີ ຫ້ອງ ຫວ່າງ ບໍ ? | 有空房间吗？
      ມີ , ເຈົ້າ ຢູ່ ຈັກ ມື້ ? | 有，你住几天？
      ຂ້ອຍ ຢູ່ ສາມ ມື້ | 我住三天。
      ຫ້ອງ ນີ້ ຢູ່ ໃກ້ ແມ່ນ້ຳຂອງ | 这间房靠着湄公河。
      ງາມ ຫຼາຍ ! ຂ້ອຍ ຢາກ ຢູ່ ສິບ ມື້ | 真美！我想住十天。
      ຍິນດີ ຫຼາຍ | 非常欢迎。`,
  },
} satisfies Record<string, Talk>;

/**
 * The keys 'guest' and 'host' are the ones that inTurns writes into its lines, so they must change
 * together.
 */
const GUEST: DialogueRole = { key: 'guest', name: '小林', audioRole: 'female' };
/**
 * The key stays 'host' whatever the name, so a dialogue has room for one such partner.
 */
const host = (name: string): DialogueRole => ({ key: 'host', name, audioRole: 'male' });

/**
 * A sentence whose display is already in the store comes back as that same material, with the
 * Chinese it had first. This is why a talk can be spoken again for another lesson without adding
 * its sentences twice.
 */
const spoken = (materials: Materials, lines: string): Material[] =>
  rowsOf(lines).map(([words = '', chinese = '']) => laoSentence(materials, words, chinese));

/**
 * Even turns go to the guest and odd ones to the host: of seven sentences the guest says turns 0,
 * 2, 4 and 6, the host 1, 3 and 5.
 */
const inTurns = (partner: string, sentences: Material[]): ItemDraft => ({
  type: 'dialogue',
  roles: [GUEST, host(partner)],
  lines: sentences.map((material, turn) => ({ roleKey: turn % 2 ? 'host' : 'guest', material })),
});

/**
 * The dialogue and the word cards are made from the same sentences, so the cards follow any change
 * to the talk's lines.
 */
function talkLesson(materials: Materials, talk: Talk): LessonDraft {
  const sentences = spoken(materials, talk.lines);
  return {
    title: talk.title,
    sections: [
      section('example', '对话', [inTurns(talk.partner, sentences)]),
      section('knowledge', '词语', cards(wordsOf(sentences))),
      section('custom', '小贴士', [text(talk.note, talk.picture)]),
    ],
  };
}

/**
 * Eight lessons, each out of the ordinary in its own way: two dialogues in one lesson, a speaker
 * without a role, sentences short of a sound or a meaning, cards or text alone, a forbidden
 * lesson, and a very long one.
 */
function oddLessons(materials: Materials): LessonDraft[] {
  // The lack is written into the material itself, which is the one kept in the store, so it shows
  // wherever that sentence is used afterwards. Without a lack, Object.assign gets undefined and
  // changes nothing.
  const say = (words: string, chinese: string, lack?: Partial<Material>) =>
    Object.assign(laoSentence(materials, words, chinese), lack);
  const linesOf = ({ lines }: Talk) => spoken(materials, lines);
  // One example section with an empty title holds all the items.
  const only = (title: string, items: ItemDraft[]): LessonDraft => ({
    title,
    sections: [section('example', '', items)],
  });
  // The five talks have 7, 7, 6, 6 and 6 lines, 32 in all. The last lesson doubles them to 64 and
  // cuts them at 60, so most of its sentences occur twice and a material does not identify a line
  // there.
  const everything = Object.values(TALKS).flatMap(linesOf);
  // In the tea scene 'neighbour' matches none of the roles and the mother has no audioRole. In the
  // phone call, the sentence given an empty Chinese text has its meanings replaced by an empty
  // list, which differs from a list holding one empty string.
  return [
    {
      title: '一个上午',
      sections: [
        section('example', '在早市', [inTurns('摊主', linesOf(TALKS.market))]),
        section('example', '在米粉店', [inTurns('老板娘', linesOf(TALKS.noodles))]),
      ],
    },
    only('三个人喝茶', [
      {
        type: 'dialogue',
        roles: [GUEST, host('阿诺'), { key: 'mother', name: 'ແມ່' }],
        lines: [
          { roleKey: 'guest', material: say('ສະບາຍດີ ທຸກ ຄົນ', '大家好。') },
          { roleKey: 'host', material: say('ລາວ2 ເປັນ ໝູ່ ຂ້ອຍ', '他是我的朋友。') },
          { roleKey: 'mother', material: say('ມາ ດື່ມ ຊາ ກັນ', '一起来喝茶吧。') },
          { roleKey: 'neighbour', material: say('ມີ ກາເຟ ບໍ ?', '有咖啡吗？') },
        ],
      },
    ]),
    only('雨天的电话', [
      inTurns('阿诺', [
        say('ເຈົ້າ ຢູ່ ໃສ ?', '你在哪里？'),
        say('ຂ້ອຍ ຢູ່ ຕະຫຼາດ', '我在市场。'),
        say('ຝົນ ຕົກ ບໍ ?', '下雨了吗？', { audio: 'unavailable' }),
        say('ຝົນ ຕົກ ຫຼາຍ', '', { meanings: [] }),
        say('ມາ ໃໝ່ ແດ່', '请再来。', { availability: 'disabled' }),
        say('ມື້ອື່ນ ພົບ ກັນ ໃໝ່ ເດີ', '明天再见啊。'),
      ]),
    ]),
    only('救急的几句话', [
      ...cards(listed(materials, 'lo_sentence', 'ຊ່ວຍຂ້ອຍແດ່ ຫ້ອງນ້ຳຢູ່ໃສ? ກະລຸນາເວົ້າຊ້າໆແດ່')),
      ...cards(listed(materials, 'lo_word', 'ໂຮງໝໍ ຂໍໂທດ')),
    ]),
    only('从一数到五', [
      ...cards(listed(materials, 'lo_word', 'ໜຶ່ງ ສອງ ສາມ ສີ່ ຫ້າ')),
      text('ສາມ、ສີ່ 和汉语的“三”“四”很像，并非巧合。'),
    ]),
    only('出发之前', [text('老挝人说话轻，也不着急。慢慢说就好。')]),
    { ...only('尚未开放的一课', [inTurns('阿诺', linesOf(TALKS.clinic))]), forbidden: true },
    only('整整一天', [inTurns('阿诺', [...everything, ...everything].slice(0, 60))]),
  ];
}

export function sceneCourse(materials: Materials): CourseDraft {
  // The talks come first, so their sentences are written up by the time oddLessons asks for some
  // of them again.
  const talks = Object.values(TALKS).map((talk) => talkLesson(materials, talk));
  const odd = oddLessons(materials);
  // The lesson counts of the units add up to the list of lessons: five units of one talk each,
  // then one for the eight odd lessons, 13 in all. The odd count follows its list by itself, but a
  // new talk in TALKS also needs a place among the units.
  return {
    key: 'lao-scenes',
    language: 'lo',
    presentationKind: 'situational_dialogue',
    title: '老挝语生活场景',
    subtitle: '市场、米粉店、车站、诊所和客栈',
    cover: 'scene-mekong',
    unordered: true,
    stages: [
      {
        title: '吃与买',
        units: [
          { title: '早市', lessonCount: 1 },
          { title: '米粉店 ຮ້ານເຝີ', lessonCount: 1 },
        ],
      },
      {
        title: '在路上',
        units: [
          { title: '火车站', lessonCount: 1, namesLostLesson: true },
          { title: '诊所', lessonCount: 1 },
          { title: '客栈 Guesthouse', lessonCount: 1 },
          { title: '零零碎碎', lessonCount: odd.length },
        ],
      },
    ],
    lessons: [...talks, ...odd],
  };
}
