// The few files of the browser that outlast a reload. They are a cache: one that is lost on the way
// to or from the database is fetched anew, so no failure here is anybody's concern.
import { createStore, del, delMany, getMany, keys, set } from 'idb-keyval';

const database = createStore('quorvelin-files', 'entries');
const kept = new Set<string>();

async function attempt<Result>(work: () => Promise<Result>): Promise<Result | null> {
  try {
    return await work();
  } catch {
    return null;
  }
}

export function keepFile(uri: string, content: Blob): void {
  if (kept.has(uri)) return;
  kept.add(uri);
  void attempt(() => set(uri, content, database));
}

export function forgetFile(uri: string): void {
  if (kept.delete(uri)) void attempt(() => del(uri, database));
}

/** Those of the named files that an earlier run kept. Its others go, since nobody knows of them. */
export async function recoverFiles(uris: readonly string[]): Promise<[string, Blob][]> {
  for (const uri of uris) kept.add(uri);
  const contents = await attempt(() => getMany<Blob | undefined>([...uris], database));
  void attempt(async () => {
    const orphans = (await keys<string>(database)).filter((uri) => !kept.has(uri));
    await delMany(orphans, database);
  });
  return uris.flatMap((uri, index) => {
    const content = contents?.[index];
    return content && kept.has(uri) ? [[uri, content]] : [];
  });
}
