// The records of the explanations, and what their answers are held to: no more than the screens need.
// Statuses and languages are any text, since the server may know more.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import {
  itemsOf,
  maybeListOf,
  maybeText,
  maybeTextList,
  maybeTexts,
  text,
  texts,
} from '../../core/http/shapeParts';

export interface WordExplanationConfiguration {
  readonly available: boolean;
  readonly maxInputCodepoints?: number;
}

const result = z.object({
  ...texts('id', 'source', 'sourceLanguage', 'targetLanguage', 'translation'),
  ...maybeTexts('alternative', 'pronunciation', 'exampleSource', 'exampleTranslation'),
  segments: maybeListOf({ text, pronunciation: maybeText, meaning: text }),
  usage: maybeTextList,
});

export interface WordExplanationResult extends z.infer<typeof result> {
  /** The favourite entry, which has an id of its own. */
  readonly bookmarkId?: string | null;
}

const job = z.object({ ...texts('jobId', 'status', 'source'), result: result.nullish() });

/** "queued", "running", "succeeded", "failed" or "cancelled". */
export interface WordExplanationJob extends z.infer<typeof job> {
  /** Above 0 once the server has put the job back into its queue. */
  readonly attempt?: number;
  readonly sourceLanguage: string;
}

export const isJob = fits(job);
export const isJobList = fits(z.object({ items: z.array(job) }));
export const isResult = fits(result);
export const resultPage = itemsOf<WordExplanationResult>(result).extend({
  nextCursor: maybeText.transform((next) => next ?? null),
});

export const isJobActive = (job: Pick<WordExplanationJob, 'status'> | undefined): boolean =>
  job?.status === 'queued' || job?.status === 'running';

type Id = string | null | undefined;

/** The durable cache matches on these, word for word. */
export const explanationKeys = {
  histories: ['learning', 'word-explanation-history'],
  allRecentJobs: ['learning', 'word-explanation-jobs'],
  configuration: (account: Id) => ['learning', 'word-explanation-configuration', account],
  explanation: (account: Id, id: Id) => ['learning', 'word-explanation', account, id],
  jobs: (account: Id) => ['learning', 'word-explanation-job', account],
  job: (account: Id, jobId: Id) => ['learning', 'word-explanation-job', account, jobId],
  recentJobs: (account: Id) => ['learning', 'word-explanation-jobs', account],
  history: (account: Id) => ['learning', 'word-explanation-history', account],
} as const;
