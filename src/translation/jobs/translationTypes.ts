// The records of the translations, and what their answers are held to: no more than the screens need.
// Statuses and languages are any text, since the server may know more.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { itemsOf, listOf, maybeText, maybeTexts, texts } from '../../core/http/shapeParts';
import type { LanguageCode } from '../../core/i18n/languageProfile';

const audio = z.object(maybeTexts('speechId', 'audioUrl'));

const jobTranslation = z.object(texts('requestId', 'sourceText', 'translatedText'));

interface JobErrors {
  readonly audio?: { readonly retryable: boolean } | null;
  readonly sourceAudio?: { readonly retryable: boolean } | null;
}

const job = z.object({
  ...texts('jobId', 'textStatus'),
  translation: jobTranslation.nullish(),
  audio: audio.nullish(),
  sourceAudio: audio.nullish(),
  errors: z.custom<JobErrors>(fits(z.object({}))),
});

const saved = z.object({
  ...texts('id', 'source', 'translation', 'sourceLanguage', 'targetLanguage'),
  ...maybeTexts('audioUrl', 'sourceAudioUrl'),
});

export const isItemList = fits(z.object({ items: listOf({}) }));
export const isJob = fits(job);
export const isJobList = fits(z.object({ items: z.array(job) }));

export type TranslationSurface = 'professional' | 'face_to_face' | 'conversation';

/** The text as it was typed, or its translation. */
export type TranslationSide = 'source' | 'target';

/** Opaque: sent back with a submit as it came. */
export type RulesVersion = string | number;

export interface TranslationRule {
  readonly targetLanguage: LanguageCode;
  readonly available: boolean;
  readonly version?: RulesVersion | null;
  readonly inputMaxCodepoints?: number | null;
}

export type SpeechStatus =
  'waiting_text' | 'queued' | 'running' | 'ready' | 'failed' | 'too_long' | 'skipped';

/** Its address may expire; `playTranslationSpeech` gives a fresh one. */
export interface TranslationAudio extends z.infer<typeof audio> {}

/** The whole translation and each of its sides are saved independently. */
export interface TranslationBookmarks {
  readonly bookmarked: boolean;
  readonly bookmarkId: string | null;
  readonly targetBookmarkId: string | null;
  readonly sourceBookmarkId: string | null;
}

/** Its request id is that of the history item and of what a bookmark points at. */
interface JobTranslation extends z.infer<typeof jobTranslation>, TranslationBookmarks {
  readonly targetLanguage: LanguageCode;
}

/** The text is "queued", "running", "succeeded" or "failed". */
export interface TranslationJob extends z.infer<typeof job> {
  readonly surface?: TranslationSurface | null;
  readonly audioStatus: SpeechStatus;
  readonly sourceAudioStatus: SpeechStatus;
  readonly translation?: JobTranslation | null | undefined;
}

interface SavedTranslation extends z.infer<typeof saved> {
  readonly speechId: string | null;
  readonly audioContentType?: string | null;
  readonly sourceSpeechId: string | null;
  readonly sourceAudioContentType?: string | null;
  readonly simulated?: boolean;
}

export interface TranslationHistoryItem extends SavedTranslation, TranslationBookmarks {}

export interface TranslationBookmarkItem extends SavedTranslation {
  readonly bookmarkId: string;
  /** None for a bookmark of the whole translation. */
  readonly bookmarkSide?: TranslationSide | null;
  readonly target: LanguageCode;
  readonly bookmarked: boolean;
  readonly hasAudio: boolean;
}

const pageOf = <Item>() =>
  itemsOf<Item>(saved).extend({ nextCursor: maybeText.transform((next) => next ?? null) });

export const historyPage = pageOf<TranslationHistoryItem>();
export const bookmarkPage = pageOf<TranslationBookmarkItem>();

export interface FavoriteState {
  /** The bookmark's own id. */
  readonly id: string | null;
  readonly bookmarked: boolean;
}

export interface TranslationVoice {
  readonly key: string;
  readonly language: LanguageCode;
  /** In code points. */
  readonly maxCharacters: number;
}

export interface ItemList<Item> {
  readonly items: readonly Item[];
}

export interface ItemPage<Item> extends ItemList<Item> {
  readonly nextCursor: string | null;
}
