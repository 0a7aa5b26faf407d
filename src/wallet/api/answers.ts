// Answers are checked as far as the screens reach into them. Single fields are not: those that
// cannot be read are drawn as "—", which is better than losing a whole list over one.
import { z } from 'zod';
import { answerOf } from '../../core/http/checked';

type Answer = { readonly data: unknown };

const anyRecord = z.looseObject({});
const rows = z.array(anyRecord);

const shaped =
  (schema: z.ZodType) =>
  <Data>(answer: Answer) =>
    answerOf(schema, answer) as Data;

export const objectOf = shaped(anyRecord);
export const pageOf = shaped(z.looseObject({ items: rows, total: z.number() }));
export const accountOf = shaped(z.looseObject({ earnings: anyRecord }));
export const catalogOf = shaped(z.looseObject({ coin_packs: rows, gifts: rows }));

/** Without an id it is no proof that the command was carried out: the outcome stays unknown. */
export const recordOf = shaped(z.looseObject({ id: z.union([z.string().min(1), z.number()]) }));
