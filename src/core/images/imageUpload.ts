// The two steps that create an image job: prepare, then upload the picture.

type MaybePromise<T> = T | Promise<T>;

interface AudioStatus {
  readonly status: string;
}

export interface ImageJob {
  readonly job_id: string;
  readonly status: string;
  readonly source_audio?: AudioStatus | null | undefined;
  readonly target_audio?: AudioStatus | null | undefined;
}

export interface PreparedImage {
  readonly image_sha256: string;
  readonly byte_length: number;
  readonly content_type: string;
  /** Read from the file whenever it is sent: megabytes don't wait in memory. */
  readonly base64: () => Promise<string>;
}

/** Kept for one picked image and passed again on a retry, which goes on where the last try stopped. */
export interface ImageSubmitIntent<
  Job extends ImageJob = ImageJob,
  Image extends PreparedImage = PreparedImage,
> {
  /** The idempotency key of the prepare step. */
  readonly key: string;
  readonly sourceLanguage: string;
  readonly image: Image;
  /**
   * Unset until prepare has answered, then replaced by the answer to the upload. submitImageIntent
   * writes it in place, so a retry has to pass the same object to skip the step already done.
   */
  job?: Job | undefined;
}

export interface ImagePrepareBody {
  source_language: string;
  image_sha256: string;
  byte_length: number;
  content_type: string;
}

interface ImageSubmitApi<Job extends ImageJob> {
  prepare(body: ImagePrepareBody, key: string, signal: AbortSignal | undefined): Promise<Job>;
  upload(jobId: string, base64: string, signal: AbortSignal | undefined): Promise<Job>;
}

export async function submitImageIntent<Job extends ImageJob>(
  intent: ImageSubmitIntent<Job>,
  api: ImageSubmitApi<Job>,
  isCurrent: () => boolean,
  onJob: (job: Job) => MaybePromise<void>,
  signal?: AbortSignal,
): Promise<void> {
  if (!isCurrent()) return;
  const { image, key, sourceLanguage } = intent;
  if (!intent.job) {
    const { image_sha256, byte_length, content_type } = image;
    const body = { source_language: sourceLanguage, image_sha256, byte_length, content_type };
    const job = await api.prepare(body, key, signal);
    // A try that was replaced while it waited stores nothing, so the next try with this intent
    // prepares again under the same key.
    if (!isCurrent()) return;
    // Stored before onJob runs: if onJob throws, the retry finds the job and goes straight on to
    // the upload.
    intent.job = job;
    await onJob(job);
  }
  const prepared = intent.job;
  // A job in a status other than awaiting_upload needs no picture and ends here. isCurrent is
  // asked again because onJob may have taken a while.
  if (prepared.status !== 'awaiting_upload' || !isCurrent()) return;
  // The file is read only at this point, so a job that needs no upload never loads it.
  const uploaded = await api.upload(prepared.job_id, await image.base64(), signal);
  if (!isCurrent()) return;
  intent.job = uploaded;
  await onJob(uploaded);
}

export function imageJobActive(job: Pick<ImageJob, 'status'>): boolean {
  // An unfamiliar status counts as active, since only the two final ones are named.
  return job.status !== 'succeeded' && job.status !== 'failed';
}

const PENDING_AUDIO = new Set(['waiting_text', 'queued', 'running']);

export function imageAudioPending(
  record: Pick<ImageJob, 'source_audio' | 'target_audio'>,
): boolean {
  return [record.source_audio, record.target_audio].some(
    (audio) => audio && PENDING_AUDIO.has(audio.status),
  );
}

type UploadImageType = 'image/jpeg' | 'image/png' | 'image/webp';

/** Recognises an image by its first bytes, whatever its name says. */
export function imageContentType(bytes: Uint8Array): UploadImageType | null {
  // Reading past the end gives undefined, which equals no byte, so short or empty input matches no
  // signature.
  const starts = (signature: readonly number[], offset = 0) =>
    signature.every((byte, index) => bytes[offset + index] === byte);
  if (starts([0xff, 0xd8, 0xff])) return 'image/jpeg';
  if (starts([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a])) return 'image/png';
  if (starts([0x52, 0x49, 0x46, 0x46]) && starts([0x57, 0x45, 0x42, 0x50], 8)) return 'image/webp';
  return null;
}

const DIGITS = Array.from(
  'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/',
  (digit) => digit.charCodeAt(0),
);
const PADDING = '='.charCodeAt(0);
/** As many arguments as the phone's script engine takes without trouble. */
const PIECE_LENGTH = 4096;

export function bytesToBase64(bytes: Uint8Array): string {
  const pieces: string[] = [];
  // Reused for each full piece. Its length is a multiple of four, so a group of four digits never
  // straddles two pieces.
  const piece = new Array<number>(PIECE_LENGTH);
  let length = 0;
  for (let at = 0; at < bytes.length; at += 3) {
    const left = bytes.length - at;
    // Bytes 77, 97, 110 make the digits 19, 22, 5, 46, which is "TWFu". The single byte 77 makes
    // 19 and 16 plus two paddings, "TQ==".
    const triple = ((bytes[at] ?? 0) << 16) | ((bytes[at + 1] ?? 0) << 8) | (bytes[at + 2] ?? 0);
    piece[length++] = DIGITS[triple >> 18] ?? PADDING;
    piece[length++] = DIGITS[(triple >> 12) & 63] ?? PADDING;
    piece[length++] = left > 1 ? (DIGITS[(triple >> 6) & 63] ?? PADDING) : PADDING;
    piece[length++] = left > 2 ? (DIGITS[triple & 63] ?? PADDING) : PADDING;
    if (length === PIECE_LENGTH) {
      pieces.push(String.fromCharCode(...piece));
      length = 0;
    }
  }
  // Cut to length, because the rest of the array still holds digits of the piece before.
  pieces.push(String.fromCharCode(...piece.slice(0, length)));
  return pieces.join('');
}
