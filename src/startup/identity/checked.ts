import type { z } from 'zod';
import { UnknownError } from '../../core/errors/appError';

/** The data of an answer, when it has the shape it should have. */
export function answerOf<Schema extends z.ZodType>(
  schema: Schema,
  { data }: { readonly data: unknown },
): z.infer<Schema> {
  const answer = schema.safeParse(data);
  if (answer.success) return answer.data;
  throw new UnknownError('Invalid identity response', { code: 'INVALID_RESPONSE_SHAPE' });
}

/** A request body that is checked before anything is sent. */
export function bodyOf<Schema extends z.ZodType>(schema: Schema, input: unknown): z.infer<Schema> {
  const body = schema.safeParse(input);
  if (body.success) return body.data;
  throw new UnknownError('Invalid login request', { code: 'INVALID_REQUEST_SHAPE' });
}
