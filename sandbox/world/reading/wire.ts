/*
 * Turns workbooks and rounds into the shapes that the reading API sends, one set for each
 * protocol. Nothing is stored or changed here: counts are taken afresh from the Reader's standing
 * and from the targets' outcomes and ratings. Both round shapes share a common part and the same
 * rule for hiding an answer, and differ in how they count and in how they name the item on show.
 */
import type {
  Assessment,
  Round as FirstVersionRound,
  RoundSummary,
  Workbook as WorkbookOnWire,
} from '../../../src/reading/api/readingRecords';
import type { ReviewRound, ReviewWorkbook } from '../../../src/reading/api/reviewRecords';
import type { Reader } from './Reader';
import { entryOf, type Outcome, type Round, type Target } from './Round';
import type { Workbook } from './workbooks';

export function workbookOnWire(reader: Reader, book: Workbook): WorkbookOnWire {
  return {
    id: book.id,
    title: book.title,
    description: book.description,
    content_type: book.type,
    available_count: book.items.length,
    covered_count: reader.standing(book).covered.length,
  };
}

export function reviewWorkbookOnWire(reader: Reader, book: Workbook): ReviewWorkbook {
  // Rounds keep the order in which they were opened, so the single `active_round_id` below is that
  // of the oldest one still active.
  const rounds = reader.activeRounds(book).map(({ id, plan }) => ({
    id,
    protocol_version: plan.protocol,
    entry: entryOf(plan.mode),
  }));
  const common = {
    id: book.id,
    active_rounds: rounds,
    active_round_id: rounds[0]?.id ?? null,
    active_protocol_version: rounds[0]?.protocol_version ?? null,
  };
  // A withdrawn workbook still lists its active rounds, but its title and counts are left out.
  if (book.withdrawn) return { ...common, availability: 'withdrawn' };
  const { due, weak, nextDue } = reader.standing(book);
  return {
    ...common,
    ...workbookOnWire(reader, book),
    availability: 'available',
    due_count: due.length,
    weak_count: weak.length,
    next_due_date: nextDue,
  };
}

/**
 * Also serves for `pending`, the outcome of a target that hasn't ended yet.
 */
const endedAs = (round: Round, outcome: Outcome) =>
  round.targets.filter((target) => target.outcome === outcome);

/**
 * The device is that of the asking phone; `requires_resume` can thus differ between two phones
 * that look at the same round.
 */
const commonOf = (round: Round, device: string) => ({
  id: round.id,
  workbook_id: round.plan.book.id,
  status: round.status,
  end_reason: round.endReason,
  version: round.version,
  selected_size: round.targets.length,
  requires_resume: round.requiresResume(device),
});

/**
 * The answer is sent only once the round is revealed, so a phone can't show it early. The flag
 * belongs to the round and is reset with every new presentation.
 */
const sight = (round: Round, { item }: Target) =>
  round.revealed
    ? { state: 'revealed' as const, reveal: item.reveal }
    : { state: 'hidden' as const, reveal: null };

export function firstVersionOnWire(round: Round, device: string): FirstVersionRound {
  const { current, targets, plan } = round;
  const lost = endedAs(round, 'unavailable');
  // Looks at the first rating alone, which is the only one in protocol 1, where any rating settles
  // the item.
  const rated = (as: Assessment) => targets.filter(({ ratings }) => ratings[0] === as).length;
  return {
    ...commonOf(round, device),
    mode: plan.mode === 'new' ? 'normal' : 'consolidation',
    counts: {
      known: rated('known'),
      unsure: rated('unsure'),
      unknown: rated('unknown'),
      skipped: endedAs(round, 'skipped').length,
      unavailable: lost.length,
      unprocessed: endedAs(round, 'pending').length,
    },
    unavailable_items: lost.map(({ item }) => ({ item_id: item.id })),
    current_item: current
      ? {
          item_id: current.item.id,
          position: current.position,
          ...current.item.prompt,
          ...sight(round, current),
        }
      : null,
  };
}

export function firstVersionSummary(round: Round, device: string): RoundSummary {
  // Takes the current item out and passes on everything else, so the summary follows any change to
  // the full shape.
  const { current_item: _, ...rest } = firstVersionOnWire(round, device);
  return rest;
}

export function reviewOnWire(round: Round, device: string): ReviewRound {
  const { current } = round;
  // The newest attempt's id, since Round.shown refuses older ones. It is undefined when the round
  // is over or its last item awaits a decision, and `current_attempt` is then null.
  const attemptId = current?.attempts.at(-1);
  return {
    ...commonOf(round, device),
    protocol_version: 2,
    mode: round.plan.mode,
    counts: {
      passed: endedAs(round, 'passed').length,
      deferred: endedAs(round, 'deferred').length,
      skipped: endedAs(round, 'skipped').length,
      pending: endedAs(round, 'pending').length,
    },
    tail_target_id: round.tail?.id ?? null,
    current_attempt:
      current && attemptId
        ? {
            attempt_id: attemptId,
            presentation: current.attempts.length,
            prompt: current.item.prompt,
            ...sight(round, current),
          }
        : null,
  };
}
