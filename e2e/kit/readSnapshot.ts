// Runs in the page, beside the app.
import { createSnapshotStorage } from '../../src/startup/storage/snapshotStorage';

export const readSnapshot = () => createSnapshotStorage().read();
