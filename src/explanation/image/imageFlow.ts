// One photo on its way: picked, perhaps masked, declared, uploaded, and then followed as a job. The
// screen makes the reads and hands in what they bring. The flow owns the photo's file on the phone.
import type { QueryClient } from '@tanstack/react-query';
import { type ActionScope, createScopedAction } from '../../core/async/scopedAction';
import { isAppError, ValidationError } from '../../core/errors/appError';
import { createRequestId } from '../../core/http/requestId';
import { type LanguageCode, oppositeLanguage } from '../../core/i18n/languageProfile';
import {
  type ImageSubmitIntent,
  imageJobActive,
  submitImageIntent,
} from '../../core/images/imageUpload';
import { createStore } from '../../core/state/store';
import type { PickerSource } from '../../platform/pictureTypes';
import type { AccountScope } from '../../startup/auth/useAccountScope';
import { imageErrorReason } from './imageErrors';
import {
  readImageTranslationDirection,
  readImageTranslationJob,
  saveImageTranslationDirection,
  saveImageTranslationJob,
} from './imagePreferences';
import {
  type ImageTranslationJob,
  type ImageTranslationLimits,
  type ImageTranslationRules,
  imageKeys,
  openLimits,
  type PickedTranslationImage,
  type ProcessingImage,
} from './imageRecords';
import { imageTranslationApi } from './imageTranslationApi';

export interface ImageFlowOptions {
  readonly jobId: string | null;
  readonly resultId: string | null;
  readonly sourceLanguage: LanguageCode;
}

export interface ImageFlowState extends ImageFlowOptions {
  readonly hydrated: boolean;
  readonly working: boolean;
  /** With its bytes, until the server has them. */
  readonly image: PickedTranslationImage | null;
  readonly processingImage: ProcessingImage | null;
  readonly intent: ImageSubmitIntent<ImageTranslationJob> | null;
  readonly error: unknown;
}

type Limits = ImageTranslationLimits;

export interface ImageFlowPorts {
  readonly scope: Omit<AccountScope, 'generation'>;
  readonly queries: QueryClient;
  readonly photos: {
    pick(source: PickerSource, limits: Limits): Promise<PickedTranslationImage | null>;
    read(
      uri: string,
      width: number,
      height: number,
      limits: Limits,
    ): Promise<PickedTranslationImage>;
    discard(uri: string): void;
  };
}

const SWITCHED_OFF: readonly unknown[] = [
  'image_translation_disabled',
  'image_translation_not_configured',
];

export function createImageFlow(
  { scope, queries, photos }: ImageFlowPorts,
  route: ImageFlowOptions,
) {
  const { getSnapshot, subscribe, update } = createStore<ImageFlowState>({
    ...route,
    hydrated: false,
    working: false,
    image: null,
    processingImage: null,
    intent: null,
    error: null,
  });
  const keys = imageKeys(scope.key);
  const operations = createScopedAction();
  const { account } = scope;
  let open = true;
  let failedJobId: string | undefined;

  const isCurrent = () => open && scope.isCurrent();
  const isIdle = () => isCurrent() && getSnapshot().hydrated && !operations.isRunning();
  const rules = () => queries.getQueryData<ImageTranslationRules>(keys.rules);
  const rereadRules = () => void queries.invalidateQueries({ queryKey: keys.rules });
  const saveJob = async (id: string | null) => account && saveImageTranslationJob(account, id);

  function holdPhoto(image: PickedTranslationImage | null): void {
    const earlier = getSnapshot().processingImage;
    if (earlier && earlier.uri !== image?.uri) photos.discard(earlier.uri);
    const processingImage = image && {
      uri: image.uri,
      width: image.width,
      height: image.height,
      byte_length: image.byte_length,
    };
    update({ image, processingImage, intent: null });
  }

  /** One at a time; `work` is told when it has come too late. */
  const operate = (work: (operation: ActionScope) => Promise<void>) =>
    operations.run(async ({ signal }) => {
      failedJobId = undefined;
      update({ working: true, error: null });
      try {
        await work({ signal, isCurrent: () => !signal.aborted && isCurrent() });
      } finally {
        update({ working: false });
      }
    });

  async function hydrate(subject: string): Promise<void> {
    const [sourceLanguage, savedJob] = await Promise.all([
      readImageTranslationDirection(subject, route.sourceLanguage),
      readImageTranslationJob(subject),
    ]);
    if (!isCurrent() || getSnapshot().hydrated) return;
    const resumes = !route.jobId && !route.resultId;
    update({ sourceLanguage, hydrated: true, ...(resumes && { jobId: savedJob }) });
  }

  async function receive(job: ImageTranslationJob): Promise<void> {
    if (!isCurrent()) return;
    queries.setQueryData(keys.job(job.job_id), job);
    update({
      jobId: job.job_id,
      sourceLanguage: job.source_language,
      ...(job.status !== 'awaiting_upload' && { image: null, intent: null }),
    });
    rereadRules();
    await saveJob(job.job_id);
  }

  function reset(): void {
    if (operations.isRunning()) return;
    holdPhoto(null);
    failedJobId = undefined;
    update({ jobId: null, resultId: null, error: null });
    void saveJob(null);
  }

  return {
    getSnapshot,
    subscribe,
    isCurrent,
    receive,
    reset,
    activate(): void {
      open = true;
      if (account) void hydrate(account);
    },
    dispose(): void {
      open = false;
      operations.cancel();
      holdPhoto(null);
    },
    clearError: () => update({ error: null }),
    /** The translation is there, with a stored photo of its own. */
    takeResult: () => holdPhoto(null),

    takeJob(job: ImageTranslationJob): void {
      const { jobId, intent } = getSnapshot();
      if (!isCurrent() || job.job_id !== jobId) return;
      if (intent?.job?.job_id === jobId) intent.job = job;
      if (job.status === 'awaiting_upload') return;
      // An upload that seemed to fail has arrived after all.
      update({ image: null, intent: null, ...(failedJobId === jobId && { error: null }) });
      if (failedJobId === jobId) failedJobId = undefined;
      if (!imageJobActive(job)) rereadRules();
      if (job.status === 'failed') holdPhoto(null);
    },

    /** The job or its record is gone. One that the route did not ask for is just forgotten. */
    takeGone(): void {
      const { jobId, resultId } = getSnapshot();
      if (isCurrent() && !resultId && jobId !== route.jobId) reset();
    },

    swap(): void {
      const { jobId, sourceLanguage: before } = getSnapshot();
      if (!isIdle() || jobId) return;
      const sourceLanguage = oppositeLanguage(before);
      update({ sourceLanguage, intent: null, error: null });
      if (account) void saveImageTranslationDirection(account, sourceLanguage);
    },

    async select(source: PickerSource): Promise<void> {
      const limits = openLimits(rules());
      if (!isIdle() || !scope.canSend() || !limits) return;
      await operate(async (operation) => {
        try {
          const image = await photos.pick(source, limits);
          if (!image) return;
          if (operation.isCurrent()) await saveJob(null);
          if (!operation.isCurrent()) return photos.discard(image.uri);
          holdPhoto(image);
          update({ jobId: null, resultId: null });
        } catch (failure) {
          const details = { reason: 'image_picker_unavailable' };
          const error = isAppError(failure)
            ? failure
            : new ValidationError('Image selection unavailable', { details, cause: failure });
          if (operation.isCurrent()) update({ error });
        }
      });
    },

    /** Takes a masked copy in the photo's place. When it rejects, the file is still the caller's. */
    async edited(uri: string): Promise<void> {
      const { image, jobId, intent } = getSnapshot();
      const limits = rules()?.limits;
      if (!isIdle() || !image || jobId || intent || !limits) {
        throw new Error('Image editing is unavailable');
      }
      let taken = false;
      await operate(async (operation) => {
        try {
          const masked = await photos.read(uri, image.width, image.height, limits);
          taken = operation.isCurrent();
          if (taken) holdPhoto(masked);
        } catch (error) {
          if (operation.isCurrent()) update({ error });
          throw error;
        }
      });
      if (!taken) throw new Error('Image editing was superseded');
    },

    async submit(): Promise<void> {
      const { image, sourceLanguage, intent: held } = getSnapshot();
      const intent: ImageFlowState['intent'] =
        held ??
        (image && openLimits(rules()) ? { key: createRequestId(), sourceLanguage, image } : null);
      if (!isIdle() || !scope.canSend() || !intent) return;
      update({ intent });
      await operate(async ({ signal, isCurrent: counts }) => {
        try {
          await submitImageIntent(intent, imageTranslationApi, counts, receive, signal);
        } catch (error) {
          // Without the intent, a poll has shown meanwhile that the upload arrived.
          if (!counts() || getSnapshot().intent !== intent) return;
          failedJobId = intent.job?.job_id;
          const isOff = !intent.job && SWITCHED_OFF.includes(imageErrorReason(error));
          update({ error, ...(isOff && { intent: null }) });
          if (isOff) rereadRules();
        }
      });
    },
  };
}

export type ImageFlow = ReturnType<typeof createImageFlow>;
