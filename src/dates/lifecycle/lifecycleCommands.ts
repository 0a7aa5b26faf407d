// What can be asked of the server about a confirmed date, and when. The ids go in as they were
// read: the journal lets no path out that holds anything but a well-formed one.
import type { TextPair } from '../../core/i18n/useText';
import { timeOf } from '../../social/dates/dateAnswers';
import type { LifecycleCommandRecord } from '../journals/lifecycleJournal';
import type {
  DateCaseRecord,
  DateLifecycleView,
  DatePostponement,
  NoShowIntent,
} from '../journals/lifecycleRecords';
import { LIFECYCLE_COPY as COPY, statusLabel } from './lifecycleCopy';

export type LifecycleCommand = Pick<LifecycleCommandRecord, 'path' | 'body'>;

const DATES = '/api/v1/social/dates/';
const TRUST = '/api/v1/trust/dates/';

/** Its result shows in the date's view, where a defence's or an appeal's does not. */
export const concernsDate = ({ path }: LifecycleCommand): boolean => path.startsWith(DATES);

/** Nobody can be late for it, or stay away. */
export const isCalledOff = ({ status }: DateLifecycleView): boolean => status === 'cancelled';

export const mayAskPostponement = ({ policy, status, postponements }: DateLifecycleView): boolean =>
  Boolean(policy) &&
  status === 'confirmed' &&
  !postponements?.some((postponement) => postponement.status === 'pending');

/** Null unless the text is a whole number of minutes that the date's rule allows. */
export function postponeCommand(
  dateId: string,
  { policy, start_at }: DateLifecycleView,
  minutesText: string,
): LifecycleCommand | null {
  const seconds = /^[0-9]+$/.test(minutesText) ? Number(minutesText) * 60 : 0;
  const start = new Date(timeOf(start_at) + seconds * 1000);
  const allowed = policy && seconds > 0 && seconds <= policy.postpone_max_seconds;
  if (!allowed || Number.isNaN(start.getTime())) return null;
  return { path: `${DATES}${dateId}/postponements`, body: { new_start_at: start.toISOString() } };
}

export const awaitsAnswerOf = (account: string, asked: DatePostponement): boolean =>
  asked.status === 'pending' && asked.requester_user_id !== account;

export const answerCommand = (
  dateId: string,
  { id, version }: DatePostponement,
  accept: boolean,
): LifecycleCommand => ({
  path: `${DATES}${dateId}/postponements/${id}/response`,
  body: { accept, expected_version: version },
});

export const noShowCommand = (dateId: string, step: 'report' | 'waive'): LifecycleCommand => ({
  path: `${DATES}${dateId}/no-show/${step}`,
  body: {},
});

export const markReadCommand = (noticeId: string): LifecycleCommand => ({
  path: `${DATES}lifecycle-notifications/${noticeId}/read`,
  body: {},
});

/** What the accused may write in a case now, and where it goes. */
export function caseStatement(
  record: DateCaseRecord,
): { readonly label: TextPair; readonly action: TextPair; readonly path: string } | null {
  const { id, status, decision_id, appeal_status, materials } = record;
  if (status === 'pending_no_show' || status === 'under_review') {
    return { label: COPY.defenceLabel, action: COPY.defend, path: `${TRUST}cases/${id}/defense` };
  }
  if (status !== 'formal_no_show' || !decision_id) return null;
  const path = `${TRUST}decisions/${decision_id}/appeal`;
  if (appeal_status === 'submitted') {
    return { label: COPY.appealLabel, action: COPY.addMaterial, path: `${path}/materials` };
  }
  const wasDecided = materials?.some(({ kind }) => kind === 'appeal');
  return wasDecided ? null : { label: COPY.appealLabel, action: COPY.appeal, path };
}

/** How the viewer's report or waiver stands. */
export function intentLine({ waived, version, governance }: NoShowIntent): TextPair {
  if (!waived) return governance ? statusLabel(governance.status) : COPY.reportSaved;
  let result: TextPair = COPY.noPenalty;
  if (governance) {
    const lags = Number(governance.source_version) < Number(version);
    result = lags ? COPY.revoking : statusLabel(governance.status);
  }
  return [COPY.waived[0] + result[0], COPY.waived[1] + result[1]];
}
