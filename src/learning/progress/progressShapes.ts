// What the screens cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { drawables, listOf, maybeTexts } from '../../core/http/shapeParts';

const point = z.object(maybeTexts('reason', 'title', 'lessonTitle', 'positionLabel'));

export const isResumePoint = fits(point);
export const isRecentCourse = fits(point.nullable());

export const isProgress = fits(
  z.object({
    lessons: listOf({}),
    ...drawables('completedCount', 'lessonCount', 'progressPercent'),
  }),
);
