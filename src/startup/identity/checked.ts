import type { z } from 'zod';
import { UnknownError } from '../../core/errors/appError';
import { answerChecker } from '../../core/http/checked';

export const answerOf = answerChecker('Invalid identity response');

/** A request body that is checked before anything is sent. */
export function bodyOf<Schema extends z.ZodType>(schema: Schema, input: unknown): z.infer<Schema> {
  const body = schema.safeParse(input);
  if (body.success) return body.data;
  throw new UnknownError('Invalid login request', { code: 'INVALID_REQUEST_SHAPE' });
}
