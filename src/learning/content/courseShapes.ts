// What the screens cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { text } from '../../core/http/shapeParts';

/**
 * Loose objects let keys not named here pass, so a new field spoils nothing.
 */
const named = z.looseObject({ id: text, title: text });

const course = named.extend({
  subtitle: text.nullish(),
  coverImage: z.looseObject({ url: text.nullish() }).nullish(),
});

const lessons = z.array(named);
const stage = named.extend({ units: z.array(named.extend({ lessonIds: z.array(text) })) });

export const isCatalog = fits(z.looseObject({ items: z.array(course) }));

/**
 * Each list may be null or absent, but one that is given must fit: a stage without `units` fails
 * the outline.
 */
export const isOutline = fits(
  z.looseObject({
    course,
    lessons: lessons.nullish(),
    units: z.array(z.looseObject({ lessons })).nullish(),
    stages: z.array(stage).nullish(),
  }),
);
