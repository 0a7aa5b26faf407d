import type { LanguageCode } from '../../core/i18n/languageProfile';

export interface WordExplanationConfiguration {
  readonly available: boolean;
  readonly maxInputCodepoints?: number;
}

export interface WordExplanationSegment {
  readonly text: string;
  readonly pronunciation?: string;
  readonly meaning: string;
}

export interface WordExplanationResult {
  readonly id: string;
  /** The favourite entry, which has an id of its own. */
  readonly bookmarkId?: string | null;
  readonly source: string;
  readonly sourceLanguage: LanguageCode;
  readonly targetLanguage: LanguageCode;
  readonly translation: string;
  readonly alternative?: string;
  readonly pronunciation?: string;
  readonly segments?: readonly WordExplanationSegment[];
  readonly usage?: readonly string[];
  readonly exampleSource?: string;
  readonly exampleTranslation?: string;
}

export interface WordExplanationJob {
  readonly jobId: string;
  readonly status: 'queued' | 'running' | 'succeeded' | 'failed' | 'cancelled';
  /** Above 0 once the server has put the job back into its queue. */
  readonly attempt?: number;
  readonly source: string;
  readonly sourceLanguage: LanguageCode;
  readonly result?: WordExplanationResult;
}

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
