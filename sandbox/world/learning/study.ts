import { shanghaiDate } from '../../../src/learning/data/learningDay';
import type {
  StudyOutcome,
  StudyReceipt,
  StudyResultInput,
  TodayStudyDeck,
} from '../../../src/learning/today/studyApi';
import { Failure } from '../../answers';
import type { Media } from '../../media/Media';
import { DAY } from '../content/daily';
import type { Material } from '../content/materials';
import { materialOnWire } from '../content/wire';
import type { Learnable } from '../people';
import type { Bookmarks } from './bookmarks';

const NEW_A_DAY = 5;

const BACK_AFTER: Record<StudyOutcome, number> = {
  again: 600_000,
  hard: DAY,
  good: 3 * DAY,
  easy: 7 * DAY,
};

interface Card {
  updatedAt: number;
  dueAt: number;
}

const iso = (time: number) => new Date(time).toISOString();

/** Flash cards made of an account's bookmarks. */
export class Study {
  private readonly cards = new Map<string, Card>();
  private readonly ratings: { day: string; language: Learnable; phase: StudyReceipt['phase'] }[] =
    [];

  constructor(private readonly bookmarks: Bookmarks) {}

  /** Reviews that are due, the longest overdue first; then what was bookmarked last. */
  deck(media: Media, language: Learnable, now: number): TodayStudyDeck {
    const book = this.bookmarks.wordbook(language);
    const dueAt = ({ id }: Material) => this.cards.get(id)?.dueAt ?? Number.POSITIVE_INFINITY;
    const due = book.filter((one) => dueAt(one) <= now).sort((a, b) => dueAt(a) - dueAt(b));
    const learnedNew = this.countToday(language, 'new', now);
    const fresh = book.filter(({ id }) => !this.cards.has(id)).slice(0, NEW_A_DAY - learnedNew);
    return {
      date: shanghaiDate(now),
      language,
      stats: {
        bookTotal: book.length,
        newRemaining: fresh.length,
        dueCount: due.length,
        learnedNew,
        reviewed: this.countToday(language, 'review', now),
        streakDays: this.streak(language, now),
      },
      items: [...due, ...fresh].map((material) => ({
        contentId: material.id,
        phase: this.cards.has(material.id) ? 'review' : 'new',
        expectedUpdatedAt: this.stampOf(material),
        material: materialOnWire(media, material),
      })),
    };
  }

  learnedTotal(language: Learnable): number {
    return this.bookmarks.wordbook(language).filter(({ id }) => this.cards.has(id)).length;
  }

  /** A rating from a phone, which may have been looking at an old deck. */
  submit({ contentId, outcome, expectedUpdatedAt }: StudyResultInput, now: number): StudyReceipt {
    const material = [...this.bookmarks.wordbook('lo'), ...this.bookmarks.wordbook('zh')].find(
      ({ id }) => id === contentId,
    );
    if (!material) throw new Failure('LEARNING_ITEM_NOT_BOOKMARKED', 'It is in no wordbook.');
    if (expectedUpdatedAt !== this.stampOf(material)) {
      throw new Failure('CONFLICT', 'The card has been rated since.');
    }
    if (!expectedUpdatedAt && this.countToday(material.language, 'new', now) >= NEW_A_DAY) {
      throw new Failure('LEARNING_DAILY_LIMIT_REACHED', 'No more new cards today.');
    }
    return this.rate(material, outcome, now);
  }

  rate({ id, language }: Material, outcome: StudyOutcome, at: number): StudyReceipt {
    const before = this.cards.get(id);
    const card = {
      // Two ratings never share a stamp, even while a test holds the clock still.
      updatedAt: Math.max(at, (before?.updatedAt ?? 0) + 1),
      dueAt: at + BACK_AFTER[outcome],
    };
    const phase = before ? 'review' : 'new';
    this.cards.set(id, card);
    this.ratings.push({ day: shanghaiDate(at), language, phase });
    return { contentId: id, phase };
  }

  private stampOf({ id }: Material): string | null {
    const card = this.cards.get(id);
    return card ? iso(card.updatedAt) : null;
  }

  private countToday(language: Learnable, phase: StudyReceipt['phase'], now: number): number {
    const day = shanghaiDate(now);
    return this.ratings.filter(
      (one) => one.day === day && one.language === language && one.phase === phase,
    ).length;
  }

  /** A streak that reached yesterday lives until today is over. */
  private streak(language: Learnable, now: number): number {
    const days = new Set(
      this.ratings.filter((one) => one.language === language).map(({ day }) => day),
    );
    const last = days.has(shanghaiDate(now)) ? now : now - DAY;
    let length = 0;
    while (days.has(shanghaiDate(last - length * DAY))) length += 1;
    return length;
  }
}
