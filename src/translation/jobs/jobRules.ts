import { type LanguageCode, oppositeLanguage } from '../../core/i18n/languageProfile';
import type {
  ItemList,
  SpeechStatus,
  TranslationAudio,
  TranslationHistoryItem,
  TranslationJob,
  TranslationRule,
  TranslationSide,
} from './translationTypes';

export const JOB_POLL_MS = 1500;

export const ruleForTarget = (rules: ItemList<TranslationRule> | undefined, target: LanguageCode) =>
  rules?.items.find((rule) => rule.targetLanguage === target);

/** Names one side of one translation. */
export const sideKey = (id: string, side: TranslationSide): string => `${id}:${side}`;

export const isTextFinal = ({ textStatus }: TranslationJob): boolean =>
  textStatus === 'succeeded' || textStatus === 'failed';

export const isSpeechPending = (status: SpeechStatus | undefined): boolean =>
  status === 'waiting_text' || status === 'queued' || status === 'running';

/** Something of the job is still to come, be it speech that waits for the text. */
export const jobIsActive = (job: TranslationJob | null | undefined): boolean =>
  !!job &&
  (job.textStatus === 'queued' ||
    job.textStatus === 'running' ||
    isSpeechPending(job.audioStatus) ||
    isSpeechPending(job.sourceAudioStatus));

/** The server works on the job right now; speech that only waits does not count. */
export const hasActiveStage = (job: TranslationJob | undefined): boolean =>
  [job?.textStatus, job?.audioStatus, job?.sourceAudioStatus].some(
    (status) => status === 'queued' || status === 'running',
  );

interface JobSpeech {
  readonly status: SpeechStatus | undefined;
  /** It failed, and may be made again. */
  readonly retryable: boolean;
}

export function jobSpeech(
  job: TranslationJob | null | undefined,
  side: TranslationSide,
): JobSpeech {
  const status = side === 'source' ? job?.sourceAudioStatus : job?.audioStatus;
  const error = side === 'source' ? job?.errors.sourceAudio : job?.errors.audio;
  return { status, retryable: status === 'failed' && error?.retryable === true };
}

export type SpeechFields = Pick<
  TranslationHistoryItem,
  'speechId' | 'audioUrl' | 'sourceSpeechId' | 'sourceAudioUrl'
>;

/** One side's speech; null when there is neither an address nor an id to get one with. */
export function audioOf(record: SpeechFields, side: TranslationSide): TranslationAudio | null {
  const audio =
    side === 'source'
      ? { speechId: record.sourceSpeechId, audioUrl: record.sourceAudioUrl }
      : { speechId: record.speechId, audioUrl: record.audioUrl };
  return audio.speechId || audio.audioUrl ? audio : null;
}

/** What the history will list for this job; null until it is translated. */
export function recordOfJob(job: TranslationJob | null | undefined): TranslationHistoryItem | null {
  if (!job?.translation) return null;
  const { translation, audio, sourceAudio } = job;
  return {
    id: translation.requestId,
    source: translation.sourceText,
    translation: translation.translatedText,
    sourceLanguage: oppositeLanguage(translation.targetLanguage),
    targetLanguage: translation.targetLanguage,
    bookmarked: translation.bookmarked,
    bookmarkId: translation.bookmarkId ?? null,
    targetBookmarkId: translation.targetBookmarkId ?? null,
    sourceBookmarkId: translation.sourceBookmarkId ?? null,
    speechId: audio?.speechId ?? null,
    audioUrl: audio?.audioUrl ?? null,
    sourceSpeechId: sourceAudio?.speechId ?? null,
    sourceAudioUrl: sourceAudio?.audioUrl ?? null,
  };
}
