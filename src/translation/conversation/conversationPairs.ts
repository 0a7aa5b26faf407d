import type { LanguageCode } from '../../core/i18n/languageProfile';
import { audioOf, isSpeechPending, jobSpeech, recordOfJob, sideKey } from '../jobs/jobRules';
import type {
  FavoriteState,
  RulesVersion,
  TranslationHistoryItem,
  TranslationJob,
  TranslationSide,
} from '../jobs/translationTypes';
import type { ConversationEntry, ConversationSpeechStatus } from './conversationEntry';

/** One text that was sent from this screen. */
export interface ConversationSubmission {
  /** The idempotency key of its submit. */
  readonly key: string;
  readonly source: string;
  readonly target: LanguageCode;
  readonly rulesVersion: RulesVersion;
  readonly jobId: string | null;
  /** Its last submit failed. */
  readonly failed: boolean;
  /** It was refused for its rules version, and would be again. */
  readonly outdated?: boolean;
  /** The history has listed its translation, and speaks for it from then on. */
  readonly listed?: boolean;
}

export type JobLookup = ReadonlyMap<string, TranslationJob>;

/** By job id; of two answers about one job, that of the earlier list wins. */
export function lookUpJobs(
  ...lists: readonly (readonly (TranslationJob | undefined)[])[]
): JobLookup {
  const jobs = new Map<string, TranslationJob>();
  for (const job of lists.flat()) if (job && !jobs.has(job.jobId)) jobs.set(job.jobId, job);
  return jobs;
}

export const jobOf = (jobs: JobLookup, { jobId }: ConversationSubmission) =>
  jobId === null ? undefined : jobs.get(jobId);

function speechStatus(
  job: TranslationJob | undefined,
  record: TranslationHistoryItem,
  side: TranslationSide,
): ConversationSpeechStatus {
  if (audioOf(record, side)) return 'ready';
  const { status, retryable } = jobSpeech(job, side);
  if (retryable) return 'failed';
  if (status === 'too_long') return 'tooLong';
  if (status === 'skipped' && side === 'source') return 'skipped';
  return isSpeechPending(status) ? 'loading' : 'unavailable';
}

export interface PairSources {
  /** The loaded pages' items, newest first. */
  readonly history: readonly TranslationHistoryItem[];
  readonly submissions: readonly ConversationSubmission[];
  readonly jobs: JobLookup;
  /** By side key: what this screen's own presses came to. */
  readonly bookmarks: Readonly<Record<string, FavoriteState>>;
  /** Deleted here; hidden though a read may still list them. */
  readonly removedIds: readonly string[];
}

function translatedPair(
  item: TranslationHistoryItem,
  job: TranslationJob | undefined,
  bookmarks: PairSources['bookmarks'],
): ConversationEntry {
  const record = {
    ...item,
    speechId: job?.audio?.speechId || item.speechId,
    audioUrl: job?.audio?.audioUrl || item.audioUrl,
    sourceSpeechId: job?.sourceAudio?.speechId || item.sourceSpeechId,
    sourceAudioUrl: job?.sourceAudio?.audioUrl || item.sourceAudioUrl,
  };
  const saved = (side: TranslationSide, id: string | null) =>
    bookmarks[sideKey(item.id, side)] ?? { bookmarked: Boolean(id), id: id ?? null };
  const target = saved('target', item.targetBookmarkId);
  const source = saved('source', item.sourceBookmarkId);
  return {
    id: item.id,
    source: item.source,
    translation: item.translation,
    target: item.targetLanguage,
    bookmarked: target.bookmarked,
    bookmarkId: target.id,
    sourceBookmarked: source.bookmarked,
    sourceBookmarkId: source.id,
    speechId: record.speechId,
    audioUrl: record.audioUrl,
    sourceSpeechId: record.sourceSpeechId,
    sourceAudioUrl: record.sourceAudioUrl,
    audioStatus: speechStatus(job, record, 'target'),
    sourceAudioStatus: speechStatus(job, record, 'source'),
    status: 'translated',
    audioJobId: job?.jobId,
  };
}

const untranslatedPair = (
  { key, source, target, failed }: ConversationSubmission,
  job: TranslationJob | undefined,
): ConversationEntry => ({
  id: key,
  retryKey: key,
  source,
  translation: '',
  target,
  bookmarked: false,
  bookmarkId: null,
  speechId: null,
  audioUrl: null,
  sourceSpeechId: null,
  sourceAudioUrl: null,
  audioStatus: 'unavailable',
  sourceAudioStatus: 'unavailable',
  status: failed || job?.textStatus === 'failed' ? 'failed' : 'pending',
});

/** The history, oldest first, and after it what was sent here and is not part of it yet. */
export function buildPairs(sources: PairSources): ConversationEntry[] {
  const { history, submissions, jobs, bookmarks } = sources;
  const jobsByRecord = new Map<string, TranslationJob>();
  for (const job of jobs.values()) {
    if (job.translation) jobsByRecord.set(job.translation.requestId, job);
  }
  const seen = new Set(sources.removedIds);
  const pairs: ConversationEntry[] = [];
  for (const item of history) {
    if (!seen.has(item.id)) pairs.push(translatedPair(item, jobsByRecord.get(item.id), bookmarks));
    seen.add(item.id);
  }
  pairs.reverse();

  for (const submission of submissions) {
    // One that newer pairs have pushed off the loaded pages must not come back below them.
    if (submission.listed) continue;
    const job = jobOf(jobs, submission);
    const record = recordOfJob(job);
    if (!record) pairs.push(untranslatedPair(submission, job));
    else if (!seen.has(record.id)) pairs.push(translatedPair(record, job, bookmarks));
  }
  return pairs;
}
