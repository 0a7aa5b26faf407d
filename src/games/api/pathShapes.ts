// What the path of lessons and a lesson's page cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import {
  listOf,
  maybe,
  maybeListOf,
  maybeText,
  maybeTextList,
  text,
  textList,
} from '../../core/http/shapeParts';

const title = maybeText;
/**
 * Used for the lesson itself and for the modes in `availability`, so both are held to the same
 * rule.
 */
const readiness = { preparationIssues: maybeListOf({}) };

/**
 * A unit must have a title, while courses, their lessons and stages may come without one.
 */
export const isCourseList = fits(
  z.object({
    items: listOf({
      title,
      lessons: listOf({ title, availableModes: maybeTextList }),
      stages: maybeListOf({ title, units: listOf({ title: text, lessonIds: textList }) }),
    }),
  }),
);

export const isLesson = fits(
  z.object({
    title,
    ...readiness,
    kinds: textList,
    availability: z.record(text, maybe(readiness)).nullish(),
  }),
);
