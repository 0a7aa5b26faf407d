import { z } from 'zod';
import { SerialQueue } from '../../core/async/SerialQueue';
import { maybe, maybeTexts } from '../../core/http/shapeParts';
import { readingRecoveryStorage } from '../../core/storage/readingRecovery';
import { OPTION_COUNT, PRACTICE_SCOPES, ROUND_LENGTH } from './questions';
import type { PracticeSession } from './session';

/** Every question may be asked once more. */
const LONGEST = 2 * ROUND_LENGTH;

const letter = z.object({
  id: z.string().min(1),
  unicodeChar: z.string().min(1),
  classification: z.enum(['consonant', 'vowel', 'tone_mark', 'other']),
  subtype: z.string(),
  ...maybeTexts('ipaPhonetic', 'name'),
  sortOrder: z.number(),
  noAudio: z.boolean(),
  audioUrl: z.null(),
  example: maybe(maybeTexts('text', 'hint')),
});

const question = z.object({
  answer: letter,
  options: z.array(letter).length(OPTION_COUNT),
  repeat: z.boolean(),
});

const result = z.object({
  letter,
  repeat: z.boolean(),
  outcome: z.enum(['correct', 'wrong', 'skipped']),
});

const storedSession = z
  .object({
    version: z.literal(1),
    scope: z.enum(PRACTICE_SCOPES),
    nextScope: z.enum(PRACTICE_SCOPES),
    questions: z.array(question).min(1).max(LONGEST),
    index: z.int().nonnegative(),
    // An empty pick is none; kept as it is, it would count as an answer.
    picked: z
      .string()
      .nullable()
      .transform((id) => id || null),
    results: z.array(result).max(LONGEST),
    finished: z.boolean(),
    changedContent: z.boolean(),
  })
  .refine(({ questions, index, picked }) =>
    questions[index]?.options.some(({ id }) => picked === null || id === picked),
  );

const writes = new SerialQueue();

const keyOf = (subject: string) =>
  `quorvelin.alphabet-practice.v1:${encodeURIComponent(subject)}:lo`;

/** A damaged record counts as none; a failure of the store is passed on. */
export async function readPracticeSession(subject: string): Promise<PracticeSession | null> {
  await writes.idle;
  const text = await readingRecoveryStorage.getItem(keyOf(subject));
  if (!text) return null;
  try {
    return storedSession.parse(JSON.parse(text));
  } catch {
    return null;
  }
}

export const savePracticeSession = (subject: string, session: PracticeSession): Promise<void> =>
  writes.run(() => readingRecoveryStorage.setItem(keyOf(subject), JSON.stringify(session)));
