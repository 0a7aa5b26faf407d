// What the shapes of answers are put together from. A shape demands no more than the screens would
// break without; of all else it asks only that it be of the right kind where it is given.
import { z } from 'zod';
import { isRecord } from './envelope';

type Members = Readonly<Record<string, z.ZodType>>;

export const text = z.string();
export const maybeText = text.nullish();
export const textList = z.array(text);
export const maybeTextList = textList.nullish();

/** What is drawn as it comes, such as a count. A record in its place cannot be. */
export const drawable = z.custom((value) => value === null || typeof value !== 'object').optional();

export const maybe = (members: Members) => z.object(members).nullish();
export const listOf = (members: Members) => z.array(z.object(members));
export const maybeListOf = (members: Members) => listOf(members).nullish();

/** A record whose members depend on its kind. Kinds that are not named have the `other` ones. */
export function byKind(member: string, kinds: Record<string, Members>, other: Members = {}) {
  const shapes = new Map<unknown, z.ZodType>();
  for (const [kind, members] of Object.entries(kinds)) shapes.set(kind, z.object(members));
  const rest = z.object(other);
  return z.custom(
    (value) => isRecord(value) && (shapes.get(value[member]) ?? rest).safeParse(value).success,
  );
}

const allOf =
  (shape: z.ZodType) =>
  (...names: string[]): Members =>
    Object.fromEntries(names.map((name) => [name, shape]));

export const texts = allOf(text);
export const maybeTexts = allOf(maybeText);
export const drawables = allOf(drawable);
