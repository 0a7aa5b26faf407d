// Protocol 1, in which a round shows each item once. Protocol 2 borrows its smaller records.
import { z } from 'zod';

const LARGEST = 2_147_483_647;

export const readingUuid = z.guid();
export const positiveInteger = z.int().min(1).max(LARGEST);
const dateTime = z.iso.datetime();
export const pageSize = positiveInteger.max(100);
const count = z.int().min(0).max(LARGEST);
const textOrNull = z.string().nullable();

export const contentTypeSchema = z.enum(['lo_letter', 'lo_word', 'lo_sentence']);
export const assessmentSchema = z.enum(['known', 'unsure', 'unknown']);
export const roundStatusSchema = z.enum(['active', 'completed', 'ended']);
export const actionSchema = z.enum([
  'create',
  'reveal',
  'feedback',
  'resume',
  'end',
  'playback_report',
]);

const workbookSchema = z.strictObject({
  id: readingUuid,
  title: z.string(),
  description: z.string(),
  content_type: contentTypeSchema,
  available_count: count,
  covered_count: count,
  default_round_size: positiveInteger,
  publication_version: positiveInteger,
});

export const workbookPageSchema = z.strictObject({
  items: z.array(workbookSchema),
  total: count,
  page: positiveInteger,
  page_size: pageSize,
});

export const workbookDetailSchema = z.discriminatedUnion('availability', [
  workbookSchema.extend({
    availability: z.literal('available'),
    active_round_id: readingUuid.nullable(),
  }),
  z.strictObject({
    availability: z.literal('withdrawn'),
    id: readingUuid,
    active_round_id: readingUuid.nullable(),
  }),
]);

const revealSchema = z.strictObject({
  phonetic: textOrNull,
  romanization: textOrNull,
  meanings: z.array(z.string()),
  explanation: textOrNull,
  audio_status: z.enum(['available', 'unavailable', 'temporarily_unavailable']),
});

export const promptSchema = z.strictObject({
  content_type: contentTypeSchema,
  display_text: z.string(),
  display_form: textOrNull,
  context: textOrNull,
});

export const HIDDEN = { state: z.literal('hidden'), reveal: z.null() };
export const REVEALED = { state: z.literal('revealed'), reveal: revealSchema };

const item = promptSchema.extend({ item_id: readingUuid, position: positiveInteger });
const currentItemSchema = z.discriminatedUnion('state', [
  item.extend(HIDDEN),
  item.extend(REVEALED),
]);

const roundBase = z.strictObject({
  id: readingUuid,
  workbook_id: readingUuid,
  workbook_revision_id: readingUuid,
  mode: z.enum(['normal', 'consolidation']),
  source_round_id: readingUuid.nullable(),
  status: roundStatusSchema,
  end_reason: z
    .enum(['queue_exhausted', 'user_ended', 'workbook_withdrawn', 'content_exhausted'])
    .nullable(),
  version: positiveInteger,
  selected_size: positiveInteger,
  cursor_position: positiveInteger,
  counts: z.strictObject({
    rated: count,
    known: count,
    unsure: count,
    unknown: count,
    skipped: count,
    unavailable: count,
    unprocessed: count,
    distinct_rated: count,
  }),
  requires_resume: z.boolean(),
  unavailable_items: z.array(
    z.strictObject({
      item_id: readingUuid,
      position: positiveInteger,
      reason: z.enum([
        'content_inactive',
        'revision_unavailable',
        'target_unavailable',
        'audio_slot_inactive',
        'audio_official_missing',
        'asset_unavailable',
      ]),
    }),
  ),
});

const addsUp = ({ counts, selected_size }: z.infer<typeof roundBase>) =>
  counts.known + counts.unsure + counts.unknown === counts.rated &&
  counts.rated + counts.skipped + counts.unavailable + counts.unprocessed === selected_size &&
  counts.distinct_rated <= counts.rated;

export const roundSchema = roundBase
  .extend({ current_item: currentItemSchema.nullable() })
  .refine((round) => addsUp(round) && (round.status === 'active' || round.current_item === null));

export const summarySchema = roundBase
  .extend({
    consolidation_candidates: z.array(
      z.strictObject({
        item_id: readingUuid,
        target_id: readingUuid,
        display_text: z.string(),
        assessment: z.enum(['unsure', 'unknown']),
      }),
    ),
  })
  .refine(addsUp);

export const RECEIPT_FIELDS = {
  request_key: readingUuid,
  accepted: z.boolean(),
  round_id: readingUuid.nullable(),
  accepted_version: positiveInteger.nullable(),
  outcome_code: z.string(),
  created_at: dateTime,
};

export const receiptSchema = z.strictObject({
  ...RECEIPT_FIELDS,
  action: actionSchema,
  item_id: readingUuid.nullable(),
});

export const createResponseSchema = z.discriminatedUnion('reason', [
  z.strictObject({ reason: z.literal('created'), created: z.literal(true), round: roundSchema }),
  z.strictObject({
    reason: z.literal('existing_round'),
    created: z.literal(false),
    round: roundSchema,
  }),
  z.strictObject({
    reason: z.literal('no_candidates'),
    created: z.literal(false),
    round: z.null(),
  }),
]);

export const feedbackResponseSchema = z.strictObject({
  receipt: receiptSchema,
  round: roundSchema,
});
export const acknowledgementSchema = z.strictObject({ accepted: z.literal(true) });

export const audioSchema = z.discriminatedUnion('status', [
  z.strictObject({
    status: z.literal('available'),
    playback: z.strictObject({
      url: z.url(),
      expires_at: dateTime.nullable(),
      content_type: z.string(),
    }),
  }),
  z.strictObject({
    status: z.enum(['unavailable', 'temporarily_unavailable']),
    playback: z.null(),
  }),
]);

export const workbookQuerySchema = z.strictObject({
  device_key: readingUuid,
  page: positiveInteger.optional(),
  page_size: pageSize.optional(),
  content_type: contentTypeSchema.optional(),
});

export const versionInputSchema = z.strictObject({
  device_key: readingUuid,
  expected_version: positiveInteger,
});

const creation = z.strictObject({
  device_key: readingUuid,
  workbook_id: readingUuid,
  requested_size: positiveInteger,
});
export const createInputSchema = z.discriminatedUnion('mode', [
  creation.extend({ mode: z.literal('normal') }),
  creation.extend({ mode: z.literal('consolidation'), source_round_id: readingUuid }),
]);

const skipReasonSchema = z.enum(['user_skip', 'playback_failure']);
export const feedbackInputSchema = z.discriminatedUnion('result', [
  versionInputSchema.extend({ result: z.literal('rated'), assessment: assessmentSchema }),
  versionInputSchema.extend({ result: z.literal('skipped'), skip_reason: skipReasonSchema }),
]);

export const reportInputSchema = z.strictObject({
  device_key: readingUuid,
  stage: z.enum(['authorization', 'load', 'play']),
  error_kind: z.enum(['network', 'timeout', 'decoder', 'unknown']),
});

export type ContentType = z.infer<typeof contentTypeSchema>;
export type Assessment = z.infer<typeof assessmentSchema>;
export type SkipReason = z.infer<typeof skipReasonSchema>;
export type ReadingAction = z.infer<typeof actionSchema>;
export type Workbook = z.infer<typeof workbookSchema>;
export type WorkbookDetail = z.infer<typeof workbookDetailSchema>;
export type WorkbookQuery = z.infer<typeof workbookQuerySchema>;
export type Prompt = z.infer<typeof promptSchema>;
export type Reveal = z.infer<typeof revealSchema>;
export type CurrentItem = z.infer<typeof currentItemSchema>;
export type Round = z.infer<typeof roundSchema>;
export type RoundSummary = z.infer<typeof summarySchema>;
export type Receipt = z.infer<typeof receiptSchema>;
export type ReadingAudio = z.infer<typeof audioSchema>;
export type CreateInput = z.infer<typeof createInputSchema>;
export type ReportInput = z.infer<typeof reportInputSchema>;
