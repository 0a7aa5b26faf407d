/*
 * Plays the translation of photos, from declaring an upload to a stored result with speech.
 * Declaring makes a job, uploading checks the bytes against that declaration and stores the
 * finished reading at once, and the clock then lets the job pass through its steps until it shows
 * as succeeded or failed. The texts become records in the world's translations, which also supply
 * bookmarks and audio. Status, photo expiry and audio state are worked out on each request from
 * times and the job's fate. Accounts with a password start with sample jobs that bypass the upload
 * checks.
 */
import { createHash, randomUUID } from 'node:crypto';
import { z } from 'zod';
import { imageContentType } from '../../../src/core/images/imageUpload';
import type {
  ImageSide,
  ImageTranslationAudio,
  ImageTranslationHistoryItem,
  ImageTranslationJob,
  ImageTranslationRecord,
  ImageTranslationRules,
  PrivateTranslationImage,
} from '../../../src/explanation/image/imageRecords';
import { Failure } from '../../answers';
import type { Clock } from '../../clock';
import type { Bytes } from '../../media/Media';
import { otherLanguage } from '../content/materials';
import type { Learnable } from '../people';
import type { TranslationRecord } from '../translation/records';
import { SPEECH_OUTCOMES, speechStatus } from '../translation/speech';
import type { World } from '../world';
import { type Reading, readPhoto, SAMPLE_NAMES, samplePhoto } from './samplePhotos';

/**
 * Size and type are checked when the photo is declared, dimensions only once it has been read. The
 * pixel limit can refuse what the side limit allows: 4096 by 4096 is 16,777,216 pixels, over
 * 16,000,000.
 */
const IMAGE_LIMITS = {
  max_bytes: 10 * 1024 * 1024,
  max_dimension: 4096,
  max_pixels: 16_000_000,
  accepted_content_types: ['image/jpeg', 'image/png', 'image/webp'],
};
const UPLOAD_MS = 300_000;
/**
 * The order matters: status uses the elapsed seconds as an index here, and the number of entries
 * sets how long a job takes, three seconds in all.
 */
const STEPS = ['queued', 'recognizing', 'translating'];
const STEP_MS = 1000;
const DAY = 86_400_000;

/**
 * A strict object, so a misspelt key is refused instead of being silently ignored.
 */
export const imageFate = z.strictObject({
  fail: z.string().optional(),
  /** It stays at recognising until it is released. */
  held: z.boolean().optional(),
  source: z.enum(SPEECH_OUTCOMES).optional(),
  target: z.enum(SPEECH_OUTCOMES).optional(),
  photoSeconds: z.number().optional(),
});
type Fate = z.infer<typeof imageFate>;

export interface Declaration {
  source_language: Learnable;
  image_sha256: string;
  byte_length: number;
  content_type: string;
}

interface Upload extends Reading {
  readonly id: string;
  /**
   * The moment when the last step ends. Failures, the photo's lifetime and the dates of the
   * records are all counted from it.
   */
  readonly readyAt: number;
  /** Null for a photo that the storage has lost. */
  readonly bytes: (() => Bytes) | null;
  readonly expiresAt: number;
  /**
   * All lines joined into one record, while regions holds one record for each line, in the same
   * order as lines.
   */
  readonly whole: TranslationRecord;
  readonly regions: readonly TranslationRecord[];
  /**
   * Takes the result out of history and result; the job itself can still be found.
   */
  removed: boolean;
}

export interface ImageJob {
  readonly id: string;
  readonly accountId: string;
  readonly at: number;
  /**
   * The hash and the length are optional because furnished jobs never go through the upload that
   * compares them.
   */
  readonly declared: Omit<Declaration, 'image_sha256' | 'byte_length'> & Partial<Declaration>;
  /**
   * The reference is fixed but its contents are not: upload may add a failure, and release clears
   * held.
   */
  readonly fate: Fate;
  /**
   * Missing until the photo is accepted, which is how status tells a job that awaits its upload.
   */
  upload?: Upload;
}
type Finished = ImageJob & { upload: Upload };

/**
 * The reason goes out twice, as the message and as a field of its own.
 */
const refusal = (reason: string, code = 'VALIDATION_ERROR') =>
  new Failure(code, reason, { reason });

export class ImageTranslations {
  readonly all: ImageJob[] = [];
  /**
   * Taken by the next declare, which puts a fresh object here. Sharing one would let a failure
   * written to one job's fate reach later jobs.
   */
  next: Fate = {};
  /** The rules' reason for which it is off. */
  off: string | null = null;

  constructor(
    private readonly world: World,
    private readonly clock: Clock,
  ) {
    for (const { id, password } of world.people) if (password) this.furnish(id);
  }

  rules(): ImageTranslationRules {
    return this.off
      ? { enabled: false, unavailable_reason: this.off }
      : { enabled: true, limits: IMAGE_LIMITS };
  }

  declare(accountId: string, declared: Declaration): ImageJob {
    // An unreachable provider has its own code. Of the other reasons, not_configured becomes
    // image_translation_not_configured and anything else image_translation_disabled, both as
    // FORBIDDEN.
    if (this.off === 'provider_unavailable') throw refusal(this.off, 'PROVIDER_UNAVAILABLE');
    if (this.off) {
      throw refusal(
        `image_translation_${this.off === 'not_configured' ? this.off : 'disabled'}`,
        'FORBIDDEN',
      );
    }
    if (declared.byte_length > IMAGE_LIMITS.max_bytes) throw refusal('image_too_large');
    if (!IMAGE_LIMITS.accepted_content_types.includes(declared.content_type)) {
      throw refusal('image_content_mismatch');
    }
    const job = { id: randomUUID(), accountId, at: this.clock.now(), declared, fate: this.next };
    this.next = {};
    this.all.push(job);
    return job;
  }

  upload(job: ImageJob, bytes: Bytes): void {
    // A second upload for the same job changes nothing, so a client may repeat the request after
    // losing the answer.
    if (job.upload) return;
    if (this.failure(job) === 'upload_expired') throw refusal('upload_expired', 'CONFLICT');
    const { declared } = job;
    // Hash, length and detected type must all fit what was declared; the declared type alone is
    // not relied on.
    if (
      createHash('sha256').update(bytes).digest('hex') !== declared.image_sha256 ||
      bytes.length !== declared.byte_length ||
      imageContentType(bytes) !== declared.content_type
    ) {
      throw refusal('image_content_mismatch');
    }
    const reading = readPhoto(bytes, declared.source_language);
    if (!reading) throw refusal('image_invalid');
    const { width, height } = reading;
    if (
      Math.max(width, height) > IMAGE_LIMITS.max_dimension ||
      width * height > IMAGE_LIMITS.max_pixels
    ) {
      throw refusal('image_dimensions_exceeded');
    }
    // A photo without text is still accepted and goes through its steps; the failure shows only
    // once it would be ready. A failure chosen beforehand is kept.
    if (reading.lines.length === 0) job.fate.fail ??= 'no_text';
    this.store(job, reading, () => bytes, this.clock.now());
  }

  release(): void {
    // Times do not move, so a job held beyond its readyAt ends at once, as succeeded or with its
    // failure.
    for (const { fate } of this.all) fate.held = false;
  }

  job(accountId: string, id: string): ImageJob {
    const job = this.jobsOf(accountId).find((each) => each.id === id);
    if (!job) throw new Failure('NOT_FOUND', 'No such job.');
    return job;
  }

  jobsOf(accountId: string): ImageJob[] {
    // In the order of adding, which is not the order of time: furnished jobs run from newest to
    // oldest, and declared ones follow them.
    return this.all.filter((job) => job.accountId === accountId);
  }

  history(accountId: string): Finished[] {
    // The type guard holds because status gives succeeded only to a job with an upload; without
    // one it is failed or awaiting_upload.
    return this.jobsOf(accountId).filter(
      (job): job is Finished => this.status(job) === 'succeeded' && !job.upload?.removed,
    );
  }

  result(accountId: string, id: string): Finished {
    // The id is that of the upload, sent as result_id, not the job's.
    const job = this.history(accountId).find(({ upload }) => upload.id === id);
    if (!job) throw new Failure('NOT_FOUND', 'No such translation.');
    return job;
  }

  retrySpeech(job: ImageJob, side: ImageSide): void {
    const speech = job.upload?.whole.speech[side];
    if (!speech || !this.audio(job, side).retryable)
      throw refusal('audio_not_retryable', 'CONFLICT');
    // Changes the speech inside the translation record itself, so everything that reads this
    // record sees the new attempt, which counts from now and is set to succeed.
    Object.assign(speech, { outcome: 'ready', startedAt: this.clock.now() });
  }

  photo({ upload, declared }: Finished): PrivateTranslationImage {
    // Expiry is tested first, so a lost photo past its time is reported as expired and not as
    // lost.
    if (this.photoStatus(upload) === 'expired') throw refusal('image_expired', 'NOT_FOUND');
    if (!upload.bytes) throw new Failure('NOT_FOUND', 'The photo is lost.');
    return {
      content_type: declared.content_type,
      base64: Buffer.from(upload.bytes()).toString('base64'),
      expires_at: this.clock.iso(upload.expiresAt),
    };
  }

  jobOnWire(job: ImageJob): ImageTranslationJob {
    const status = this.status(job);
    return {
      job_id: job.id,
      status,
      source_language: job.declared.source_language,
      ...(status === 'succeeded' && job.upload && { result_id: job.upload.id }),
      ...(status === 'failed' && { error: { reason: this.failure(job) ?? '' } }),
      source_audio: this.audio(job, 'source'),
      target_audio: this.audio(job, 'target'),
    };
  }

  recordOnWire(job: Finished): ImageTranslationRecord {
    const { upload } = job;
    const { whole, width, height } = upload;
    // The side picks the source or target text of a region; null bookmarks the record as a whole.
    const bookmark = (record: TranslationRecord, side: ImageSide | null) =>
      this.world.translations.favorite(record, side).id;
    return {
      id: upload.id,
      job_id: job.id,
      translation_request_id: whole.id,
      bookmark_id: bookmark(whole, null),
      source_language: job.declared.source_language,
      target_language: whole.target,
      source: whole.source,
      translation: whole.translation,
      regions: upload.lines.flatMap((line, index) => {
        // Lines and regions are paired by index. A line without its region is left out, so a job
        // with no regions still sends its full text but an empty list.
        const region = upload.regions[index];
        if (!region) return [];
        return {
          ...line,
          id: region.id,
          order: index + 1,
          source_bookmark_id: bookmark(region, 'source'),
          target_bookmark_id: bookmark(region, 'target'),
        };
      }),
      warnings: upload.guessed ? ['low_confidence'] : [],
      image: {
        status: this.photoStatus(upload),
        expires_at: this.clock.iso(upload.expiresAt),
        width,
        height,
      },
      source_audio: this.audio(job, 'source'),
      target_audio: this.audio(job, 'target'),
    };
  }

  historyItem({ upload, declared }: Finished): ImageTranslationHistoryItem {
    // Line breaks are replaced before the cut, so the separators count towards the 80 characters:
    // two lines A and B become "A · B".
    const preview = (text: string) => text.replaceAll('\n', ' · ').slice(0, 80);
    return {
      id: upload.id,
      created_at: this.clock.iso(upload.readyAt),
      source_language: declared.source_language,
      target_language: upload.whole.target,
      source_preview: preview(upload.whole.source),
      translation_preview: preview(upload.whole.translation),
      image_status: this.photoStatus(upload),
    };
  }

  private failure({ upload, at, fate }: ImageJob): string | undefined {
    const now = this.clock.now();
    // The wait for an upload ends only after the full five minutes; at exactly 300,000 ms it is
    // still open.
    if (!upload) return now > at + UPLOAD_MS ? 'upload_expired' : undefined;
    // A planned failure stays hidden until the steps are over, and for as long as the job is held.
    return now >= upload.readyAt && !fate.held ? fate.fail : undefined;
  }

  private status(job: ImageJob): string {
    if (this.failure(job)) return 'failed';
    if (!job.upload) return 'awaiting_upload';
    // The difference is negative until the job is ready. Right after the upload it is -3000 ms,
    // giving 3 - 3 = 0, queued; 1200 ms later it is -1800, rounded down to -2, giving 1,
    // recognizing. From 3 on no step is left and the job has succeeded. Held jobs stop at 1.
    const step = STEPS.length + Math.floor((this.clock.now() - job.upload.readyAt) / STEP_MS);
    return STEPS[job.fate.held ? Math.min(step, 1) : step] ?? 'succeeded';
  }

  private photoStatus({ bytes, expiresAt }: Upload) {
    if (this.clock.now() >= expiresAt) return 'expired';
    return bytes ? 'available' : 'unavailable';
  }

  private audio(job: ImageJob, side: ImageSide): ImageTranslationAudio {
    const state = this.status(job);
    const speech = job.upload?.whole.speech[side];
    // Speech is not looked at before the text has succeeded: a failed job skips it, any other
    // still waits for the text.
    if (!speech || state !== 'succeeded')
      return { status: state === 'failed' ? 'skipped' : 'waiting_text' };
    const status = speechStatus(speech, this.clock.now());
    const audio = this.world.translations.audio(speech);
    return {
      status,
      retryable: status === 'failed' && speech.outcome === 'retryable',
      ...(audio && { audio_url: audio.audioUrl, speech_id: audio.speechId }),
    };
  }

  private store(job: ImageJob, reading: Reading, bytes: Upload['bytes'], at: number): Upload {
    const { accountId, fate } = job;
    const readyAt = at + STEPS.length * STEP_MS;
    const target = otherLanguage(job.declared.source_language);
    // The records are dated when the translation ends, not when the photo arrived, so for a new
    // upload that date lies three seconds ahead.
    const shared = { accountId, surface: null, target, at: readyAt };
    const { translations } = this.world;
    // The photo lasts seven days from readyAt unless the fate gives seconds. The test is for
    // undefined, so 0 is a valid lifetime and expires the photo as soon as it is ready.
    job.upload = {
      ...reading,
      id: randomUUID(),
      readyAt,
      bytes,
      expiresAt: readyAt + (fate.photoSeconds === undefined ? 7 * DAY : fate.photoSeconds * 1000),
      whole: translations.add({
        ...shared,
        source: reading.lines.map(({ source }) => source).join('\n'),
        translation: reading.lines.map(({ translation }) => translation).join('\n'),
        speech: { source: fate.source, target: fate.target },
      }),
      regions: reading.lines.map(({ source, translation }) =>
        translations.add({ ...shared, source, translation }),
      ),
      removed: false,
    };
    return job.upload;
  }

  /** Newest first: three whole ones, then an expired, a lost, a failed and one without regions. */
  private furnish(accountId: string): void {
    // Keyed by age, where 0 is the newest sample. The lost photo at 4 and the missing regions at 6
    // are set in the loop instead.
    const fates: Record<number, Fate> = {
      3: { photoSeconds: 60 },
      5: { fail: 'image_unreadable' },
    };
    for (let age = 0; age < 24; age++) {
      const sample = samplePhoto(SAMPLE_NAMES[age % SAMPLE_NAMES.length] ?? 'menu');
      // Samples lie 0.37 days apart, just under nine hours. From age 18 on, 19 × 0.37 = 7.03 days
      // have passed, so those photos are beyond their seven days at the start.
      const at = this.clock.startedAt - (age + 1) * 0.37 * DAY;
      const declared = { source_language: sample.language, content_type: 'image/png' };
      const job = { id: randomUUID(), accountId, at, declared, fate: fates[age] ?? {} };
      // Goes straight to store, so no hash, size or expiry check applies to a sample.
      const upload = this.store(
        job,
        { ...sample, guessed: false },
        age === 4 ? null : sample.png,
        at,
      );
      if (age === 6) Object.assign(upload, { regions: [] });
      this.all.push(job);
    }
  }
}
