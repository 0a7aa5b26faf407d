/*
 * Builds two Lao lesson drafts from a shared store of materials: a greeting lesson that mixes many
 * kinds of section, and a long review of cards. The words, sentences and letters are looked up in
 * the store by their exact spelling, so the spellings here have to match those it holds. Small
 * local helpers turn these materials into letter and dialogue items, which are then laid out in
 * reading order. The review takes whatever the store lists and cuts it into groups by position.
 */
import type { DialogueRole } from '../../../../src/learning/content/lessonRecords';
import { laoSyllable } from '../lao/syllables';
import type { Material, Materials } from '../materials';
import { cards, type ItemDraft, type LessonDraft, listed, section, text } from './course';
import { exercise, pickWhatIsHeard, type Question } from './exercises';

/**
 * The three pieces join without a line break, so the introduction reaches the reader as one run of
 * text.
 */
const INTRODUCTION =
  '在老挝，见面时双手合十，微微低头，说一声 ສະບາຍດີ。这句话从早到晚都能用，对长辈、朋友和陌生人都合适。' +
  '老挝语没有词形变化，动词不分时态，名词不分单复数；在句尾加上 ບໍ，陈述句就成了问句。' +
  '学完这一课，你就能和刚认识的人打招呼、问名字，再好好地道个别。';

/**
 * Answers count from 1: the answer 1 here is the first option, ບໍ, as the explanation confirms.
 * The last option is null and carries no text.
 */
const QUESTIONS: Question[] = [
  {
    type: 'single_choice',
    sound: null,
    prompt: '想把一句话变成问句，句尾加什么？',
    options: ['ບໍ', 'ແດ່', null],
    answer: 1,
    explanation: 'ບໍ 相当于汉语的“吗”；ແດ່ 用来表示客气。',
  },
];

/** Several screens long, with something of all that the standard reader shows. */
export function greetingLesson(materials: Materials): LessonDraft {
  const sentence = (display: string) => materials.get('lo_sentence', display);
  const word = (display: string) => materials.get('lo_word', display);
  // Each pair is a syllable and its hint, and either may be null. A null syllable gives a null
  // material, so [null, null] still yields an example, with nothing in it; a letter called without
  // pairs gets an empty list.
  const letter = (display: string, ...examples: [string | null, string | null][]): ItemDraft => ({
    type: 'letter',
    material: materials.get('lo_letter', display),
    examples: examples.map(([syllable, hint]) => ({
      material: syllable ? laoSyllable(materials, syllable) : null,
      hint,
    })),
  });
  // Each line names its speaker by the key of a role, and nothing here checks that the key is
  // among the roles. The lines keep the order of the arguments.
  const dialogue = (roles: DialogueRole[], ...lines: [string, Material][]): ItemDraft => ({
    type: 'dialogue',
    roles,
    lines: lines.map(([roleKey, material]) => ({ roleKey, material })),
  });
  const drawnOut = '元音拖长，像“啊——”。';
  // The second word has no sound, and so its question has none.
  const listening = pickWhatIsHeard([word('ຂອບໃຈ'), word('ວັດ')]);
  return {
    title: '问好',
    description: '打招呼、问名字、说再见。',
    unordered: true,
    sections: [
      { ...section('introduction', '本课要点', [text(INTRODUCTION)]), description: '大约十分钟。' },
      // The last of these words is archived.
      section(
        'knowledge',
        '生词',
        cards(listed(materials, 'lo_word', 'ສະບາຍດີ ຂອບໃຈ ຂ້ອຍ ເຈົ້າ ລາກ່ອນ ວັດ ໂທລະເລກ')),
      ),
      section('knowledge', '字母', [
        letter('ສ'),
        letter('້'),
        letter('າ', ['ມາ', drawnOut], ['ປາ', drawnOut]),
        letter('ະ', ['ຈະ', '短促地收住。'], ['ກັນ', '后面有韵尾时写在上面。'], [null, null]),
      ]),
      section('example', '对话', [
        dialogue(
          [
            { key: 'lin', name: '小林', audioRole: 'female' },
            { key: 'noy', name: '阿诺', audioRole: 'male' },
            { key: 'teacher', name: '老师', audioRole: 'female' },
          ],
          ['lin', sentence('ເຈົ້າຊື່ຫຍັງ?')],
          ['noy', sentence('ຂ້ອຍຊື່ນ້ອຍ')],
          ['teacher', sentence('ຍິນດີທີ່ໄດ້ຮູ້ຈັກ')],
        ),
        text('从寺庙出来，两人又在路上遇见了。'),
        dialogue(
          [
            { key: 'lin', name: '小林' },
            { key: 'noy', name: '阿诺' },
          ],
          ['lin', sentence('ເຈົ້າມາຈາກໃສ?')],
          ['noy', word('ວັດ')],
        ),
      ]),
      section('practice', '练一练', [
        exercise('lao greetings', [...listening, ...QUESTIONS], { allowedStarts: 3 }),
      ]),
      section('custom', '', [
        text('进寺庙要脱鞋，向僧人问好时双手举得更高一些。', 'scene-temple'),
        text('合十礼在老挝语里叫 ນົບ。', 'lost'),
      ]),
      section('summary', '小结', cards([sentence('ເຈົ້າສະບາຍດີບໍ?'), sentence('ຂ້ອຍສະບາຍດີ, ຂອບໃຈ')])),
    ],
  };
}

export function wordListLesson(materials: Materials): LessonDraft {
  // Words come first, then sentences, then syllables, so the later kinds appear only as far as the
  // words leave room among the two hundred places.
  const all = [
    materials.ofType('lo_word'),
    materials.ofType('lo_sentence'),
    materials.ofType('lo_syllable'),
  ].flat();
  // Ten groups of twenty: group 0 takes positions 0 to 19, group 9 takes 180 to 199. With fewer
  // materials slice does not fail; the last groups just come out short or empty.
  return {
    title: '总复习：两百个词句',
    sections: Array.from({ length: 10 }, (_, group) =>
      section('knowledge', `第 ${group + 1} 组`, cards(all.slice(group * 20, (group + 1) * 20))),
    ),
  };
}
