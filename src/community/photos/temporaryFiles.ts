import { createLogger } from '../../core/logging/logger';
import { files } from '../../platform/files';

const log = createLogger('post-photos');

/** Deletes a picture that the composer has made. One that stays is the system's to clear away. */
export function discardFile(uri: string): void {
  try {
    files.remove(uri);
  } catch (error) {
    log.debug('A temporary picture stays.', { error });
  }
}
