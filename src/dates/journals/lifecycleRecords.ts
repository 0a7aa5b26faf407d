// What happens to a date after its confirmation, as the server sends it: times are ISO texts.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { drawables, maybeText } from '../../core/http/shapeParts';
import type { DateLifecycleRule } from '../../social/dates/dateRecords';

const postponement = z.object({ status: maybeText });
const view = z.object({ postponements: z.array(postponement).nullish() });
const material = z.object({ text: maybeText });
const dateCase = z.object({ status: maybeText, materials: z.array(material).nullish() });
const history = z.object({
  ...drawables('completed', 'no_show', 'late_cancel'),
  items: z.array(z.looseObject({})),
});
const notice = z.object({ title: maybeText });

export const isView = fits(view);
export const isCaseList = fits(z.object({ items: z.array(dateCase) }));
export const isHistory = fits(history);
export const isNoticeList = fits(z.object({ items: z.array(notice) }));

export interface DatePostponement extends z.infer<typeof postponement> {
  readonly id: string;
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

export interface DateLifecycleView extends z.infer<typeof view> {
  readonly status: string;
  readonly start_at: string;
  readonly end_at: string;
  readonly original_start_at?: string | null;
  /** None on a date from before these rules. */
  readonly policy?: DateLifecycleRule | null;
  readonly postponements?: DatePostponement[] | null;
  readonly intent?: NoShowIntent | null;
}

interface CaseMaterial extends z.infer<typeof material> {
  readonly id: string;
  readonly kind: string;
}

export interface DateCaseRecord extends z.infer<typeof dateCase> {
  readonly id: string;
  readonly date_public_id: string;
  readonly decision_id?: string | null;
  /** "submitted" once an appeal was filed. */
  readonly appeal_status?: string | null;
  readonly defense_deadline_at: string;
  readonly appeal_deadline_at?: string | null;
  readonly materials?: CaseMaterial[] | null;
}

export interface FulfilmentHistory extends z.infer<typeof history> {
  readonly admission: { readonly allowed: boolean; readonly restricted_until?: string | null };
  readonly items: {
    readonly kind: string;
    readonly date_id: string;
    readonly occurred_at: string;
  }[];
}

export interface LifecycleNotice extends z.infer<typeof notice> {
  readonly id: string;
  readonly date_id: string;
  readonly kind: string;
  readonly occurred_at: string;
  readonly read_at?: string | null;
}
