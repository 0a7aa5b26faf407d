import { isAppError } from '../../core/errors/appError';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { characterCount } from '../../ui/fields/textField';
import { isTextFinal } from '../jobs/jobRules';
import type {
  TranslationHistoryItem,
  TranslationJob,
  TranslationRule,
  TranslationSide,
} from '../jobs/translationTypes';

export interface TextState {
  /** Exactly as typed. */
  readonly sourceText: string;
  readonly targetLanguage: LanguageCode;
  readonly jobId: string | null;
  /** The last answer about that job. */
  readonly job: TranslationJob | null;
  /** The result on show. */
  readonly current: TranslationHistoryItem | null;
  readonly history: readonly TranslationHistoryItem[];
  readonly copiedId: string | null;
  /** Until the person first edits, swaps or submits, an earlier job may be picked up. */
  readonly resumeOpen: boolean;
  readonly submitting: boolean;
  readonly submitError: unknown;
  /** The key of the last payload that was sent without success. */
  readonly pending: { readonly payload: string; readonly key: string } | null;
  readonly favoriteBusy: boolean;
  readonly favoriteError: boolean;
  readonly retries: Partial<Record<TranslationSide, { running: boolean; error?: unknown }>>;
}

export const INITIAL_TEXT_STATE: TextState = {
  sourceText: '',
  targetLanguage: 'lo',
  jobId: null,
  job: null,
  current: null,
  history: [],
  copiedId: null,
  resumeOpen: true,
  submitting: false,
  submitError: null,
  pending: null,
  favoriteBusy: false,
  favoriteError: false,
  retries: {},
};

export const payloadOf = (state: TextState, rule: TranslationRule | undefined): string =>
  JSON.stringify([state.sourceText, state.targetLanguage, rule?.version]);

/** What the rule of the chosen direction makes of the text. It is counted and sent untrimmed. */
export function judgeText(state: TextState, rule: TranslationRule | undefined) {
  const { sourceText, submitError, pending, submitting, job } = state;
  const limit = rule?.available ? (rule.inputMaxCodepoints ?? 0) : 0;
  const length = characterCount(sourceText);
  const fits = sourceText.trim() !== '' && length <= limit;
  const mayRetry =
    isAppError(submitError) &&
    submitError.isRetryable &&
    pending?.payload === payloadOf(state, rule);
  return {
    limit,
    length,
    submitEnabled: fits || mayRetry,
    busy: submitting || (job !== null && !isTextFinal(job)),
  };
}

/** An address that was fetched for playing outlives an answer that lists none. */
export function mergeHistory(
  items: readonly TranslationHistoryItem[],
  before: readonly TranslationHistoryItem[],
): TranslationHistoryItem[] {
  return items.map((item) => {
    const known = before.find(({ id }) => id === item.id);
    return {
      ...item,
      audioUrl: item.audioUrl || (known?.audioUrl ?? null),
      sourceAudioUrl: item.sourceAudioUrl || (known?.sourceAudioUrl ?? null),
    };
  });
}
