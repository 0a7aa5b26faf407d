// No-shows: from the report to the decision. The decision and its appeal are kept by `world.trust`,
// so the appeal centre and the life-cycle page show one and the same.
import { randomUUID } from 'node:crypto';
import type { DateCaseStatus } from '../../../src/dates/journals/lifecycleRecords';
import { idOf } from '../content/ids';
import * as appeals from '../trust/cases';
import type { Dates } from './Dates';
import {
  checkInWindow,
  conflict,
  forbidden,
  type MeetUp,
  missing,
  otherOf,
  partnerOf,
} from './date';
import { type Policy, SECOND } from './policy';

/**
 * For these five seconds after a waiver, an existing case still reads as it did, though the intent
 * is already marked as waived.
 */
const WAIVER_MS = 5 * SECOND;
const NOTE = '约会未到场，已记为正式爽约。\nບໍ່ມາຕາມນັດ ແລະ ຖືກບັນທຶກວ່າຜິດນັດແລ້ວ.';

export interface Case {
  readonly id: string;
  readonly dateId: string;
  readonly accusedId: string;
  /**
   * Defence deadline, pause and appeal period are all reckoned from the date's own terms, so a
   * later `setPolicy` does not move them.
   */
  readonly terms: Policy;
  readonly openedAt: number;
  readonly defenseDeadlineAt: number;
  readonly defences: string[];
  /** A granted appeal does not show here: ask `statusOf`. */
  stage: DateCaseStatus;
  /** The version of the reporter's intent that the case has taken in. */
  sourceVersion: number;
  /**
   * Set by `decide` for a formal no-show. It stays null for a dismissed case, and is kept when a
   * waiver revokes the decision.
   */
  decisionId: string | null;
}

export class Cases {
  private cases: Case[] = [];

  constructor(private readonly dates: Dates) {}

  /** Those against an account, newest first. */
  of(accountId: string): Case[] {
    return this.cases
      .filter(({ accusedId }) => accusedId === accountId)
      .sort((one, other) => other.openedAt - one.openedAt);
  }

  about(date: MeetUp): Case | undefined {
    return this.cases.find(({ dateId }) => dateId === date.id);
  }

  decisionOf({ accusedId, decisionId }: Case): appeals.Decision | null {
    return decisionId === null ? null : this.dates.world.trust.decision(accusedId, decisionId);
  }

  /**
   * The last conclusion of the appeal counts. Anything but 'denied' reads as 'revoked', even while
   * `stage` still says 'formal_no_show'. Without an appeal or a conclusion, `stage` stands.
   */
  statusOf(found: Case): DateCaseStatus {
    const resolution = this.decisionOf(found)?.appeal?.conclusions.at(-1)?.resolution;
    return resolution && resolution !== 'denied' ? 'revoked' : found.stage;
  }

  /**
   * Null while there is no decision. The period runs from the decision, not from the opening of
   * the case: decided at 1,000 s with 600 s allowed, it ends at 1,600 s.
   */
  appealDeadlineOf(found: Case): number | null {
    const decision = this.decisionOf(found);
    return decision && decision.at + found.terms.no_show_appeal_seconds * SECOND;
  }

  /** The formal no-shows that count against an account. */
  inForce(accountId: string): { dateId: string; at: number; pauseEndsAt: number }[] {
    // Cases with no decision or a revoked one drop out through the empty list. One whose pause has
    // ended stays in, since it still counts in the history, so callers must compare `pauseEndsAt`
    // with now.
    return this.of(accountId).flatMap((found) => {
      const at = this.decisionOf(found)?.at;
      if (at === undefined || this.statusOf(found) !== 'formal_no_show') return [];
      const pauseEndsAt = at + found.terms.no_show_pause_seconds * SECOND;
      return [{ dateId: found.dateId, at, pauseEndsAt }];
    });
  }

  report(accountId: string, date: MeetUp): void {
    const { dates } = this;
    const other = partnerOf(date, accountId);
    const terms = termsOf(date);
    const now = dates.now();
    const { closesAt } = checkInWindow(date, terms);
    if (!date.arrivals.has(accountId)) throw forbidden('只有已到场的一方可以报告。');
    if (date.arrivals.has(other)) throw conflict('对方已经到场，不能报告未到场。');
    if (date.intents.has(accountId)) throw conflict('你已经报告或选择了不追究。');
    // Both ends of the reporting period are included. With 900 s of grace, a report is refused 899
    // s after the start and taken at 900 s.
    if (now < date.startAt + terms.no_show_grace_seconds * SECOND) {
      throw conflict('宽限时间还没有结束，请再等一等。');
    }
    if (now > closesAt + terms.no_show_report_seconds * SECOND) throw conflict('报告期限已过。');
    date.intents.set(accountId, { waived: false, version: 1 });
    dates.notices.record(date, 'report');
    // Before closing, the report waits for the timer set by `awaitClosing`, which leaves the other
    // time to arrive. From closing on, the case is opened here.
    if (now >= closesAt) this.admitReport(date);
  }

  /** Once check-in has closed: a report becomes a case, unless the other came meanwhile. */
  admitReport(date: MeetUp): void {
    for (const [reporter, intent] of date.intents) {
      const accusedId = otherOf(date, reporter);
      // A waiver made before closing stops the case from opening at all, without waiting for its
      // delay.
      if (intent.waived || !accusedId || date.arrivals.has(accusedId)) continue;
      const terms = termsOf(date);
      const openedAt = this.dates.now();
      const opened: Case = {
        id: idOf(`case:${date.id}`),
        dateId: date.id,
        accusedId,
        terms,
        openedAt,
        defenseDeadlineAt: openedAt + terms.no_show_defense_seconds * SECOND,
        defences: [],
        stage: 'pending_no_show',
        sourceVersion: intent.version,
        decisionId: null,
      };
      this.cases.push(opened);
      // Silence until the deadline counts as a formal no-show. A defence or a waiver changes the
      // stage meanwhile, so it must be read when the timer runs, not when it is set.
      this.dates.schedule(date, opened.defenseDeadlineAt, () => {
        if (opened.stage === 'pending_no_show') this.decide(opened, 'formal_no_show');
      });
    }
  }

  waive(accountId: string, date: MeetUp): void {
    const { dates } = this;
    partnerOf(date, accountId);
    termsOf(date);
    const earlier = date.intents.get(accountId);
    if (!date.arrivals.has(accountId)) throw forbidden('只有已到场的一方可以选择不追究。');
    if (earlier?.waived) throw conflict('你已经选择了不追究。');
    // A waiver with no earlier report gets version 1; one that follows a report of version 1 gets
    // version 2.
    const version = (earlier?.version ?? 0) + 1;
    date.intents.set(accountId, { waived: true, version });
    dates.notices.record(date, 'waive');
    dates.schedule(date, dates.now() + WAIVER_MS, () => {
      const found = this.about(date);
      if (found) this.drop(found, version);
    });
  }

  defend(accountId: string, caseId: string, text: string): void {
    const found = this.cases.find(({ id }) => id === caseId.toLowerCase());
    if (!found) throw missing('这个案件不存在。');
    if (found.accusedId !== accountId) throw forbidden('只有当事人可以申辩。');
    assertUndecided(found);
    // At the deadline itself a defence is too late, as that is when the timer decides. Before it,
    // more defences may be added to a case already under review.
    if (this.dates.now() >= found.defenseDeadlineAt) throw conflict('申辩期限已过。');
    found.defences.push(text);
    found.stage = 'under_review';
  }

  /**
   * Works once for each case, as a second outcome is refused. A dismissal leaves nothing in trust.
   */
  decide(found: Case, outcome: 'formal_no_show' | 'dismissed'): void {
    assertUndecided(found);
    found.stage = outcome;
    if (outcome === 'dismissed') return;
    found.decisionId = this.dates.world.trust.decide(found.accusedId, {
      id: idOf(`decision:${found.id}`),
      at: this.dates.now(),
      measures: ['dates_pause'],
      seconds: found.terms.no_show_pause_seconds,
      note: NOTE,
      takesImages: false,
    }).id;
  }

  appeal(accountId: string, decisionId: string, text: string): void {
    const { found, decision } = this.standingDecision(accountId, decisionId);
    const at = this.dates.now();
    if (decision.appeal) throw conflict('这项决定已有申诉。');
    // Unlike a defence, an appeal is still taken at the very deadline. The fallback is never
    // reached, because `standingDecision` has already found the decision.
    if (at > (this.appealDeadlineOf(found) ?? 0)) throw conflict('申诉期限已过。');
    appeals.open(decision, randomUUID(), { at, text, evidence: [] });
  }

  supplement(accountId: string, decisionId: string, text: string): void {
    const { appeal } = this.standingDecision(accountId, decisionId).decision;
    if (!appeal || !appeals.isOpen(appeal)) throw conflict('没有正在处理的申诉。');
    appeals.addMaterial(appeal, { at: this.dates.now(), text, evidence: [] });
  }

  forget(date: MeetUp): void {
    const found = this.about(date);
    if (found?.decisionId) this.dates.world.trust.forget(found.decisionId);
    this.cases = this.cases.filter((each) => each !== found);
  }

  /** The waiver takes effect: count and pause are undone, and an open appeal has won. */
  private drop(found: Case, version: number): void {
    const decision = this.decisionOf(found);
    found.sourceVersion = version;
    found.stage = decision ? 'revoked' : 'dismissed';
    if (!decision) return;
    const now = this.dates.now();
    // A pause is only ever shortened: at 800, one that runs until 2,000 or has no end now ends at
    // 800, while one that ended at 500 keeps its 500.
    for (const measure of decision.measures) measure.until = Math.min(measure.until ?? now, now);
    if (appeals.isAppealed(decision) && appeals.isOpen(decision.appeal)) {
      appeals.conclude(decision, 'granted', now);
    }
  }

  /**
   * Shared gate for `appeal` and `supplement`. Ownership is checked before status, so a stranger
   * never learns whether the decision was revoked.
   */
  private standingDecision(accountId: string, decisionId: string) {
    const found = this.cases.find((each) => each.decisionId === decisionId.toLowerCase());
    const decision = found && this.decisionOf(found);
    if (!decision) throw missing('这项决定不存在。');
    if (found.accusedId !== accountId) throw forbidden('只有当事人可以申诉。');
    if (this.statusOf(found) !== 'formal_no_show') throw conflict('这项决定已经撤销。');
    return { found, decision };
  }
}

function termsOf({ terms }: MeetUp): Policy {
  if (!terms) throw conflict('旧约会没有锁定爽约规则，不能追溯。');
  return terms;
}

function assertUndecided({ stage }: Case): void {
  if (stage !== 'pending_no_show' && stage !== 'under_review') throw conflict('案件已有结果。');
}
