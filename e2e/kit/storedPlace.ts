import type { Page } from '@playwright/test';

/** Whether the app has a snapshot for its next start. */
export const hasStoredPlace = (page: Page) => hasStoredValue(page, 'pivra.startup.snapshot.v1');

/** Whether a value is stored under this key, or under one that begins with it. */
export function hasStoredValue(page: Page, key: string): Promise<boolean> {
  return page.evaluate(
    (wanted) =>
      new Promise((resolve, reject) => {
        const opening = indexedDB.open('quorvelin-values');
        opening.onerror = reject;
        opening.onsuccess = () => {
          const entries = opening.result.transaction('entries').objectStore('entries');
          const count = entries.count(IDBKeyRange.bound(wanted, `${wanted}\uffff`));
          count.onerror = reject;
          count.onsuccess = () => {
            opening.result.close();
            resolve(count.result > 0);
          };
        };
      }),
    key,
  );
}
