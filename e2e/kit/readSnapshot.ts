// Runs in the page, beside the app.
import { createSnapshotStorage } from '../../src/startup/storage/snapshotStorage';

export const readSnapshot = (namespace?: string) =>
  createSnapshotStorage(undefined, undefined, undefined, namespace ? { namespace } : {}).read();
