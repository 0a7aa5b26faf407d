// What the screens cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { drawable, listOf, maybeText, text } from '../../core/http/shapeParts';
import { audioShape } from '../data/audioShape';

const exercise = z.object({
  questions: listOf({
    prompt: maybeText,
    contents: listOf({ audio: audioShape.nullish() }),
    options: listOf({ position: drawable, text: maybeText }),
  }),
});

const feedback = { explanation: maybeText };

export const isExercise = fits(exercise);
export const isAttempt = fits(z.object({ attemptToken: text, exercise }));
export const isFeedback = fits(z.object(feedback));
export const isResult = fits(
  z.object({ questions: listOf({ ...feedback, answer: z.object({}) }) }),
);
