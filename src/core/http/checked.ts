import type { z } from 'zod';
import { UnknownError, ValidationError } from '../errors/appError';
import { isRecord } from './envelope';

interface Answer {
  readonly data: unknown;
}

/** The data of an answer, when it has the shape it should have. */
export function answerOf<Schema extends z.ZodType>(
  schema: Schema,
  { data }: Answer,
  message?: string,
): z.infer<Schema> {
  const answer = schema.safeParse(data);
  if (answer.success) return answer.data;
  throw new UnknownError(message, { code: 'INVALID_RESPONSE_SHAPE' });
}

/** `answerOf` for an API module whose failures all carry one message. */
export function answerChecker(message: string) {
  return <Schema extends z.ZodType>(schema: Schema, answer: Answer): z.infer<Schema> =>
    answerOf(schema, answer, message);
}

/** For a call's `validate`: an answer that fits the shape is handed on as it came. */
export const fits = (shape: z.ZodType) => (data: unknown) => shape.safeParse(data).success;

/** Whether an answer names what a write has made: the next step hangs on that id. */
export const names =
  (...members: string[]) =>
  (data: unknown) =>
    isRecord(data) && members.every((name) => typeof data[name] === 'string' && data[name] !== '');

/** Empty and dot segments lead to another address, encoded or not; half an emoji has no encoding. */
const NO_SEGMENT = /^\.{0,2}$|[\uD800-\uDFFF]/u;

/** An id as exactly one segment of a path. Throws, before anything is sent, where it cannot be. */
export function pathSegment(id: string | number): string {
  const text = String(id);
  if (NO_SEGMENT.test(text)) throw new ValidationError(undefined, { code: 'INVALID_PATH_SEGMENT' });
  return encodeURIComponent(text);
}
