/*
 * Writes down the drafts of the Lao courses, taught in Chinese. Plain and dialogue lessons are
 * kept as text tables, one row a lesson, and helpers look up the sentences in the shared materials
 * and derive the word cards from them. The alphabet, the scenes and some single lessons come from
 * their own builders.
 */
import { type Materials, rowsOf } from '../materials';
import { alphabetLessons } from './alphabetLessons';
import {
  type CourseDraft,
  cards,
  type LessonDraft,
  type Picture,
  section,
  text,
  wordsOf,
} from './course';
import { greetingLesson, wordListLesson } from './laoLessons';
import { sceneCourse } from './sceneCourse';

/**
 * Splits at a slash with spaces around it, not at spaces as listed does, because a sentence may
 * contain a space, as “ໄດ້, ສິບຫ້າພັນກີບ” does.
 */
const sentences = (materials: Materials, displays: string) =>
  displays.split(' / ').map((display) => materials.get('lo_sentence', display));

/** A row a lesson: its title | a note | its sentences. */
function standardLessons(materials: Materials, table: string): LessonDraft[] {
  return rowsOf(table).map(([title = '', note = '', displays = '']) => {
    const examples = sentences(materials, displays);
    // The new words are not written in the table: wordsOf collects them from the parts of the
    // sentences, in order of first use, so a word that both sentences share gets one card.
    return {
      title,
      sections: [
        section('introduction', '本课要点', [text(note)]),
        section('knowledge', '生词', cards(wordsOf(examples))),
        section('example', '例句', cards(examples)),
      ],
    };
  });
}

/** A row a lesson: its title | its picture | whom one talks to | a note | the lines, in turns. */
function dialogueLessons(materials: Materials, table: string): LessonDraft[] {
  return rowsOf(table).map(([title = '', picture, partner = '', note = '', displays = '']) => {
    const spoken = sentences(materials, displays);
    // The keys must match the roleKey of the lines, through which spokenBy finds the audioRole and
    // picks the voice.
    const roles = [
      { key: 'guest', name: '小林', audioRole: 'female' },
      { key: 'host', name: partner, audioRole: 'male' },
    ];
    // Turns alternate from 0, so the guest opens each dialogue; five lines go guest, host, guest,
    // host, guest. A row therefore has to begin with the guest's line.
    const lines = spoken.map((material, turn) => ({
      roleKey: turn % 2 ? 'host' : 'guest',
      material,
    }));
    // The cast to Picture is unchecked, so a misspelt scene in a row passes the compiler.
    return {
      title,
      sections: [
        section('example', '对话', [{ type: 'dialogue', roles, lines }]),
        section('knowledge', '词语', cards(wordsOf(spoken))),
        section('custom', '小贴士', [text(note, picture as Picture)]),
      ],
    };
  });
}

export function laoCourses(materials: Materials): CourseDraft[] {
  // The basics hold five lessons, which a unit size of 3 splits into units of three and two. The
  // last of them has no sections, and the proverbs course has no lessons, so readers must cope
  // with both being empty.
  return [
    {
      key: 'lao-basics',
      language: 'lo',
      title: '老挝语入门',
      subtitle: '从一句问候开始',
      cover: 'scene-mekong',
      unitSize: 3,
      lessons: [
        greetingLesson(materials),
        ...standardLessons(
          materials,
          `我和家人 | 修饰语放在后面：“我的妈妈”说成“妈妈＋我”。 | ແມ່ຂ້ອຍເປັນນາຍຄູ / ລາວເປັນໝູ່ຂ້ອຍ
          请人帮忙 | 句尾的 ແດ່ 让请求听起来更客气。 | ຊ່ວຍຂ້ອຍແດ່ / ກະລຸນາເວົ້າຊ້າໆແດ່`,
        ),
        wordListLesson(materials),
        { title: '泼水节（筹备中）', sections: [] },
      ],
    },
    {
      key: 'lao-alphabet',
      language: 'lo',
      presentationKind: 'alphabet_reading',
      title: '老挝语字母',
      subtitle: '认字母，拼音节',
      cover: 'scene-weaving',
      lessons: alphabetLessons(materials),
    },
    sceneCourse(materials),
    {
      key: 'lao-dialogues',
      language: 'lo',
      presentationKind: 'situational_dialogue',
      title: '在老挝的第一周',
      subtitle: '交朋友、逛市场、坐火车',
      cover: 'scene-temple',
      lessons: dialogueLessons(
        materials,
        `初次见面 | scene-temple | 阿诺 | 问好时双手合十，微微低头。 | ເຈົ້າຊື່ຫຍັງ? / ຂ້ອຍຊື່ນ້ອຍ / ຍິນດີທີ່ໄດ້ຮູ້ຈັກ / ເຈົ້າມາຈາກໃສ? / ຂ້ອຍມາຈາກຈີນ
        在早市 | scene-weaving | 摊主 | 价钱以“千”来数：两万说成“二十千”。 | ອັນນີ້ລາຄາເທົ່າໃດ? / ຊາວພັນກີບ / ຫຼຸດໜ້ອຍໜຶ່ງໄດ້ບໍ? / ໄດ້, ສິບຫ້າພັນກີບ
        在火车站 | scene-railway | 售票员 | 从万象到琅勃拉邦，动车大约两个小时。 | ລົດໄຟອອກຈັກໂມງ? / ລົດໄຟອອກເກົ້າໂມງ / ຂໍຊື້ປີ້ແດ່`,
      ),
    },
    { key: 'lao-proverbs', language: 'lo', title: '老挝谚语', lessons: [] },
  ];
}
