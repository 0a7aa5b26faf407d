// The records of the photo translations, and what their answers are held to: no more than the screens
// need. Statuses and languages are any text, since the server may know more.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { itemsOf, maybeText, maybeTexts, text, texts } from '../../core/http/shapeParts';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { PreparedImage } from '../../core/images/imageUpload';

const addresses = z.object(maybeTexts('audio_url', 'speech_id'));

export interface ImageTranslationAudio extends z.infer<typeof addresses> {
  /** "waiting_text", "queued", "running", "ready" or "failed"; anything else means no audio. */
  readonly status: string;
  readonly retryable?: boolean;
}

const audio = z.custom<ImageTranslationAudio>(fits(addresses)).nullish();
const spoken = { source_audio: audio, target_audio: audio };

const job = z.object({ ...spoken, ...texts('job_id', 'status'), result_id: maybeText });

const number = z.number();
const region = z.object({
  ...texts('id', 'source', 'translation'),
  box: z.object({ x: number, y: number, width: number, height: number }),
});

const result = z.object({
  ...spoken,
  ...texts('id', 'source', 'translation'),
  regions: z.array(region),
  warnings: z.array(z.unknown()),
  image: z.object({ status: text }),
});

const historyItem = z.object({
  ...texts('id', 'created_at', 'source_language', 'target_language'),
  ...texts('source_preview', 'translation_preview'),
});

export const isJob = fits(job);
export const isJobPage = fits(z.object({ items: z.array(job), next_cursor: maybeText }));
export const isResult = fits(result);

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

/** "awaiting_upload", "recognizing", "translating", "succeeded" or "failed"; else it is queued. */
export interface ImageTranslationJob extends z.infer<typeof job> {
  readonly source_language: LanguageCode;
  readonly error?: { readonly reason: string };
}

/** Its box is in fractions of the upright photo, from its top left corner. */
export interface ImageTextRegion extends z.infer<typeof region> {
  readonly order: number;
  readonly source_bookmark_id: string | null;
  readonly target_bookmark_id: string | null;
}

export interface ImageTranslationRecord extends z.infer<typeof result> {
  readonly job_id: string;
  readonly translation_request_id: string;
  readonly bookmark_id: string | null;
  readonly source_language: LanguageCode;
  readonly target_language: LanguageCode;
  readonly regions: ImageTextRegion[];
  /** Its photo is "available", "expired" or "unavailable". */
  readonly image: z.infer<typeof result>['image'] & {
    readonly expires_at?: string;
    readonly width: number;
    readonly height: number;
  };
}

export interface ImageTranslationHistoryItem extends z.infer<typeof historyItem> {
  readonly image_status: string;
}

export const historyPage = itemsOf<ImageTranslationHistoryItem>(historyItem).extend({
  next_cursor: maybeText,
});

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

export type PickedTranslationImage = ProcessingImage & PreparedImage;

/** What is kept on the phone's storage of a photo that a job waits for. Its bytes are in its file. */
export interface DeclaredPhoto extends Omit<PickedTranslationImage, 'base64'> {
  readonly jobId: string;
  readonly sourceLanguage: LanguageCode;
}

export interface PrivateImageState {
  readonly uri: string | null;
  /** That of the record's photo, or "loading". */
  readonly status: string;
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
