// The records of the trust service as they arrive, and what they must hold, because the screens cannot
// do without it. Codes are open: the server may know more.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { isRecord } from '../../core/http/envelope';
import { drawable, itemsOf, maybeText, text, textList } from '../../core/http/shapeParts';

/**
 * Row is a compile-time claim alone. The cursor may be null or absent as well as a string, so a
 * reader has to take both as no cursor.
 */
export interface AppealPage<Row> {
  readonly items: readonly Row[];
  readonly next_cursor?: string | null | undefined;
}

/**
 * Codes are plain strings and not unions, so an unfamiliar one still type-checks and the screens
 * need a fallback for it. A null or absent expires_at leaves the period with a start and no end.
 */
export interface DecisionAction {
  readonly id: string;
  readonly type: string;
  readonly effective_at: string;
  readonly expires_at?: string | null;
  readonly content_restoration: string;
  readonly local_effect: string;
  readonly sync_status: string;
}

/**
 * True means allowed. The screens test with a negation, so an absent member is drawn as a
 * restriction.
 */
export interface AccountCapabilities {
  readonly accountAllowed: boolean;
  readonly chatSendAllowed: boolean;
  readonly publishAllowed: boolean;
}

/** Texts are counted in code points. A decision carries the first limit, an appeal the next two. */
interface AppealPolicy {
  readonly initial_text_max?: number;
  readonly supplement_text_max?: number;
  readonly total_text_max?: number;
  readonly image_count_max?: number;
  readonly image_bytes_max?: number;
}

export interface DecisionEligibility {
  readonly can_submit: boolean;
  readonly deadline: string | null;
  readonly reason: string | null;
  readonly policy: AppealPolicy | null;
}

/**
 * A set existing_appeal_id outranks eligibility.can_submit on the decision screen.
 */
export interface ModerationDecision {
  readonly decision_id: string;
  readonly decided_at: string;
  readonly subject: { readonly removed: boolean };
  readonly actions: readonly DecisionAction[];
  readonly capabilities: AccountCapabilities;
  readonly eligibility: DecisionEligibility;
  readonly existing_appeal_id: string | null;
  readonly image_upload_available: boolean;
}

type AppealStatus = 'submitted' | 'under_review' | 'resolved' | 'withdrawn';

export interface AppealSummary {
  readonly appeal_id: string;
  readonly status: AppealStatus;
  readonly submitted_at: string;
}

/**
 * Only these two members are tested at run time. The interface below adds resolution and
 * created_at as types, without a test for them.
 */
const outcome = z.object({
  public_note: maybeText,
  /** 1 for the first conclusion, and one more with each correction. */
  sequence: drawable,
});

interface AppealOutcome extends z.infer<typeof outcome> {
  readonly resolution: string;
  readonly created_at: string;
}

/**
 * As with the outcome, the ids and times that the interface adds are typed and not tested.
 */
const material = z.object({ text: maybeText, evidence_ids: textList });

interface AppealMaterial extends z.infer<typeof material> {
  readonly material_id: string;
  readonly material_version: number | string;
  readonly accepted_at: string;
}

/**
 * A missing text passes, and the timeline then draws a general line in its place.
 */
const event = z.object({ text: maybeText });

export interface AppealTimelineEvent extends z.infer<typeof event> {
  readonly event_id: string;
  readonly created_at: string;
}

/**
 * Accepts an object with whatever members, and refuses null, an array or a primitive.
 */
const record = z.object({});
/**
 * Shared by the full decision and the appeal. z.custom hands on the value as it arrived, whereas
 * z.object would drop the keys it does not list from its result.
 */
const effects = {
  actions: z.array(z.custom<DecisionAction>(isRecord)),
  capabilities: z.custom<AccountCapabilities>(isRecord),
};

const summary = z.object({ appeal_id: text });

/**
 * A null or absent outcome passes, but materials and timeline must be arrays, which may be empty.
 */
const appeal = summary.extend({
  reason: maybeText,
  /** The one in force. */
  current_outcome: z.custom<AppealOutcome>(fits(outcome)).nullish(),
  materials: z.array(z.custom<AppealMaterial>(fits(material))),
  timeline: z.array(z.custom<AppealTimelineEvent>(fits(event))),
  ...effects,
});

export interface AppealCase extends AppealSummary, z.infer<typeof appeal> {
  readonly appeal_id: string;
  readonly decision_id: string;
  /** Of the first conclusion. */
  readonly resolution: string | null;
  readonly supplement_deadline: string | null;
  readonly policy: AppealPolicy | null;
  readonly image_upload_available: boolean;
  readonly version: unknown;
}

const notice = z.object({ public_note: maybeText });

export interface GovernanceNotice extends z.infer<typeof notice> {
  readonly notice_id: string;
  readonly available_at: string;
  readonly decision_id: string;
}

/**
 * What a list row is built from: centerRow looks for eligibility and maps over actions, so a row
 * without them must not get through.
 */
const decisionRow = z.object({
  decision_id: text,
  actions: effects.actions,
  eligibility: record,
});

/**
 * A single decision also needs subject and capabilities, because its screen reads members of both
 * without a guard.
 */
export const isDecision = fits(decisionRow.extend({ subject: record, ...effects }));
export const isAppeal = fits(appeal);

/**
 * Row cannot be inferred from the schema, so the caller names it and must pair it with the right
 * one.
 */
const pageOf = <Row>(row: z.ZodType) => itemsOf<Row>(row).extend({ next_cursor: maybeText });

export const decisionPage = pageOf<ModerationDecision>(decisionRow);
export const appealPage = pageOf<AppealSummary>(summary);
export const noticePage = pageOf<GovernanceNotice>(notice);

/**
 * The evidence reader joins both members into a data address, and does so just for the image types
 * it lists.
 */
export interface EvidenceContent {
  readonly content_type: string;
  readonly base64: string;
}

/**
 * A status outside the two named here, an unlisted one included, counts as closed.
 */
export const isAppealOpen = ({ status }: AppealSummary): boolean =>
  status === 'submitted' || status === 'under_review';

/**
 * The deadline itself is already past: one that parses to 10000 is past at now 10000 and not at
 * 9999. No deadline gives false, and so does one that cannot be parsed, since NaN <= now is false.
 */
export const isPastSupplements = ({ supplement_deadline }: AppealCase, now: number): boolean =>
  Boolean(supplement_deadline) && Date.parse(supplement_deadline ?? '') <= now;
