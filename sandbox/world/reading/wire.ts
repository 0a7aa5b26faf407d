import type {
  Assessment,
  Round as FirstVersionRound,
  RoundSummary,
  Workbook as WorkbookOnWire,
} from '../../../src/reading/api/readingRecords';
import type {
  ReviewRound,
  ReviewSummary,
  ReviewWorkbook,
} from '../../../src/reading/api/reviewRecords';
import { revisionOf } from '../content/ids';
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
    default_round_size: 10,
    publication_version: 1,
  };
}

export function reviewWorkbookOnWire(reader: Reader, book: Workbook): ReviewWorkbook {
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
  if (book.withdrawn) return { ...common, availability: 'withdrawn' };
  const { publication_version: _, ...described } = workbookOnWire(reader, book);
  const { due, weak, nextDue } = reader.standing(book);
  return {
    ...common,
    ...described,
    availability: 'available',
    due_count: due.length,
    weak_count: weak.length,
    next_due_date: nextDue,
    default_round_size: 10,
  };
}

function tally({ targets }: Round) {
  return {
    rated: targets.filter(({ ratings }) => ratings.length > 0).length,
    ended: (outcome: Outcome) => targets.filter((one) => one.outcome === outcome).length,
    first: (rating: Assessment) => targets.filter(({ ratings }) => ratings[0] === rating).length,
  };
}

const commonOf = (round: Round, device: string) => ({
  id: round.id,
  workbook_id: round.plan.book.id,
  workbook_revision_id: revisionOf({ id: round.plan.book.id, revision: 1 }),
  status: round.status,
  end_reason: round.endReason,
  version: round.version,
  selected_size: round.targets.length,
  requires_resume: round.requiresResume(device),
});

const sight = (round: Round, { item }: Target) =>
  round.revealed
    ? { state: 'revealed' as const, reveal: item.reveal }
    : { state: 'hidden' as const, reveal: null };

export function firstVersionOnWire(round: Round, device: string): FirstVersionRound {
  const { rated, ended, first } = tally(round);
  const { current, targets, plan } = round;
  return {
    ...commonOf(round, device),
    mode: plan.mode === 'new' ? 'normal' : 'consolidation',
    source_round_id: plan.sourceId ?? null,
    cursor_position: targets.length - ended('pending') + 1,
    counts: {
      rated,
      known: first('known'),
      unsure: first('unsure'),
      unknown: first('unknown'),
      skipped: ended('skipped'),
      unavailable: ended('unavailable'),
      unprocessed: ended('pending'),
      distinct_rated: rated,
    },
    unavailable_items: targets
      .filter(({ outcome }) => outcome === 'unavailable')
      .map(({ item, position }) => ({ item_id: item.id, position, reason: 'asset_unavailable' })),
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
  const { current_item: _, ...rest } = firstVersionOnWire(round, device);
  return {
    ...rest,
    consolidation_candidates: round.targets.flatMap(({ id, item, ratings: [assessment] }) =>
      assessment && assessment !== 'known'
        ? [{ item_id: item.id, target_id: id, display_text: item.prompt.display_text, assessment }]
        : [],
    ),
  };
}

export function reviewOnWire(round: Round, device: string): ReviewRound {
  const { rated, ended, first } = tally(round);
  const { current } = round;
  const attemptId = current?.attempts.at(-1);
  return {
    ...commonOf(round, device),
    protocol_version: 2,
    policy_version: 'reading-review-v1',
    mode: round.plan.mode,
    counts: {
      passed: ended('passed'),
      deferred: ended('deferred'),
      skipped: ended('skipped'),
      unavailable: ended('unavailable'),
      pending: ended('pending'),
      distinct_rated: rated,
      attempts: round.targets.flatMap(({ ratings }) => ratings).length,
      first_known: first('known'),
      first_unsure: first('unsure'),
      first_unknown: first('unknown'),
    },
    tail_target_id: round.tail?.id ?? null,
    current_attempt:
      current && attemptId
        ? {
            attempt_id: attemptId,
            target_id: current.id,
            position: current.position,
            presentation: current.attempts.length,
            prompt: current.item.prompt,
            ...sight(round, current),
          }
        : null,
  };
}

export function reviewSummary(reader: Reader, round: Round, device: string): ReviewSummary {
  return {
    ...reviewOnWire(round, device),
    targets: round.targets.map(({ id, item, ratings, outcome, attempts }) => ({
      target_id: id,
      item_id: item.id,
      first_assessment: ratings[0] ?? null,
      outcome,
      presentations: attempts.length,
      next_due_date: reader.dueDate(item),
      display_text: item.prompt.display_text,
    })),
  };
}
