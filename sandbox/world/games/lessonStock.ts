import { hasStrokeData } from '../../../src/hanzi/strokes/characters';
import { type Course, type Lesson, materialsOf, wordsOf } from '../content/courses/course';
import { pathRows } from '../content/courses/pathCourses';
import type { Material } from '../content/materials';
import { isSentence } from '../content/wire';

const KINDS = 'R06 R01 R04 R03 R05 R02 L01 L02 L03 W01 W02 W03'.split(' ');
const MOST_WORDS = 7;

export const meaningOf = (material: Material): string => material.meanings[0] ?? '';

export const writableIn = (words: Material[]) =>
  words.flatMap((word) =>
    [...word.display].filter(hasStrokeData).map((character) => ({ word, character })),
  );

/** What a lesson's game is made of: its words and sentences, and how it is played. */
export function stockOf(course: Course, lesson: Lesson) {
  const { language } = course;
  const index = course.lessons.indexOf(lesson);
  const row = course.key === `path-${language}` ? pathRows(language)[index] : undefined;
  const trait = row?.trait ?? '';
  const all = materialsOf(lesson).filter(meaningOf);
  const sentences = all.filter(isSentence);
  // Two words that read or mean the same would make a question with two right answers.
  const usable = [...wordsOf(sentences), ...all.filter(({ type }) => /_(word|hanzi)$/.test(type))]
    .filter(meaningOf)
    .filter(
      (word, at, list) =>
        at ===
        list.findIndex((one) => one.display === word.display || meaningOf(one) === meaningOf(word)),
    );
  const words = usable.slice(0, MOST_WORDS);
  if (trait === 'missingClip' && words[1]) words[1] = { ...words[1], audio: 'unavailable' };

  const offers = (kind: string) => {
    if (kind === 'W03') return trait !== 'test' && writableIn(words).length > 0;
    return sentences.length > 1 || ['R06', 'R01', 'R02', 'L01', 'L02'].includes(kind);
  };
  return {
    course,
    lesson,
    language,
    trait,
    words,
    sentences,
    note: row?.note,
    kinds: words.length > 1 ? KINDS.filter(offers) : [],
    full: (language === 'lo') !== (trait === 'otherLook'),
    assessment: trait === 'test',
    flowKind: course.presentationKind === 'situational_dialogue' ? 'dialogue' : 'grouped',
    coverage: {
      availableCount: words.length,
      excludedCount: trait === 'excluded' ? sentences.length : 0,
    },
    next: course.lessons[index + 1],
    /** What has to be completed first. A unit's first lesson and the special ones are open. */
    after:
      row && !trait && pathRows(language)[index - 1]?.unit === row.unit
        ? course.lessons[index - 1]
        : undefined,
  };
}

export type Stock = ReturnType<typeof stockOf>;
