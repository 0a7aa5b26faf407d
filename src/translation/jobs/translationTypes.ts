import type { LanguageCode } from '../../core/i18n/languageProfile';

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

export type TextStatus = 'queued' | 'running' | 'succeeded' | 'failed';

export type SpeechStatus =
  'waiting_text' | 'queued' | 'running' | 'ready' | 'failed' | 'too_long' | 'skipped';

export interface TranslationAudio {
  readonly speechId?: string | null;
  /** May expire; `playTranslationSpeech` gives a fresh one. */
  readonly audioUrl?: string | null;
}

/** The whole translation and each of its sides are saved independently. */
export interface TranslationBookmarks {
  readonly bookmarked: boolean;
  readonly bookmarkId: string | null;
  readonly targetBookmarkId: string | null;
  readonly sourceBookmarkId: string | null;
}

export interface JobTranslation extends TranslationBookmarks {
  /** The id of the history item and of what a bookmark points at. */
  readonly requestId: string;
  readonly sourceText: string;
  readonly translatedText: string;
  readonly targetLanguage: LanguageCode;
}

export interface TranslationJob {
  readonly jobId: string;
  readonly surface?: TranslationSurface | null;
  readonly textStatus: TextStatus;
  readonly audioStatus: SpeechStatus;
  readonly sourceAudioStatus: SpeechStatus;
  readonly translation?: JobTranslation | null;
  readonly audio?: TranslationAudio | null;
  readonly sourceAudio?: TranslationAudio | null;
  readonly errors: {
    readonly audio?: { readonly retryable: boolean } | null;
    readonly sourceAudio?: { readonly retryable: boolean } | null;
  };
}

interface SavedTranslation {
  readonly id: string;
  readonly source: string;
  readonly translation: string;
  readonly sourceLanguage: LanguageCode;
  readonly targetLanguage: LanguageCode;
  readonly speechId: string | null;
  readonly audioUrl: string | null;
  readonly audioContentType?: string | null;
  readonly sourceSpeechId: string | null;
  readonly sourceAudioUrl: string | null;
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

export interface FavoriteResult {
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
