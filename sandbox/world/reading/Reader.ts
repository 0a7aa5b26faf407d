import type { Assessment } from '../../../src/reading/api/readingRecords';
import type { IssueCategory, Protocol, ReviewAction } from '../../../src/reading/api/reviewRecords';
import { Failure } from '../../answers';
import { entryOf, Round, type RoundPlan, type Target } from './Round';
import type { Item, Workbook } from './workbooks';

/** What is known of an item that the learner has rated. */
interface Mark {
  weak: boolean;
  /** How often in a row it was known at first sight. */
  streak: number;
  due: string;
}

export interface Receipt {
  action: ReviewAction;
  request_key: string;
  accepted: boolean;
  round_id: string | null;
  /** An item or an attempt. */
  subject: string | null;
  accepted_version: number | null;
  outcome_code: string;
  created_at: string;
}

export interface ContentReport {
  id: string;
  text: string;
  category: IssueCategory;
  description: string;
}

const INTERVAL_DAYS = [1, 3, 7, 14];
const LONGEST_INTERVAL_DAYS = 30;
const DAY = 86_400_000;

const daysAfter = (date: string, days: number) =>
  new Date(Date.parse(date) + days * DAY).toISOString().slice(0, 10);

/** One account's reading practice. Every count is computed from its marks and its rounds. */
export class Reader {
  readonly rounds: Round[] = [];
  /** By protocol, action and request key. */
  readonly receipts = new Map<string, Receipt>();
  /** By request key. */
  readonly reports = new Map<string, ContentReport>();
  /** That of the latest round. */
  timezone = 'Asia/Vientiane';
  private readonly marks = new Map<string, Mark>();

  constructor(private readonly now: () => number) {}

  round(id: string, protocol?: Protocol): Round {
    const round = this.rounds.find((one) => one.id === id);
    if (round && (protocol ?? round.plan.protocol) === round.plan.protocol) return round;
    throw new Failure('NOT_FOUND', 'No such round.');
  }

  activeRounds(book: Workbook): Round[] {
    return this.rounds.filter(({ plan, status }) => plan.book === book && status === 'active');
  }

  /** The covered items, the longest overdue first. */
  standing(book: Workbook) {
    const today = this.today(this.timezone);
    const covered = book.items
      .flatMap((item) => {
        const mark = this.marks.get(item.id);
        return mark ? [{ ...mark, item }] : [];
      })
      .sort((a, b) => a.due.localeCompare(b.due));
    return {
      covered,
      due: covered.filter(({ due }) => due <= today),
      weak: covered.filter(({ weak }) => weak),
      nextDue: covered.find(({ due }) => due > today)?.due ?? null,
    };
  }

  /** The entry's active round, else a new one, or none when there is nothing to take. */
  open(plan: RoundPlan, size = 10): { round: Round | null; created: boolean } {
    if (plan.book.withdrawn) throw new Failure('CONFLICT', 'The workbook is withdrawn.');
    const entry = entryOf(plan.mode);
    const active = this.activeRounds(plan.book).find((one) => entryOf(one.plan.mode) === entry);
    if (active) return { round: active, created: false };
    this.timezone = plan.timezone;
    const items = this.candidates(plan).slice(0, size);
    if (items.length === 0) return { round: null, created: false };
    const round = new Round(plan, items);
    this.rounds.push(round);
    return { round, created: true };
  }

  /** Only the first sight in a round moves the schedule. */
  rate(round: Round, target: Target, assessment: Assessment): void {
    if (target.ratings.length === 0) this.mark(target.item, assessment, round.plan.timezone);
    round.rate(target, assessment);
  }

  mark(item: Item, assessment: Assessment, timezone = this.timezone): void {
    const weak = assessment !== 'known';
    const streak = weak ? 0 : (this.marks.get(item.id)?.streak ?? 0) + 1;
    const days = weak ? 1 : (INTERVAL_DAYS[streak - 1] ?? LONGEST_INTERVAL_DAYS);
    this.marks.set(item.id, { weak, streak, due: daysAfter(this.today(timezone), days) });
  }

  /** As if that many days had gone by. */
  passDays(days: number): void {
    for (const mark of this.marks.values()) mark.due = daysAfter(mark.due, -days);
  }

  private today(timeZone: string): string {
    return new Date(this.now()).toLocaleDateString('en-CA', { timeZone });
  }

  private candidates({ book, mode, sourceId = '' }: RoundPlan): Item[] {
    if (mode === 'new') return book.items.filter(({ id }) => !this.marks.has(id));
    if (mode === 'consolidation') {
      const { plan, targets } = this.round(sourceId);
      if (plan.book !== book) throw new Failure('CONFLICT', 'That round is of another workbook.');
      return targets.filter(({ outcome }) => outcome === 'deferred').map(({ item }) => item);
    }
    const { covered, due } = this.standing(book);
    const chosen = mode === 'due' ? due : covered.sort((a, b) => Number(b.weak) - Number(a.weak));
    return chosen.map(({ item }) => item);
  }
}
