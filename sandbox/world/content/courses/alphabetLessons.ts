/*
 * Builds the drafts of the lessons that teach Lao letters and syllables, in teaching order. Small
 * helpers look letters and syllables up in the shared materials and turn them into cards, and
 * recognition wraps a set of letters into a lesson with one section. Since courseOf derives ids
 * from places, a lesson inserted before others changes the ids of those after it.
 */
import { CONSONANTS, type ConsonantClass, VOWELS } from '../lao/letters';
import { laoSyllable } from '../lao/syllables';
import type { Materials } from '../materials';
import { cards, type LessonDraft, listed, section, text } from './course';
import { exercise, pickWhatIsHeard } from './exercises';

export function alphabetLessons(materials: Materials): LessonDraft[] {
  const letters = (taught: { letter: string }[]) =>
    cards(taught.map(({ letter }) => materials.get('lo_letter', letter)));
  const syllables = (displays: string) =>
    cards(displays.split(' ').map((one) => laoSyllable(materials, one)));
  const ofClass = (wanted: ConsonantClass) =>
    CONSONANTS.filter(({ consonantClass }) => consonantClass === wanted);

  // The description sits on the section and not on the lesson, so documentOf serves an empty
  // description for the lesson itself.
  const recognition = (
    title: string,
    description: string,
    taught: { letter: string }[],
  ): LessonDraft => ({
    title,
    lessonMode: 'recognition',
    sections: [{ ...section('knowledge', '认字母', letters(taught)), description }],
  });

  // Used twice in the reading lesson: as example cards and as the questions of its exercise. The
  // three options come reversed, ດີ ຢາ ປາ, so the right answers are 3, 2 and 1.
  const words = listed(materials, 'lo_word', 'ປາ ຢາ ດີ');
  // The vowel slices 0 to 8, 8 to 18 and 18 to 24 meet without gap or overlap, giving 8, 10 and 6
  // letters. A vowel put into the middle of VOWELS would push later ones into another lesson.
  return [
    {
      title: '八个中辅音',
      lessonMode: 'recognition',
      sections: [
        // The reader of this course hides a plain introduction, and here the syllable too.
        section('introduction', '本课要点', [text('老挝语的辅音分中、高、低三组，组别决定声调。')]),
        section('knowledge', '认字母', [...letters(ofClass('cons_middle')), ...syllables('ກາ')]),
      ],
    },
    recognition('短元音与长元音', '一短一长成对出现，长短不同，意思就不同。', VOWELS.slice(0, 8)),
    {
      title: '拼出第一批音节',
      lessonMode: 'reading',
      sections: [
        section('knowledge', '先认字母', cards(listed(materials, 'lo_letter', 'ກ ປ ະ າ'))),
        section('example', '读音节', [...syllables('ກາ ຈະ ດີ ຕາ ປາ ປູ ຢາ'), ...cards(words)]),
        section('practice', '再读一遍', [
          ...syllables('ບີ ຕຸ'),
          exercise('first syllables', pickWhatIsHeard(words)),
        ]),
        section('summary', '你已经会读了', [
          text('ປາ 是“鱼”。下次路过湄公河，读给朋友听吧。', 'scene-mekong'),
        ]),
      ],
    },
    recognition('八个高辅音', '其中 ໜ、ໝ 由 ຫ 和低辅音合写而成。', ofClass('cons_high')),
    recognition('十三个低辅音', '有六个和高辅音同音，只是声调不同。', ofClass('cons_low')),
    recognition('写在前面的元音', '写在辅音前面，却读在辅音后面。', VOWELS.slice(8, 18)),
    recognition('三对复合元音', '从一个音滑向另一个音。', VOWELS.slice(18, 24)),
    {
      title: '读更多的音节',
      lessonMode: 'reading',
      sections: [section('knowledge', '读音节', syllables('ມາ ພູ ໂຕ ແກ ເສືອ ງົວ ເມຍ ຂໍ'))],
    },
  ];
}
