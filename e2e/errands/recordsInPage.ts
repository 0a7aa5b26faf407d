// Runs in the page, beside the app, and opens what is sealed with the app's own storage code.
import { createStore, entries, keys } from 'idb-keyval';
import { secureStore } from '../../src/platform/secureStore';
import { createSnapshotStorage } from '../../src/startup/storage/snapshotStorage';

type StoredRecord = [name: string, text: string | null];

const DURABLE = ['pivra.durable.cache.v1', 'pivra.durable.recovery.v1'];

/** With what has changed since, which lies beside it. */
async function unsealed(name: string): Promise<StoredRecord> {
  const texts = [name, `${name}.recent`].map((namespace) =>
    createSnapshotStorage(undefined, undefined, undefined, { namespace }).read(),
  );
  return [name, (await Promise.all(texts)).join('\n')];
}

/** Every text that the app has stored, in the clear. */
export async function readRecords(): Promise<StoredRecord[]> {
  const secrets = await keys<string>(createStore('quorvelin-secrets', 'entries'));
  const opened = async (name: string): Promise<StoredRecord> => [
    name,
    await secureStore.getItem(name),
  ];
  return [
    ...(await entries<string, string>(createStore('quorvelin-values', 'entries'))),
    ...(await Promise.all([...secrets.map(opened), ...DURABLE.map(unsealed)])),
    ['pivra.startup.snapshot.v1', await createSnapshotStorage().read()],
    ...Object.entries<string>(localStorage),
    ...Object.entries<string>(sessionStorage),
  ];
}
