// Their texts are written in both languages: in two lines, or in one with " · " between.
import { type Material, type Materials, rowsOf } from '../materials';
import { cards, type LessonDraft, listed, section, text } from './course';
import { exercise, pickWhatIsHeard, pickWhatIsMeant } from './exercises';

/**
 * Built once when the module loads and put into several lessons as the same object, as SUMMARY is,
 * so a change made through one lesson would show in the others.
 */
const GOALS = section('introduction', '学习目标 · ເປົ້າໝາຍ', [
  text('先听一遍，再跟着大声说。\nຟັງກ່ອນເທື່ອໜຶ່ງ ແລ້ວເວົ້າຕາມດັງໆ.'),
]);

const SUMMARY = section('summary', '小结 · ສະຫຼຸບ', [
  text('汉语的动词不变形，记住词序就能造句。\nຄຳກິລິຍາພາສາຈີນບໍ່ປ່ຽນຮູບ ຈື່ລຳດັບຄຳໄດ້ກໍແຕ່ງປະໂຫຍກໄດ້.'),
  text(
    '声调不同，意思就不同。拿不准时，放慢再听一遍。\nວັນນະຍຸດຕ່າງກັນ ຄວາມໝາຍກໍຕ່າງກັນ. ຖ້າບໍ່ແນ່ໃຈ ໃຫ້ຟັງຊ້າໆອີກເທື່ອໜຶ່ງ.',
  ),
  text('今天就找一位朋友，把这几句话用一用。\nມື້ນີ້ລອງໃຊ້ປະໂຫຍກເຫຼົ່ານີ້ກັບໝູ່ຈັກຄົນເບິ່ງ.', 'scene-lanterns'),
]);

/**
 * Takes one sentence apart for the learner: its card, then the number of its words with its first
 * meaning, then the words with their readings in one row, followed by a line for each word's first
 * meaning.
 */
function expression(sentence: Material) {
  // A part without a material becomes an empty list, which flatMap drops. The count in the text
  // below is therefore of the words that have been written up.
  const words = sentence.parts.flatMap(({ material }) => material ?? []);
  const chinese = words.map(({ display, romanization }) => `${display}（${romanization}）`);
  const lao = words.map(({ display, meanings }) => `${display} = ${meanings[0]}`);
  return section('knowledge', sentence.display, [
    ...cards([sentence]),
    text(`这句话有 ${words.length} 个词。 · ${sentence.meanings[0]}`),
    text(`${chinese.join('＋')}\n${lao.join('\n')}`),
  ]);
}

/** A row a lesson: its title | its sentences. */
export function expressionLessons(materials: Materials, table: string): LessonDraft[] {
  const sentencesOf = (displays: string) => listed(materials, 'zh_sentence', displays);
  // Missing cells become empty strings, so destructuring a short row does not fail.
  return rowsOf(table).map(([title = '', displays = '']) => {
    const sentences = sentencesOf(displays);
    // The first two sentences each get a scene, so a lesson of one sentence has one. The prompt
    // gives away the first character and the Lao meaning, while the cards below it show all the
    // sentences of the lesson, from which the learner picks.
    const scenes = sentences
      .slice(0, 2)
      .map(({ meanings, display }, index) =>
        section('example', `场景 ${index + 1} · ສະຖານະການ ${index + 1}`, [
          text(`轮到你开口了：哪一句以“${display[0]}”开头？\nຮອດຜຽນເຈົ້າເວົ້າແລ້ວ: “${meanings[0]}”`),
          ...cards(sentences),
        ]),
      );
    // A lesson of three sentences has eleven sections: the goals, three expressions, the
    // comparison, two practices, two scenes, the advice and the summary. The title is part of both
    // exercise names, so two rows with the same title would give their exercises the same names.
    return {
      title,
      sections: [
        GOALS,
        ...sentences.map(expression),
        section('example', '比一比 · ປຽບທຽບ', [
          text('连着听一遍，留意句尾的语气。\nຟັງຕໍ່ກັນເທື່ອໜຶ່ງ ແລ້ວສັງເກດສຽງທ້າຍປະໂຫຍກ.'),
          ...cards(sentences),
        ]),
        section('practice', '听一听 · ຟັງສຽງ', [
          exercise(`${title} heard`, pickWhatIsHeard(sentences)),
        ]),
        section('practice', '想一想 · ຄິດເບິ່ງ', [
          exercise(`${title} meant`, pickWhatIsMeant(sentences)),
        ]),
        ...scenes,
        section('custom', '没听懂怎么办 · ຖ້າຟັງບໍ່ທັນ', [
          text('别紧张，请对方再说一遍。\nບໍ່ຕ້ອງຕື່ນເຕັ້ນ ຂໍໃຫ້ເຂົາເວົ້າອີກເທື່ອໜຶ່ງ.'),
          ...cards(sentencesOf('请说慢一点。')),
        ]),
        SUMMARY,
      ],
    };
  });
}

/** Neither practice nor scenes. */
export const bareLesson = (materials: Materials): LessonDraft => ({
  title: '道别',
  sections: [GOALS, expression(materials.get('zh_sentence', '明天见！')), SUMMARY],
});

/** Its voiced dialogue leaves it to the general reader, and its exercise to the games. */
export function voicedLesson(materials: Materials): LessonDraft {
  const sentences = listed(materials, 'zh_sentence', '你好吗？ 我很好，谢谢。 今天天气很好。');
  const roles = [
    { key: 'mei', name: '小美', audioRole: 'female' },
    { key: 'noy', name: 'ນ້ອຍ', audioRole: 'male' },
  ];
  // The speakers alternate from the first line: with three sentences, mei says the first and the
  // third and noy the second.
  const lines = sentences.map((material, turn) => ({
    roleKey: turn % 2 ? 'noy' : 'mei',
    material,
  }));
  return {
    title: '路上遇见朋友',
    sections: [
      section('knowledge', '核心表达 · ປະໂຫຍກຫຼັກ', cards(sentences)),
      section('example', '对话 · ບົດສົນທະນາ', [{ type: 'dialogue', roles, lines }]),
      section('practice', '闯一关 · ຫຼິ້ນເກມ', [
        exercise('meeting a friend', pickWhatIsHeard(sentences), { forGames: true }),
      ]),
    ],
  };
}
