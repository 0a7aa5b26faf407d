// A course is written down as a draft without ids. They come from its key and the places in it, so
// they outlive a revision and a restart.

import type {
  CourseCategory,
  PresentationKind,
} from '../../../../src/learning/content/courseRecords';
import type { DialogueRole, LessonSection } from '../../../../src/learning/content/lessonRecords';
import type { MaterialType } from '../../../../src/learning/data/material';
import type { Learnable } from '../../people';
import { idOf, type Revised } from '../ids';
import type { Material, Materials } from '../materials';
import type { Exercise } from './exercises';

/** One of the sandbox's scenes, or a picture that the backend has lost. */
export type Picture = `scene-${string}` | 'lost';

/** A syllable in which a letter is read. */
export interface LetterExample {
  material: Material | null;
  hint: string | null;
}

export type ItemDraft =
  | { type: 'content' | 'letter'; material: Material; examples?: LetterExample[] }
  | { type: 'exercise'; exercise: Exercise }
  | { type: 'text'; body: string; picture?: Picture }
  | { type: 'dialogue'; roles: DialogueRole[]; lines: { roleKey: string; material: Material }[] };

export interface SectionDraft {
  type: LessonSection['type'];
  title: string;
  description?: string;
  items: ItemDraft[];
}

export interface LessonDraft {
  title: string;
  description?: string;
  lessonMode?: 'recognition' | 'reading';
  /** Its sections and items are served backwards; only their positions tell the order. */
  unordered?: boolean;
  forbidden?: boolean;
  sections: SectionDraft[];
}

/** Its units take the course's lessons in turn. */
export interface StageDraft {
  title: string;
  units: { title: string; lessonCount: number; namesLostLesson?: boolean }[];
}

export interface CourseDraft {
  key: string;
  /** Only where the app knows the course by its id. */
  id?: string;
  language: Learnable;
  title: string;
  subtitle?: string;
  cover?: Picture;
  category?: CourseCategory;
  presentationKind?: PresentationKind;
  stages?: StageDraft[];
  /** Its stages and their units are served backwards. */
  unordered?: boolean;
  /** The outline has units of this many lessons, and no flat list. */
  unitSize?: number;
  lessons: LessonDraft[];
}

export type Item = ItemDraft & { instanceId: string };

export interface Section extends SectionDraft {
  instanceId: string;
  items: Item[];
}

export interface Lesson extends LessonDraft, Revised {
  sections: Section[];
}

export interface Course extends CourseDraft {
  id: string;
  withdrawn: boolean;
  /** In the order in which they are taught. */
  lessons: Lesson[];
}

export function courseOf(draft: CourseDraft): Course {
  const idAt = (...place: number[]) => idOf(['course', draft.key, ...place].join(':'));
  return {
    ...draft,
    id: draft.id ?? idAt(),
    withdrawn: false,
    lessons: draft.lessons.map((lesson, l) => ({
      ...lesson,
      id: idAt(l),
      revision: 1,
      sections: lesson.sections.map((section, s) => ({
        ...section,
        instanceId: idAt(l, s),
        items: section.items.map((item, i) => ({ ...item, instanceId: idAt(l, s, i) })),
      })),
    })),
  };
}

export const section = (
  type: SectionDraft['type'],
  title: string,
  items: ItemDraft[],
): SectionDraft => ({ type, title, items });

export const text = (body: string, picture?: Picture): ItemDraft => ({
  type: 'text',
  body,
  ...(picture && { picture }),
});

export const cards = (materials: Material[]): ItemDraft[] =>
  materials.map((material) => ({
    type: material.type === 'lo_letter' ? 'letter' : 'content',
    material,
  }));

export const listed = (materials: Materials, type: MaterialType, displays: string): Material[] =>
  displays.split(' ').map((display) => materials.get(type, display));

/** The words of some sentences, each once. */
export const wordsOf = (sentences: Material[]): Material[] => [
  ...new Set(sentences.flatMap(({ parts }) => parts.flatMap(({ material }) => material ?? []))),
];

export function materialsOf(lesson: LessonDraft): Material[] {
  return lesson.sections
    .flatMap(({ items }) => items)
    .flatMap((item) => {
      if (item.type === 'dialogue') return item.lines.map(({ material }) => material);
      return 'material' in item ? [item.material] : [];
    });
}
