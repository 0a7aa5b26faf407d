// The records of the trust service, as they arrive. Codes are open: the server may know more.
export interface AppealPage<Row> {
  readonly items: readonly Row[];
  readonly next_cursor?: string | null;
}

export interface DecisionAction {
  readonly id: string;
  readonly type: string;
  readonly effective_at: string;
  readonly expires_at?: string | null;
  readonly content_restoration: string;
  readonly local_effect: string;
  readonly sync_status: string;
}

export interface AccountCapabilities {
  readonly accountAllowed: boolean;
  readonly chatSendAllowed: boolean;
  readonly publishAllowed: boolean;
}

/** Texts are counted in code points. A decision carries the first limit, an appeal the next two. */
export interface AppealPolicy {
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

export type AppealStatus = 'submitted' | 'under_review' | 'resolved' | 'withdrawn';

export interface AppealSummary {
  readonly appeal_id: string;
  readonly status: AppealStatus;
  readonly submitted_at: string;
}

export interface AppealOutcome {
  readonly resolution: string;
  /** 1 for the first conclusion, and one more with each correction. */
  readonly sequence: number | string;
  readonly public_note: string;
  readonly created_at: string;
}

export interface AppealMaterial {
  readonly material_id: string;
  readonly material_version: number | string;
  readonly accepted_at: string;
  readonly text: string | null;
  readonly evidence_ids: readonly string[];
}

export interface AppealTimelineEvent {
  readonly event_id: string;
  readonly created_at: string;
  readonly text: string | null;
}

export interface AppealCase extends AppealSummary {
  readonly decision_id: string;
  readonly reason: string;
  /** The first conclusion; the one in force is `current_outcome`. */
  readonly resolution: string | null;
  readonly current_outcome: AppealOutcome | null;
  readonly materials: readonly AppealMaterial[];
  readonly supplement_deadline: string | null;
  readonly policy: AppealPolicy | null;
  readonly image_upload_available: boolean;
  readonly version: unknown;
  readonly actions: readonly DecisionAction[];
  readonly capabilities: AccountCapabilities;
  readonly timeline: readonly AppealTimelineEvent[];
}

export interface GovernanceNotice {
  readonly notice_id: string;
  readonly available_at: string;
  readonly public_note: string | null;
  readonly decision_id: string;
}

export interface EvidenceContent {
  readonly content_type: string;
  readonly base64: string;
}

export const isAppealOpen = ({ status }: AppealSummary): boolean =>
  status === 'submitted' || status === 'under_review';

export const isPastSupplements = ({ supplement_deadline }: AppealCase, now: number): boolean =>
  Boolean(supplement_deadline) && Date.parse(supplement_deadline ?? '') <= now;
