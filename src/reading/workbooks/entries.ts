import type { LanguageCode } from '../../core/i18n/languageProfile';
import { readingCopy } from '../../learning/readingTexts/readingCopy';
import { readingEntryCopy } from '../../learning/readingTexts/readingEntryCopy';
import { reviewCopy } from '../../learning/readingTexts/reviewCopy';
import { readingApi } from '../api/readingApi';
import { readingReviewApi } from '../api/readingReviewApi';
import {
  type AvailableWorkbook,
  type Entry,
  type Protocol,
  type ReviewMode,
  type ReviewWorkbook,
  ROUND_SIZE,
} from '../api/reviewRecords';

export type RoundMode = ReviewMode | 'normal';

export interface ActiveReadingRound {
  readonly id: string;
  readonly protocol: Protocol;
  readonly entry: Entry;
  readonly size: number;
  readonly completed: number;
}

export const entryFor = (mode: RoundMode): Entry =>
  mode === 'new' || mode === 'normal' ? 'learn' : 'review';

export function modeFor(entry: Entry, book: AvailableWorkbook): ReviewMode {
  if (entry === 'learn') return 'new';
  return book.due_count > 0 ? 'due' : 'free';
}

export function availableFor(entry: Entry, book: AvailableWorkbook): number {
  if (entry === 'learn') return Math.max(0, book.available_count - book.covered_count);
  return book.due_count || book.covered_count;
}

export function hint(
  entry: Entry,
  book: AvailableWorkbook,
  active: ActiveReadingRound | undefined,
  lang: LanguageCode,
): string {
  const copy = readingEntryCopy[lang];
  if (active) return copy.resume(active.completed, active.size);
  const left = availableFor(entry, book);
  const size = Math.min(ROUND_SIZE, left);
  if (entry === 'learn') {
    if (left > 0) return copy.unlearned(left, size);
    return book.available_count > 0 ? copy.allLearned : readingCopy[lang].noCandidates;
  }
  if (book.due_count > 0) return copy.due(left, size);
  if (book.covered_count === 0) return copy.learnFirst;
  if (!book.next_due_date) return copy.early;
  return `${copy.early}\n${reviewCopy[lang].next}：${book.next_due_date}`;
}

/** How far the workbook's active rounds have got. */
export async function readActive(
  book: ReviewWorkbook,
  deviceKey: string,
  signal?: AbortSignal,
): Promise<ActiveReadingRound[]> {
  const reads = book.active_rounds.map(async ({ id, protocol_version: protocol, entry }) => {
    const round = await (protocol === 2 ? readingReviewApi : readingApi).round(
      id,
      deviceKey,
      signal,
    );
    if (round.workbook_id !== book.id || round.id !== id || entryFor(round.mode) !== entry) {
      throw new Error('Reading round identity mismatch');
    }
    if (round.status !== 'active') return [];
    const { counts, selected_size: size } = round;
    const left = 'pending' in counts ? counts.pending : counts.unprocessed;
    return [{ id, protocol, entry, size, completed: size - left }];
  });
  return (await Promise.all(reads)).flat();
}
