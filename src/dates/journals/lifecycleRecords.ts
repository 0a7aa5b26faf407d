// What happens to a date after its confirmation, as the server sends it: times are ISO texts.
import type { DateLifecycleRule, DateStatus } from '../../social/dates/dateRecords';

export interface DatePostponement {
  readonly id: string;
  readonly status: 'pending' | 'accepted' | 'rejected' | 'expired';
  readonly old_start_at: string;
  readonly new_start_at: string;
  readonly deadline_at: string;
  readonly requester_user_id: string;
  readonly version: number;
}

export type DateCaseStatus =
  'pending_no_show' | 'under_review' | 'formal_no_show' | 'dismissed' | 'revoked';

export interface NoShowIntent {
  readonly waived: boolean;
  readonly version: number;
  /** Once a case was made of it; `source_version` is the intent's version that the case reflects. */
  readonly governance?: { readonly status: DateCaseStatus; readonly source_version: number } | null;
}

export interface DateLifecycleView {
  readonly status: DateStatus;
  readonly start_at: string;
  readonly end_at: string;
  readonly original_start_at?: string | null;
  /** None on a date from before these rules. */
  readonly policy?: DateLifecycleRule | null;
  readonly postponements: readonly DatePostponement[];
  readonly intent?: NoShowIntent | null;
}

export interface DateCaseRecord {
  readonly id: string;
  readonly date_public_id: string;
  readonly status: DateCaseStatus;
  readonly decision_id?: string | null;
  /** "submitted" once an appeal was filed. */
  readonly appeal_status?: string | null;
  readonly defense_deadline_at: string;
  readonly appeal_deadline_at?: string | null;
  readonly materials: readonly {
    readonly id: string;
    readonly kind: string;
    readonly text: string;
  }[];
}

export interface FulfilmentHistory {
  readonly completed: number;
  readonly no_show: number;
  readonly late_cancel: number;
  readonly admission: { readonly allowed: boolean; readonly restricted_until?: string | null };
  readonly items: readonly {
    readonly kind: string;
    readonly date_id: string;
    readonly occurred_at: string;
  }[];
}

export interface LifecycleNotice {
  readonly id: string;
  readonly date_id: string;
  readonly title: string;
  readonly kind: string;
  readonly occurred_at: string;
  readonly read_at?: string | null;
}
