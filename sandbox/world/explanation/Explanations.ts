/*
 * Keeps the word explanations that each account has asked for and answers as a slow provider
 * would. A submitted text becomes a job that holds its explanation from the start; what the caller
 * sees of it depends on the clock and on the job's fate, so nothing has to run in the background.
 * Recent jobs, history and favourites are all filtered views of one shared list of jobs. Bookmarks
 * sit on the explanation itself, which a repeated question shares with the first one. Accounts
 * with a password start with a furnished past.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { searchKey, standardLao } from '../../../src/core/i18n/laoSpelling';
import {
  isJobActive,
  type WordExplanationJob,
  type WordExplanationResult,
} from '../../../src/explanation/words/explanationRecords';
import { Failure } from '../../answers';
import type { Clock } from '../../clock';
import { otherLanguage } from '../content/materials';
import type { Learnable } from '../people';
import { PHRASE_BOOK } from '../translation/phraseBook';
import type { World } from '../world';
import { EXPLAINED, type Explained } from './explained';

export const LONGEST_INPUT = 120;
const QUEUED_MS = 1000;
const DONE_MS = 3000;
/**
 * Added before the normal timing starts, so a requeued job is done 5000 + 3000 = 8000 ms after it
 * was asked.
 */
const REQUEUED_MS = 5000;
const HOUR = 3_600_000;

export const explanationFate = z.enum(['failed', 'held', 'requeued']);

export interface Explanation extends Explained {
  readonly id: string;
  /** With its place among all favourites. */
  bookmark: { id: string; number: number } | null;
}

/**
 * No status is stored: it is worked out from at and fate whenever it is asked for. Changing the
 * fate therefore changes the status at once, also for old jobs.
 */
export interface ExplanationJob {
  readonly id: string;
  readonly accountId: string;
  readonly at: number;
  readonly explanation: Explanation;
  /** "known": explained before, and answered at once. "replaced": failed, and asked again. */
  fate: z.infer<typeof explanationFate> | 'cancelled' | 'known' | 'replaced' | null;
}

export class Explanations {
  /**
   * Holds the jobs of all accounts in the order of adding, which the views rely on for their own
   * order.
   */
  readonly all: ExplanationJob[] = [];
  readonly reports: { explanationId: string; detail: string }[] = [];
  /**
   * Used up by the next submit that makes a new explanation; an answer that is already known
   * leaves it waiting.
   */
  next: ExplanationJob['fate'] = null;
  available = true;
  /**
   * Counts over all accounts and does not go down when a favourite is removed, so a number is not
   * given out twice.
   */
  private favorited = 0;

  constructor(
    private readonly world: World,
    private readonly clock: Clock,
  ) {
    for (const { id, password, learns } of world.people) if (password) this.furnish(id, learns);
  }

  submit(accountId: string, text: string, language: Learnable): ExplanationJob {
    if (!this.available) throw new Failure('PROVIDER_UNAVAILABLE', 'Explanations are off.');
    const same = this.jobsOf(accountId).filter(
      ({ explanation }) => explanation.source === text && explanation.sourceLanguage === language,
    );
    // A replaced job still counts as failed, but recent leaves it out, so the new attempt takes
    // its place there.
    for (const job of same) if (this.status(job) === 'failed') job.fate = 'replaced';
    // Only a finished job is reused. Asking again while the first is still running makes a second
    // job with an explanation of its own.
    const known = same.find((job) => this.status(job) === 'succeeded');
    const now = this.clock.now();
    if (known) return this.add(accountId, known.explanation, now, 'known');
    const fate = this.next;
    this.next = null;
    return this.add(accountId, this.explain(text, language), now, fate);
  }

  job(accountId: string, id: string): ExplanationJob {
    const job = this.jobsOf(accountId).find((each) => each.id === id);
    if (!job) throw new Failure('NOT_FOUND', 'No such job.');
    return job;
  }

  cancel(job: ExplanationJob): void {
    // Tested on the status of this moment, so a job whose time ran out between two requests can no
    // longer be cancelled.
    if (!isJobActive({ status: this.status(job) }))
      throw new Failure('CONFLICT', 'The job has ended.');
    job.fate = 'cancelled';
  }

  release(): void {
    // The start time stays as it was: a job held for ten seconds is past DONE_MS and succeeds at
    // once, while one released after two seconds still runs for another.
    for (const job of this.all) if (job.fate === 'held') job.fate = null;
  }

  recent(accountId: string): ExplanationJob[] {
    // Newest first. The reversal happens in place, but on the filtered copy, so the shared list
    // keeps its order.
    return this.jobsOf(accountId)
      .filter(
        (job) => job.fate !== 'replaced' && !['succeeded', 'cancelled'].includes(this.status(job)),
      )
      .reverse();
  }

  history(accountId: string): ExplanationJob[] {
    // A known job points to the same explanation as an earlier one, so listing it too would show
    // that explanation twice.
    return this.jobsOf(accountId).filter(
      (job) => job.fate !== 'known' && this.status(job) === 'succeeded',
    );
  }

  get(accountId: string, id: string): Explanation {
    const job = this.history(accountId).find(({ explanation }) => explanation.id === id);
    if (!job) throw new Failure('NOT_FOUND', 'No such explanation.');
    return job.explanation;
  }

  favorites(accountId: string, search = ''): Explanation[] {
    return this.history(accountId)
      .map(({ explanation }) => explanation)
      .filter(
        ({ bookmark, source, translation }) =>
          bookmark && searchKey(`${source}\n${translation}`).includes(searchKey(search)),
      );
  }

  favorite(explanation: Explanation): string {
    // An existing bookmark keeps its id and number, and the counter moves only when a new one is
    // made. Repeating the call is therefore harmless.
    explanation.bookmark ??= { id: randomUUID(), number: ++this.favorited };
    return explanation.bookmark.id;
  }

  removeFavorite(accountId: string, bookmarkId: string): void {
    // Looking only among this account's favourites makes another account's bookmark id end as
    // NOT_FOUND.
    const found = this.favorites(accountId).find(({ bookmark }) => bookmark?.id === bookmarkId);
    if (!found) throw new Failure('NOT_FOUND', 'No such favourite.');
    found.bookmark = null;
  }

  /**
   * The bookmark's number stays behind; only its id goes out, or null when there is none.
   */
  onWire({ bookmark, ...explanation }: Explanation): WordExplanationResult {
    return { ...explanation, bookmarkId: bookmark?.id ?? null };
  }

  jobOnWire(job: ExplanationJob): WordExplanationJob {
    const status = this.status(job);
    const { source, sourceLanguage } = job.explanation;
    return {
      jobId: job.id,
      status,
      attempt: job.fate === 'requeued' ? 1 : 0,
      source,
      sourceLanguage,
      ...(status === 'succeeded' && { result: this.onWire(job.explanation) }),
    };
  }

  private jobsOf(accountId: string): ExplanationJob[] {
    return this.all.filter((job) => job.accountId === accountId);
  }

  private status({ at, fate }: ExplanationJob): WordExplanationJob['status'] {
    if (fate === 'cancelled') return fate;
    if (fate === 'known') return 'succeeded';
    // A requeued job has a negative age at first. Asked at 0, it is at -1000 after 4000 ms and so
    // queued, at 1500 after 6500 ms and running, and at 3000 after 8000 ms and done.
    const age = this.clock.now() - at - (fate === 'requeued' ? REQUEUED_MS : 0);
    if (age < QUEUED_MS) return 'queued';
    // Held applies only after the queue: such a job is queued for the first second like others,
    // then runs until it is released.
    if (age < DONE_MS || fate === 'held') return 'running';
    return fate === 'failed' || fate === 'replaced' ? 'failed' : 'succeeded';
  }

  private add(
    accountId: string,
    made: Explained | Explanation,
    at: number,
    fate: ExplanationJob['fate'],
  ) {
    // An explanation with an id is passed on as the same object, so its bookmark shows in both
    // jobs. Anything else is copied first, which keeps ids and bookmarks off the shared EXPLAINED
    // entries.
    const explanation = 'id' in made ? made : { ...made, id: randomUUID(), bookmark: null };
    const job = { id: randomUUID(), accountId, at, explanation, fate };
    this.all.push(job);
    return job;
  }

  /** A written one, in whichever language it was declared; else from the dictionary's words. */
  private explain(source: string, sourceLanguage: Learnable): Explained {
    const spelled = standardLao(source);
    const written = EXPLAINED.find((each) => each.source === spelled);
    // The match is made on the standard spelling, but the person gets back the text as they typed
    // it. submit compares that same typed text when it looks for an earlier answer.
    if (written) return { ...written, source };
    const targetLanguage = otherLanguage(sourceLanguage);
    // Longest first, because the loop below takes the first word that fits. With both 火车 and 火车站
    // in the list, the text 火车站 becomes one segment instead of stopping at 火车.
    const words = this.world.content.materials
      .ofType(`${sourceLanguage}_word`, 'zh_hanzi')
      .filter(({ display, meanings }) => meanings.length > 0 && spelled.includes(display))
      .sort((first, second) => second.display.length - first.display.length);
    const segments = [];
    for (let at = 0; at < spelled.length; ) {
      const word = words.find(({ display }) => spelled.startsWith(display, at));
      // Moves past the matched word, or by one character where none fits. Skipped characters, such
      // as punctuation, get no segment.
      at += word?.display.length ?? 1;
      if (!word) continue;
      const { display: text, romanization, meanings } = word;
      segments.push({ text, pronunciation: romanization ?? '', meaning: meanings[0] ?? '' });
    }
    const translation = this.world.translator.translate(source, targetLanguage).text;
    return { source, sourceLanguage, targetLanguage, translation, segments, usage: [] };
  }

  /** The texts of the two sample chips are left for the person to ask. */
  private furnish(accountId: string, learns: Learnable): void {
    // These carry no segments or usage, unlike the written ones. The language defaults to the one
    // being learnt; the long story below is fixed to Chinese.
    const plain = (zh: string, lo: string, sourceLanguage = learns): Explained => {
      const targetLanguage = otherLanguage(sourceLanguage);
      const texts = { zh, lo };
      return {
        source: texts[sourceLanguage],
        translation: texts[targetLanguage],
        sourceLanguage,
        targetLanguage,
      };
    };
    const story = PHRASE_BOOK.work.slice(0, 12);
    const past = [
      // Its translation is too long for every voice.
      plain(story.map(({ zh }) => zh).join(''), story.map(({ lo }) => lo).join(' '), 'zh'),
      ...PHRASE_BOOK.clinic.slice(0, 7).map(({ zh, lo }) => plain(zh, lo)),
      ...EXPLAINED.slice(4),
    ];
    const { startedAt } = this.clock;
    // Entries lie seven hours apart with the first one oldest, so the order of adding is also the
    // order of time. The last one is seven hours before the start, long since done.
    for (const [index, made] of past.entries()) {
      const { explanation } = this.add(
        accountId,
        made,
        startedAt - (past.length - index) * 7 * HOUR,
        null,
      );
      // Leaves entries 0, 7, 14 and so on without a bookmark, so that history and favourites
      // differ.
      if (index % 7 !== 0) this.favorite(explanation);
    }
    this.add(accountId, plain('明天见！', 'ພົບກັນມື້ອື່ນ!'), startedAt - HOUR, 'failed');
  }
}
