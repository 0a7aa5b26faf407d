import type { LanguageCode } from '../../core/i18n/languageProfile';

export type ImageSide = 'source' | 'target';

export interface ImageTranslationLimits {
  readonly max_bytes: number;
  readonly max_dimension: number;
  readonly max_pixels: number;
  readonly accepted_content_types: readonly string[];
}

export interface ImageTranslationRules {
  readonly enabled: boolean;
  readonly limits?: ImageTranslationLimits;
  readonly unavailable_reason?: string;
}

export interface ImageTranslationAudio {
  /** "waiting_text", "queued", "running", "ready" or "failed"; anything else means no audio. */
  readonly status: string;
  readonly retryable?: boolean;
  readonly audio_url?: string;
  readonly speech_id?: string;
}

interface Spoken {
  readonly source_audio?: ImageTranslationAudio | undefined;
  readonly target_audio?: ImageTranslationAudio | undefined;
}

export interface ImageTranslationJob extends Spoken {
  readonly job_id: string;
  /** "awaiting_upload", "recognizing", "translating", "succeeded" or "failed"; else it is queued. */
  readonly status: string;
  readonly source_language: LanguageCode;
  readonly result_id?: string;
  readonly error?: { readonly reason: string };
}

/** In fractions of the upright photo, from its top left corner. */
export interface RegionBox {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

export interface ImageTextRegion {
  readonly id: string;
  readonly order: number;
  readonly source: string;
  readonly translation: string;
  readonly box: RegionBox;
  readonly source_bookmark_id: string | null;
  readonly target_bookmark_id: string | null;
}

export type StoredImageStatus = 'available' | 'expired' | 'unavailable';

export interface ImageTranslationRecord extends Spoken {
  readonly id: string;
  readonly job_id: string;
  readonly translation_request_id: string;
  readonly bookmark_id: string | null;
  readonly source_language: LanguageCode;
  readonly target_language: LanguageCode;
  readonly source: string;
  readonly translation: string;
  readonly regions: readonly ImageTextRegion[];
  readonly warnings: readonly unknown[];
  readonly image: {
    readonly status: StoredImageStatus;
    readonly expires_at?: string;
    readonly width: number;
    readonly height: number;
  };
}

export interface ImageTranslationHistoryItem {
  readonly id: string;
  readonly created_at: string;
  readonly source_language: LanguageCode;
  readonly target_language: LanguageCode;
  readonly source_preview: string;
  readonly translation_preview: string;
  readonly image_status: StoredImageStatus;
}

export interface ImagePage<Item> {
  readonly items: readonly Item[];
  readonly next_cursor?: string | null;
}

export interface PrivateTranslationImage {
  readonly content_type: string;
  readonly base64: string;
  readonly expires_at: string;
}

/** What is kept of a photo on the phone while its job runs. */
export interface ProcessingImage {
  readonly uri: string;
  readonly width: number;
  readonly height: number;
  readonly byte_length: number;
}

export interface PickedTranslationImage extends ProcessingImage {
  readonly base64: string;
  readonly image_sha256: string;
  readonly content_type: string;
}

export interface PrivateImageState {
  readonly uri: string | null;
  readonly status: 'loading' | StoredImageStatus;
}

/** The limits, while a translation may be started. */
export const openLimits = (rules: ImageTranslationRules | undefined) =>
  rules?.enabled === true ? rules.limits : undefined;

/** `owner` is the account and its session's generation. */
export function imageKeys(owner: string) {
  const all = ['learning', 'image-translation', owner];
  return {
    rules: [...all, 'rules'],
    history: [...all, 'history'],
    jobs: [...all, 'jobs'],
    results: [...all, 'result'],
    job: (id: string | null) => [...all, 'job', id],
    result: (id: string | null) => [...all, 'result', id],
  };
}
