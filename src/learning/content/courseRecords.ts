// Courses as the server gives them. `position` and `sortOrder` say in which order
// things are shown, and the lists need not come in that order. The shapes ask for no more than the
// screens need.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { itemsOf, maybeListOf, maybeText, textList, texts } from '../../core/http/shapeParts';

const imageAddress = z.object({ url: maybeText });

/** "ready" when the picture can be shown; only then are address and size given. */
export interface CurriculumImage extends z.infer<typeof imageAddress> {
  readonly assetId: string;
  readonly status: string;
  readonly width?: number;
  readonly height?: number;
}

export const curriculumImage = z.custom<CurriculumImage>(fits(imageAddress)).nullish();

export type PresentationKind = 'standard' | 'alphabet_reading' | 'situational_dialogue';

export type CourseCategory = 'pinyin' | 'basic_expression';

const named = z.object(texts('id', 'title'));

const course = named.extend({ subtitle: maybeText, coverImage: curriculumImage });

export interface CourseSummary extends z.infer<typeof course> {
  readonly presentationKind: PresentationKind;
  readonly scenarioCategory?: string;
  readonly sortOrder?: number;
  readonly lessonCount?: number;
}

export interface OutlineLesson extends z.infer<typeof named> {
  readonly position: number;
  /** "recognition" teaches new letters; any other text reads syllables of letters already learned. */
  readonly lessonMode?: string | null;
  readonly newLetterCount?: number;
}

const unit = named.extend({ lessonIds: textList });

interface OutlineUnit extends z.infer<typeof unit> {
  readonly sortOrder: number;
}

const stage = named.extend({ units: z.array(unit) });

export interface OutlineStage extends z.infer<typeof stage> {
  readonly sortOrder: number;
  readonly units: OutlineUnit[];
}

const lessons = z.array(named);

const outline = z.object({
  course,
  lessons: lessons.nullish(),
  units: maybeListOf({ lessons }),
  stages: z.array(stage).nullish(),
});

/** `units` is read when `lessons` is absent. With stages, it is a directory over the flat lessons. */
export interface CourseOutline extends z.infer<typeof outline> {
  readonly lessons?: OutlineLesson[] | null | undefined;
  readonly units?:
    | { readonly position: number; readonly lessons: OutlineLesson[] }[]
    | null
    | undefined;
  readonly stages?: OutlineStage[] | null | undefined;
  /** Where the directory opens. */
  readonly location?: { readonly stageId: string; readonly unitId: string };
}

export const catalog = itemsOf<CourseSummary>(course);
export const isOutline = fits(outline);

export const bySortOrder = <Item extends { readonly sortOrder: number }>(
  items: readonly Item[],
): Item[] => [...items].sort((a, b) => a.sortOrder - b.sortOrder);
