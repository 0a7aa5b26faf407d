/*
 * Shapes for the bodies of reading commands, built up from one strict device shape, so that
 * unknown fields are refused throughout.
 */
import { z } from 'zod';

function isTimeZone(timeZone: string): boolean {
  try {
    // `Intl.DateTimeFormat` throws a RangeError for a zone it does not know. An object is always
    // truthy, so the answer is false only through the catch.
    return Boolean(new Intl.DateTimeFormat('en', { timeZone }));
  } catch {
    return false;
  }
}

const device = z.strictObject({ device_key: z.guid() });
export const versioned = device.extend({ expected_version: z.int().positive() });
export const tail = versioned.extend({ decision: z.enum(['retry', 'defer']) });

/**
 * `result` picks the branch: a rating needs an assessment, a skip needs a reason, and neither
 * accepts the other's field.
 */
export const feedback = z.discriminatedUnion('result', [
  versioned.extend({
    result: z.literal('rated'),
    assessment: z.enum(['known', 'unsure', 'unknown']),
  }),
  versioned.extend({
    result: z.literal('skipped'),
    skip_reason: z.enum(['user_skip', 'playback_failure']),
  }),
]);

/**
 * A source round must be given exactly when the mode is `consolidation`; either one alone is
 * refused.
 */
export const firstVersionCreation = device
  .extend({
    workbook_id: z.guid(),
    requested_size: z.int().positive(),
    mode: z.enum(['normal', 'consolidation']),
    source_round_id: z.guid().optional(),
  })
  .refine((body) => (body.mode === 'consolidation') === Boolean(body.source_round_id));

export const reviewCreation = device
  .extend({
    workbook_id: z.guid(),
    timezone: z.string().refine(isTimeZone),
    mode: z.enum(['new', 'due', 'free', 'consolidation']),
    source_session_id: z.guid().optional(),
  })
  .refine((body) => (body.mode === 'consolidation') === Boolean(body.source_session_id));

export const playbackReport = device.extend({
  stage: z.enum(['authorization', 'load', 'play']),
  error_kind: z.enum(['network', 'timeout', 'decoder', 'unknown']),
});

/**
 * Spreading counts code points, not UTF-16 units: 1000 emoji of two units each pass, though their
 * `length` is 2000.
 */
export const contentIssue = device.extend({
  category: z.enum(['audio_mismatch', 'annotation_incorrect', 'playback_abnormal']),
  description: z
    .string()
    .refine((text) => [...text].length <= 1000)
    .default(''),
});
