// Protocol 2, in which a round repeats its weak targets, and reports about faulty content.
import { z } from 'zod';
import { characterCount } from '../../ui/fields/textField';
import {
  actionSchema,
  assessmentSchema,
  contentTypeSchema,
  HIDDEN,
  pageSize,
  positiveInteger,
  promptSchema,
  RECEIPT_FIELDS,
  REVEALED,
  readingUuid,
  roundStatusSchema,
  versionInputSchema,
} from './readingRecords';

export const ROUND_SIZE = 10;
export const LONGEST_DESCRIPTION = 1000;
const MOST_PRESENTATIONS = 5;

const count = z.number().nonnegative().refine(Number.isInteger);

export const protocolSchema = z.literal([1, 2]);
const reviewModeSchema = z.enum(['new', 'due', 'free', 'consolidation']);
export const reviewActionSchema = z.enum([...actionSchema.options, 'tail']);
export const issueCategorySchema = z.enum([
  'audio_mismatch',
  'annotation_incorrect',
  'playback_abnormal',
]);

const attempt = z.strictObject({
  attempt_id: readingUuid,
  target_id: readingUuid,
  position: positiveInteger,
  presentation: positiveInteger.max(MOST_PRESENTATIONS),
  prompt: promptSchema,
});
const attemptSchema = z.discriminatedUnion('state', [
  attempt.extend(HIDDEN),
  attempt.extend(REVEALED),
]);

const roundBase = z.strictObject({
  protocol_version: z.literal(2),
  id: readingUuid,
  workbook_id: readingUuid,
  workbook_revision_id: readingUuid,
  mode: reviewModeSchema,
  status: roundStatusSchema,
  end_reason: z.string().nullable(),
  policy_version: z.literal('reading-review-v1'),
  version: positiveInteger,
  selected_size: positiveInteger.max(ROUND_SIZE),
  requires_resume: z.boolean(),
  counts: z.strictObject({
    passed: count,
    deferred: count,
    skipped: count,
    unavailable: count,
    pending: count,
    distinct_rated: count,
    attempts: count,
    first_known: count,
    first_unsure: count,
    first_unknown: count,
  }),
  tail_target_id: readingUuid.nullable(),
  current_attempt: attemptSchema.nullable(),
});

function addsUp({ counts, selected_size, ...round }: z.infer<typeof roundBase>): boolean {
  const { passed, deferred, skipped, unavailable, pending, distinct_rated } = counts;
  return (
    passed + deferred + skipped + unavailable + pending === selected_size &&
    counts.first_known + counts.first_unsure + counts.first_unknown === distinct_rated &&
    distinct_rated <= selected_size &&
    (round.status === 'active' || (!round.current_attempt && !round.tail_target_id))
  );
}

export const reviewRoundSchema = roundBase.refine(addsUp);

export const reviewSummarySchema = roundBase
  .extend({
    targets: z.array(
      z.strictObject({
        target_id: readingUuid,
        item_id: readingUuid,
        first_assessment: assessmentSchema.nullable(),
        outcome: z.enum(['pending', 'passed', 'deferred', 'skipped', 'unavailable']),
        presentations: count.max(MOST_PRESENTATIONS),
        next_due_date: z.string().nullable(),
        display_text: z.string().nullable(),
      }),
    ),
  })
  .refine(addsUp);

const creation = z.strictObject({
  device_key: readingUuid,
  workbook_id: readingUuid,
  timezone: z.string().min(1),
});
export const reviewCreateInputSchema = z.discriminatedUnion('mode', [
  creation.extend({ mode: z.enum(['new', 'due', 'free']) }),
  creation.extend({ mode: z.literal('consolidation'), source_session_id: readingUuid }),
]);

export const reviewCreateResponseSchema = z.discriminatedUnion('protocol_version', [
  z.strictObject({
    protocol_version: z.literal(1),
    outcome: z.literal('legacy_active'),
    round_id: readingUuid,
    round: z.null(),
  }),
  z.strictObject({
    protocol_version: z.literal(2),
    outcome: z.string(),
    no_candidates: z.boolean(),
    round: reviewRoundSchema.nullable(),
  }),
]);

export const reviewReceiptSchema = z.strictObject({
  ...RECEIPT_FIELDS,
  action: reviewActionSchema,
  attempt_id: readingUuid.nullable(),
});

const entrySchema = z.enum(['learn', 'review']);
const workbook = z.strictObject({
  id: readingUuid,
  active_rounds: z
    .array(
      z.strictObject({ id: readingUuid, protocol_version: protocolSchema, entry: entrySchema }),
    )
    .refine((rounds) => new Set(rounds.map(({ entry }) => entry)).size === rounds.length),
  active_round_id: readingUuid.nullable(),
  active_protocol_version: protocolSchema.nullable(),
});

export const reviewWorkbookSchema = z.discriminatedUnion('availability', [
  workbook.extend({ availability: z.literal('withdrawn') }),
  workbook.extend({
    availability: z.literal('available'),
    title: z.string(),
    description: z.string(),
    content_type: contentTypeSchema,
    available_count: count,
    covered_count: count,
    due_count: count,
    weak_count: count,
    next_due_date: z.string().nullable(),
    default_round_size: z.literal(ROUND_SIZE),
  }),
]);

export const reviewWorkbookPageSchema = z.strictObject({
  items: z.array(reviewWorkbookSchema),
  total: count,
  page: positiveInteger,
  page_size: pageSize,
});

export const issueInputSchema = z.strictObject({
  device_key: readingUuid,
  category: issueCategorySchema,
  description: z
    .string()
    .refine((text) => characterCount(text) <= LONGEST_DESCRIPTION)
    .optional(),
});

export const issueReceiptSchema = z.strictObject({
  accepted: z.literal(true),
  report_id: readingUuid,
});

export const tailInputSchema = versionInputSchema.extend({ decision: z.enum(['retry', 'defer']) });

export type Protocol = z.infer<typeof protocolSchema>;
export type Entry = z.infer<typeof entrySchema>;
export type ReviewMode = z.infer<typeof reviewModeSchema>;
export type ReviewAction = z.infer<typeof reviewActionSchema>;
export type IssueCategory = z.infer<typeof issueCategorySchema>;
export type Attempt = z.infer<typeof attemptSchema>;
export type ReviewRound = z.infer<typeof reviewRoundSchema>;
export type ReviewSummary = z.infer<typeof reviewSummarySchema>;
export type ReviewWorkbook = z.infer<typeof reviewWorkbookSchema>;
export type AvailableWorkbook = Extract<ReviewWorkbook, { availability: 'available' }>;
export type ReviewCreateInput = z.infer<typeof reviewCreateInputSchema>;
export type ReviewCreateResponse = z.infer<typeof reviewCreateResponseSchema>;
export type IssueInput = z.infer<typeof issueInputSchema>;
export type TailInput = z.infer<typeof tailInputSchema>;
