import { socialImageQueryKey } from '../../core/images/socialImages';
import { socialApi } from '../api/socialApi';
import { DATA_AND_ERROR, useSocialQuery } from './useSocialQuery';

/** The address to load for an image's path, as `data`. Without a path nothing is read. */
export function useSocialImage(
  path: string | null | undefined,
  revision?: unknown,
  enabled = true,
) {
  return useSocialQuery(
    socialImageQueryKey(path ?? '', revision),
    (signal) => socialApi.image(path ?? '', signal),
    enabled && Boolean(path),
    false,
    DATA_AND_ERROR,
  );
}
