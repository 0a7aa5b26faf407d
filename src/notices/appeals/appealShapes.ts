// What the screens cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { drawable, listOf, maybe, maybeText, text, textList } from '../../core/http/shapeParts';

const record = z.object({});
const effects = { actions: listOf({}), capabilities: record };

const decisionRow = z.object({ decision_id: text, actions: listOf({}), eligibility: record });
const summary = z.object({ appeal_id: text });
const notice = z.object({ public_note: maybeText });

/**
 * One bad row fails the whole page, while an empty items array passes. The cursor is not tested
 * here.
 */
const pageOf = (row: z.ZodType) => fits(z.object({ items: z.array(row) }));

/**
 * A single decision must also carry subject and capabilities, which a row in a page may lack.
 */
export const isDecision = fits(decisionRow.extend({ subject: record, ...effects }));
export const isDecisionPage = pageOf(decisionRow);
export const isAppealPage = pageOf(summary);
export const isNoticePage = pageOf(notice);

/**
 * The appeal's id is required, and so are its lists.
 */
export const isAppeal = fits(
  summary.extend({
    reason: maybeText,
    current_outcome: maybe({ public_note: maybeText, sequence: drawable }),
    materials: listOf({ text: maybeText, evidence_ids: textList }),
    timeline: listOf({ text: maybeText }),
    ...effects,
  }),
);
