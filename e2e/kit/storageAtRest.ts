// A browser drops the writes of a page that is left. They take a few milliseconds, so no person
// can get in between a tap and its write; a journey can, now and then. So it waits for them, and
// only for those under way: what the app has merely planned to store is lost as it would be.
import type { BrowserContext, Page } from '@playwright/test';

type Counting = typeof globalThis & { storageSteps?: number };

function countStorageSteps(): void {
  const page: Counting = globalThis;
  const count = (change: number) => {
    page.storageSteps = (page.storageSteps ?? 0) + change;
  };
  const done = () => count(-1);

  const { transaction } = IDBDatabase.prototype;
  IDBDatabase.prototype.transaction = function (...values) {
    const begun = transaction.apply(this, values);
    count(1);
    begun.addEventListener('complete', done);
    begun.addEventListener('abort', done);
    return begun;
  };

  // A secret passes the cipher between two transactions. A blank page has no cipher.
  const cipher = globalThis.SubtleCrypto?.prototype;
  for (const name of cipher ? (['encrypt', 'decrypt'] as const) : []) {
    const run = cipher[name];
    cipher[name] = function (...values) {
      count(1);
      return run.apply(this, values).finally(done);
    };
  }
}

/** For the pages that are opened from now on. */
export async function watchStorage(context: BrowserContext): Promise<void> {
  await context.addInitScript(countStorageSteps);
}

/** Lets `goto` and `reload` of a watched page wait until it has stored what it is storing. */
export function leaveAtRest(page: Page): Page {
  const atRest = () => page.waitForFunction(() => !(globalThis as Counting).storageSteps);
  const [goto, reload] = [page.goto.bind(page), page.reload.bind(page)];
  page.goto = (...values) => atRest().then(() => goto(...values));
  page.reload = (...values) => atRest().then(() => reload(...values));
  return page;
}
