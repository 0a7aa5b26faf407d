/*
 * Turns decisions and their appeals into the records that the appeals client code reads. Each view
 * is built afresh from the decision, while the clock, the policy and the answers about what is
 * allowed come from Trust. A decision and its appeal share actionsOf, so both show the same
 * actions, and appealView builds on appealRow, so a list and a case agree on the status.
 */
import type {
  AppealCase,
  AppealSummary,
  DecisionAction,
  GovernanceNotice,
  ModerationDecision,
} from '../../../src/notices/appeals/appealRecords';
import { type Appeal, type Appealed, type Decision, isInForce, PERIOD } from './cases';
import type { Trust } from './Trust';

function actionsOf({ clock }: Trust, decision: Decision): DecisionAction[] {
  // The id is the measure's place in the list, so measures must keep their order: for decision d
  // the second one is d:1. Notices are numbered the same way, so d:1 may also name a notice.
  return decision.measures.map((measure, index) => ({
    id: `${decision.id}:${index}`,
    type: measure.type,
    effective_at: clock.iso(decision.at),
    expires_at: measure.until === null ? null : clock.iso(measure.until),
    content_restoration: measure.type === 'content_remove' ? 'not_restored' : 'not_applicable',
    local_effect: isInForce(decision, measure, clock.now()) ? 'active' : 'ended',
    sync_status: measure.sync,
  }));
}

export function decisionView(trust: Trust, decision: Decision): ModerationDecision {
  const { iso } = trust.clock;
  // Null when nothing stands in the way of an appeal, which is what can_submit rests on.
  const reason = trust.obstacle(decision);
  return {
    decision_id: decision.id,
    decided_at: iso(decision.at),
    subject: { removed: decision.measures.some(({ type }) => type === 'content_remove') },
    actions: actionsOf(trust, decision),
    capabilities: trust.capabilities(decision.accountId),
    eligibility: {
      can_submit: reason === null,
      deadline: decision.notifiedAt === null ? null : iso(decision.notifiedAt + PERIOD),
      reason,
      policy: trust.policy,
    },
    existing_appeal_id: decision.appeal?.id ?? null,
    image_upload_available: trust.takesImages(decision),
  };
}

function statusOf({ withdrawn, conclusions, inReview }: Appeal): AppealSummary['status'] {
  // The order matters: an appeal that is in review and has a conclusion counts as resolved, and a
  // withdrawn one stays withdrawn whatever else it holds.
  if (withdrawn) return 'withdrawn';
  if (conclusions.length > 0) return 'resolved';
  return inReview ? 'under_review' : 'submitted';
}

export function appealRow({ clock }: Trust, { appeal }: Appealed): AppealSummary {
  return { appeal_id: appeal.id, status: statusOf(appeal), submitted_at: clock.iso(appeal.at) };
}

export function appealView(trust: Trust, decision: Appealed): AppealCase {
  const { iso } = trust.clock;
  const { id, at, materials, conclusions, events } = decision.appeal;
  // The latest conclusion is the current outcome, while resolution below keeps the first. After
  // two conclusions the sequence is "2"; with none, both are null.
  const outcome = conclusions.at(-1);
  return {
    ...appealRow(trust, decision),
    decision_id: decision.id,
    reason: materials[0]?.text ?? '',
    resolution: conclusions[0]?.resolution ?? null,
    current_outcome: outcome
      ? {
          resolution: outcome.resolution,
          sequence: String(conclusions.length),
          public_note: outcome.note,
          created_at: iso(outcome.at),
        }
      : null,
    materials: materials.map((material, index) => ({
      material_id: `${id}:${index}`,
      material_version: index + 1,
      accepted_at: iso(material.at),
      text: material.text,
      evidence_ids: material.evidence.map((each) => each.id),
    })),
    supplement_deadline: iso(at + PERIOD),
    policy: trust.policy,
    image_upload_available: trust.takesImages(decision),
    version: events.length,
    actions: actionsOf(trust, decision),
    capabilities: trust.capabilities(decision.accountId),
    timeline: events.map((event, index) => ({
      event_id: `${id}:${index}`,
      created_at: iso(event.at),
      text: event.text,
    })),
  };
}

export function noticeRows({ clock }: Trust, decision: Decision): GovernanceNotice[] {
  return decision.notices.map(({ at, note }, index) => ({
    notice_id: `${decision.id}:${index}`,
    available_at: clock.iso(at),
    public_note: note,
    decision_id: decision.id,
  }));
}
