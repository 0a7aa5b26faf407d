// Answers are checked as far as the screens reach into them. Amounts, times and codes are not:
// those that cannot be read are drawn as "—", which is better than losing a whole list over one.
import { z } from 'zod';
import { answerOf } from '../../core/http/checked';
import { drawables, maybeTexts } from '../../core/http/shapeParts';

type Answer = { readonly data: unknown };

const members = {
  ...maybeTexts('name', 'name_lo', 'display_name', 'currency'),
  ...drawables('order_no', 'target_ref', 'review_reason'),
};
/** What is checked in every record that an answer holds, one or many. */
export type AnyRecord = z.infer<z.ZodObject<typeof members>>;

const anyRecord = z.looseObject(members);
const id = z.union([z.string().min(1), z.number()]);
const rows = z.array(anyRecord);
const rules = anyRecord.nullish();

const shaped =
  (schema: z.ZodType) =>
  <Data>(answer: Answer) =>
    answerOf(schema, answer) as Data;

export const objectOf = shaped(anyRecord);
export const detailOf = shaped(anyRecord.extend({ id }));
export const pageOf = shaped(z.looseObject({ items: rows, total: z.number() }));
export const accountOf = shaped(z.looseObject({ earnings: anyRecord, rules }));
export const catalogOf = shaped(z.looseObject({ coin_packs: rows, gifts: rows, rules }));

/** Without an id it is no proof that the command was carried out: the outcome stays unknown. */
export const recordOf = shaped(z.looseObject({ id }));
