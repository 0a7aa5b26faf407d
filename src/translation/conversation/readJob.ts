import { isNotFound } from '../../core/errors/outcome';
import { membershipApi } from '../jobs/membershipApi';
import type { TranslationJob } from '../jobs/translationTypes';

/** A job that the server no longer knows counts as failed, so that its text can be sent anew. */
export async function readJob(jobId: string): Promise<TranslationJob> {
  try {
    return await membershipApi.translationJob(jobId);
  } catch (failure) {
    if (!isNotFound(failure)) throw failure;
    const silent = { audioStatus: 'skipped', sourceAudioStatus: 'skipped' } as const;
    return { jobId, textStatus: 'failed', ...silent, errors: {} };
  }
}
