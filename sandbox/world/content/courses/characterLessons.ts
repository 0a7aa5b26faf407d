/*
 * Drafts the lessons of a course on Chinese characters, with titles in Chinese and Lao. Most come
 * from one inner function that joins characters, words made with them and a listening exercise;
 * the counting lesson is written out with cards alone.
 */
import { type Material, Materials } from '../materials';
import { cards, type LessonDraft, listed, section, text } from './course';
import { exercise, pickWhatIsHeard } from './exercises';

const MEETING = '认一认 · ຮູ້ຈັກຕົວໜັງສື';

export function characterLessons(materials: Materials): LessonDraft[] {
  const characters = (displays: string) => listed(materials, 'zh_hanzi', displays);

  // The words in displays fill the example cards, and the first three at most are asked about: “入口
  // 出口” gives two questions with two options each. The exercise's id comes from the title, so
  // equal titles would share an id.
  function lesson(title: string, taught: Material[], displays: string): LessonDraft {
    const words = listed(materials, 'zh_word', displays);
    return {
      title,
      sections: [
        section('introduction', '学习目标 · ເປົ້າໝາຍ', [
          text('看字形，听读音，再跟着笔顺写一遍。\nເບິ່ງຮູບຕົວໜັງສື ຟັງສຽງ ແລ້ວຂຽນຕາມລຳດັບເສັ້ນ.'),
        ]),
        section('knowledge', MEETING, cards(taught)),
        section('example', '组词 · ປະກອບຄຳ', cards(words)),
        section('practice', '听一听 · ຟັງສຽງ', [
          exercise(title, pickWhatIsHeard(words.slice(0, 3)), { passPercent: null }),
        ]),
      ],
    };
  }

  // Apart from the published characters, all of which have stroke data.
  const undrawn = new Materials().add({
    type: 'zh_hanzi',
    display: '面',
    romanization: 'miàn',
    spoken: 'mian4',
    meanings: ['ໝີ່', 'ໜ້າ'],
  });
  // The undrawn character is put in by hand, because characters() looks only in the materials
  // passed in.
  return [
    // 院 has no sound, and 山 no word.
    lesson(
      '身边的六个字',
      [...characters('人 大 好 院'), undrawn, ...characters('山')],
      '大人 大小 你好 好吃 医院 面条',
    ),
    {
      title: '数一数',
      sections: [section('knowledge', MEETING, cards(characters('一 二 三 十')))],
    },
    lesson('一个“口”字', characters('口'), '入口 出口'),
    lesson('日月山水', characters('日 月 山 水'), '水 水果'),
  ];
}
