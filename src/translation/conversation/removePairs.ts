import { isNotFound } from '../../core/errors/outcome';
import { membershipApi } from '../jobs/membershipApi';

const BATCH_SIZE = 3;

const remove = (id: string): Promise<boolean> =>
  membershipApi.removeTranslationHistory(id, 'conversation').then(() => true, isNotFound);

/** Removes pairs a few at a time for as long as that is wanted, and tells which are gone. */
export async function removePairs(ids: readonly string[], isWanted: () => boolean) {
  const deleted: string[] = [];
  for (let at = 0; at < ids.length && isWanted(); at += BATCH_SIZE) {
    const batch = ids.slice(at, at + BATCH_SIZE);
    const gone = await Promise.all(batch.map(remove));
    deleted.push(...batch.filter((_, index) => gone[index]));
  }
  return { deleted, failed: ids.filter((id) => !deleted.includes(id)) };
}
