/*
 * Turns a decision, an appeal or a notice into one common row with finished texts, so that the
 * list can draw all three alike. The language is passed in because no hook is used here.
 */
import { formatDateTime } from '../../../core/i18n/isoDateTime';
import type { LanguageCode } from '../../../core/i18n/languageProfile';
import { appealCopy } from '../appealCopy';
import { appealActionLabel, labelIn, labelledTime } from '../appealLabels';
import type { AppealSummary, GovernanceNotice, ModerationDecision } from '../appealRecords';

export type CenterRecord = ModerationDecision | AppealSummary | GovernanceNotice;

export interface CenterRow {
  readonly kind: 'decision' | 'appeal' | 'notice';
  readonly key: string;
  /** The appeal that an appeal's row opens; for the other two, the decision. */
  readonly opens: string;
  readonly label: string;
  readonly hint: string;
}

/**
 * Leaves out null, undefined and empty parts, so no blank line appears: 'a', null and 'b' become
 * two lines.
 */
const lines = (...all: (string | null | undefined)[]) => all.filter(Boolean).join('\n');

/** A record is told by its members, not by the list it came from. */
export function centerRow(record: CenterRecord, lang: LanguageCode): CenterRow {
  const copy = appealCopy[lang];
  // A decision_id would not do as the test, because notices carry one too.
  if ('eligibility' in record) {
    const { deadline } = record.eligibility;
    return {
      kind: 'decision',
      key: record.decision_id,
      opens: record.decision_id,
      label: copy.decision,
      hint: lines(
        formatDateTime(record.decided_at),
        record.actions.map(({ type }) => appealActionLabel(type, lang)).join('、'),
        deadline && labelledTime(copy.deadline, deadline),
      ),
    };
  }
  // An unlisted status can leave labelIn without a text, and the label is then empty.
  if ('status' in record) {
    return {
      kind: 'appeal',
      key: record.appeal_id,
      opens: record.appeal_id,
      label: labelIn(copy.status, record.status) ?? '',
      hint: formatDateTime(record.submitted_at),
    };
  }
  // Whatever has neither eligibility nor status is taken as a notice.
  return {
    kind: 'notice',
    key: record.notice_id,
    opens: record.decision_id,
    label: copy.notices,
    hint: lines(formatDateTime(record.available_at), record.public_note),
  };
}
