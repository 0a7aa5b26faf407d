/*
 * Takes texts to be translated, runs them on the sandbox's clock and reports how far they are. A
 * submission is checked against the current rules, becomes a job, and gets its result from a timer
 * or from release. The result is a record kept by the world's translations, so the job and the
 * history share one object. Progress is not stored: shown works it out from the starting time
 * whenever it is asked.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import type {
  TranslationJob,
  TranslationRule,
  TranslationSide,
  TranslationSurface,
} from '../../../src/translation/jobs/translationTypes';
import { Failure } from '../../answers';
import type { Clock } from '../../clock';
import type { Learnable } from '../people';
import type { World } from '../world';
import type { TranslationRecord } from './records';
import { SPEECH_OUTCOMES, speechStatus } from './speech';

/** What becomes of the next job: a held text runs until `release`. */
export const nextJobSwitch = z.strictObject({
  text: z.enum(['failed', 'held']).optional(),
  source: z.enum(SPEECH_OUTCOMES).optional(),
  target: z.enum(SPEECH_OUTCOMES).optional(),
});

type Fate = z.infer<typeof nextJobSwitch>;

export interface Submission {
  text: string;
  targetLanguage: Learnable;
  /**
   * The version that the sender last read; submit compares it with the current one.
   */
  rulesVersion: string;
  surface: TranslationSurface;
}

export interface Job extends Submission {
  readonly id: string;
  readonly accountId: string;
  readonly startedAt: number;
  /**
   * Fixed when the job is submitted, so changing the switch later does not touch jobs under way.
   */
  readonly fate: Fate;
  /** Null while the text is under way. */
  result: TranslationRecord | 'failed' | null;
}

/**
 * Counted in code points, not in UTF-16 units.
 */
const INPUT_LIMIT = 500;
const QUEUED_MS = 400;
const RUNNING_MS = 1000;

/** The rules of translating, and the jobs that ran under them. */
export class TranslationJobs {
  /** Oldest first. */
  readonly all: Job[] = [];
  /** A switch: the target languages that are not offered. */
  readonly closed = new Set<Learnable>();
  /** A switch, used up by the next job. */
  next: Fate = {};
  private version = 1;

  constructor(
    private readonly world: World,
    private readonly clock: Clock,
  ) {}

  rules(): TranslationRule[] {
    return (['lo', 'zh'] as const).map((targetLanguage) => ({
      targetLanguage,
      available: !this.closed.has(targetLanguage),
      version: this.rulesVersion(),
      inputMaxCodepoints: INPUT_LIMIT,
    }));
  }

  rulesVersion(): string {
    return `rules-${this.version}`;
  }

  /**
   * From here on submissions that name the former version are refused until the rules are read
   * again. Jobs already accepted run on.
   */
  raiseRulesVersion(): void {
    this.version += 1;
  }

  /**
   * The checks come before anything is changed, so a refused submission neither leaves a job
   * behind nor uses up the switch for the next one.
   */
  submit(accountId: string, submission: Submission): Job {
    const { text, targetLanguage, rulesVersion } = submission;
    if (rulesVersion !== this.rulesVersion()) throw new Failure('RULES_CHANGED', 'Read the rules.');
    if (this.closed.has(targetLanguage)) {
      throw new Failure('TRANSLATION_UNAVAILABLE', 'This direction is closed.', { status: 503 });
    }
    if (!text.trim()) throw new Failure('VALIDATION_ERROR', 'There is nothing to translate.');
    // Spreading a string splits it by code points: 300 emoji of two units each count as 300 and
    // pass, where length would give 600.
    if ([...text].length > INPUT_LIMIT) {
      throw new Failure('INPUT_TOO_LONG', 'The text is too long.', { status: 422 });
    }
    const job: Job = {
      ...submission,
      id: randomUUID(),
      accountId,
      startedAt: this.clock.now(),
      fate: this.next,
      result: null,
    };
    this.next = {};
    this.all.push(job);
    // A held job gets no timer and waits for release. Others finish 400 + 1000 = 1400 ms after
    // submission, also those set to fail.
    if (job.fate.text !== 'held') {
      this.clock.after(QUEUED_MS + RUNNING_MS, (at) => this.finish(job, at));
    }
    return job;
  }

  /** Lets every held job succeed now. */
  release(): void {
    for (const job of this.all) {
      // A job released before has a result and is skipped, so a second call adds no second record.
      if (job.fate.text === 'held' && !job.result) this.finish(job, this.clock.now());
    }
  }

  get(accountId: string, id: string): Job {
    // Another account's job gives the same answer as one that does not exist.
    const job = this.all.find((item) => item.id === id && item.accountId === accountId);
    if (!job) throw new Failure('NOT_FOUND', 'No such job.');
    return job;
  }

  /** Newest first. */
  list(accountId: string, surface: TranslationSurface): Job[] {
    // The filter makes a new array; reversing the list itself would break its order.
    return this.all
      .filter((job) => job.accountId === accountId && job.surface === surface)
      .reverse();
  }

  retrySpeech({ result }: Job, side: TranslationSide): void {
    // There is no speech to retry while the text is under way or after it has failed.
    const speech = result && result !== 'failed' ? result.speech[side] : null;
    const now = this.clock.now();
    // Being retryable is not enough: the failure must already show at this moment, so speech that
    // is still being made is refused.
    if (speech?.outcome !== 'retryable' || speechStatus(speech, now) !== 'failed') {
      throw new Failure('CONFLICT', 'This speech can not be made again.');
    }
    // This changes the speech inside the stored record, so the history and the bookmarks see the
    // new attempt too. Its start moves to now along with the outcome.
    speech.outcome = 'ready';
    speech.startedAt = now;
  }

  shown({ id: jobId, surface, result, startedAt }: Job): TranslationJob {
    const now = this.clock.now();
    if (result === null || result === 'failed') {
      // At 399 ms a job is queued and from 400 ms it is running. A held job stays running however
      // long it waits.
      const underWay = now < startedAt + QUEUED_MS ? 'queued' : 'running';
      // Speech needs the finished text: it waits while there is none, and is skipped when the text
      // failed.
      const speech = result ? 'skipped' : 'waiting_text';
      const textStatus = result ?? underWay;
      return {
        jobId,
        surface,
        textStatus,
        audioStatus: speech,
        sourceAudioStatus: speech,
        errors: {},
      };
    }
    const { translations } = this.world;
    const [target, source] = [result.speech.target, result.speech.source];
    // Both sides are judged at the same moment, and apart from each other: one may be ready while
    // the other has failed.
    const [audioStatus, sourceAudioStatus] = [speechStatus(target, now), speechStatus(source, now)];
    const [audio, sourceAudio] = [translations.audio(target), translations.audio(source)];
    // An address is included for a side that is ready, and an error for a side that failed;
    // otherwise the key is left out.
    return {
      jobId,
      surface,
      textStatus: 'succeeded',
      audioStatus,
      sourceAudioStatus,
      translation: {
        requestId: result.id,
        sourceText: result.source,
        translatedText: result.translation,
        targetLanguage: result.target,
        ...translations.bookmarkFields(result),
      },
      ...(audio && { audio }),
      ...(sourceAudio && { sourceAudio }),
      errors: {
        ...(audioStatus === 'failed' && { audio: { retryable: target.outcome === 'retryable' } }),
        ...(sourceAudioStatus === 'failed' && {
          sourceAudio: { retryable: source.outcome === 'retryable' },
        }),
      },
    };
  }

  private finish(job: Job, at: number): void {
    const { accountId, surface, text, targetLanguage, fate } = job;
    // A held job doesn't stop here, so once released it goes on to be translated.
    if (fate.text === 'failed') {
      job.result = 'failed';
      return;
    }
    const translated = this.world.translator.translate(text, targetLanguage);
    job.result = this.world.translations.add({
      accountId,
      surface,
      source: text,
      translation: translated.text,
      target: targetLanguage,
      simulated: translated.simulated,
      speech: { source: fate.source, target: fate.target },
      at,
    });
  }
}
