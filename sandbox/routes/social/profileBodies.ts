// What the phone may write into its profile, checked apart from the app's own rules.
import { z } from 'zod';

/** Counted in code points. */
export const textUpTo = (limit: number) =>
  z.string().refine((text) => [...text].length <= limit, `At most ${limit} characters`);

/**
 * A set drops repeats, so the sizes differ as soon as one code occurs twice. An empty list passes.
 */
const allDifferent = (codes: readonly string[]) => new Set(codes).size === codes.length;

/**
 * A native language may not also be marked as learning and must have no level. Any other language
 * needs a level, even if it is not being learned: `is_native: false` with `fluent` passes, with
 * `null` it fails.
 */
const language = z
  .strictObject({
    language_code: z.string().regex(/^[a-z]{2,10}$/),
    is_native: z.boolean(),
    is_learning: z.boolean(),
    proficiency_level: z
      .enum(['beginner', 'elementary', 'intermediate', 'advanced', 'fluent'])
      .nullable(),
  })
  .refine(({ is_native, is_learning, proficiency_level }) =>
    is_native ? !is_learning && proficiency_level === null : proficiency_level !== null,
  );

export const goal = z.enum([
  'friendship',
  'language_exchange',
  'dating',
  'serious_relationship',
  'open_to_anything',
]);

/**
 * A nullable field takes an explicit `null`, which is not the same as leaving the key out. The
 * display name is tested for line breaks before it is trimmed, so even a trailing one is refused,
 * while the limit of 50 applies to the trimmed text. A language code may occur once, and at most
 * one language may be native.
 */
const FIELDS = {
  display_name: z
    .string()
    .regex(/^[^\r\n\u2028\u2029]*$/)
    .trim()
    .pipe(textUpTo(50)),
  gender: z.enum(['male', 'female', 'other']).nullable(),
  birth_date: z.iso.date().nullable(),
  country_code: z
    .string()
    .regex(/^[A-Z]{2}$/)
    .nullable(),
  region: textUpTo(100).nullable(),
  city: textUpTo(100).nullable(),
  occupation: textUpTo(100).nullable(),
  education_level: z
    .enum(['primary', 'secondary', 'vocational', 'bachelor', 'master', 'doctorate', 'other'])
    .nullable(),
  bio: textUpTo(200).nullable(),
  relationship_goals: z.array(goal).max(5).refine(allDifferent),
  languages: z
    .array(language)
    .refine((all) => allDifferent(all.map(({ language_code }) => language_code)))
    .refine((all) => all.filter(({ is_native }) => is_native).length <= 1),
  interest_codes: z.array(z.string()).max(10).refine(allDifferent),
};

/** Any of the fields; those that are left out stay as they are. */
export const profileFields = Object.fromEntries(
  Object.entries(FIELDS).map(([name, schema]) => [name, schema.exactOptional()]),
) as { [Name in keyof typeof FIELDS]: z.ZodExactOptional<(typeof FIELDS)[Name]> };
