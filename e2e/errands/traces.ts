// Looking for what is left of somebody, known by the texts that only they can have caused.
import { resolve } from 'node:path';
import type { Page } from '@playwright/test';
import { bundleForPage } from '../kit/startApp';

let reader: Promise<string> | undefined;

/** The names of the stored records that hold one of the marks, without the ids in them. */
export async function recordsWith(page: Page, marks: readonly string[]): Promise<string[]> {
  reader ??= bundleForPage(resolve(__dirname, 'recordsInPage.ts'), 'stored');
  const records = await page.evaluate<string[][]>(`${await reader}; stored.readRecords()`);
  const names = records
    .filter((record) => marks.some((mark) => record.join().includes(mark)))
    .map(([name = '']) => name.replace(/(:|\.[\da-f]{8}-).*/, ''));
  return [...new Set(names)].sort();
}

/** From now on notes each mark that is in the page, however briefly and also in a hidden screen. */
export async function watchScreens(page: Page, marks: readonly string[]) {
  const seen = await page.evaluateHandle((marks) => {
    const found = new Set<string>();
    function look() {
      const fields = document.querySelectorAll<HTMLInputElement>('input, textarea');
      const all = document.body.textContent + Array.from(fields, ({ value }) => value).join();
      for (const mark of marks)
        if (all.includes(mark)) found.add(`${mark} on ${location.pathname}`);
    }
    const changes = { subtree: true, childList: true, characterData: true, attributes: true };
    new MutationObserver(look).observe(document.body, changes);
    look();
    return found;
  }, marks);
  return () => seen.evaluate((found) => [...found]);
}

const CREDENTIALS = ['authorization', 'idempotency-key', 'x-learning-attempt-token'];

/** From now on collects the requests: each as one text, and the tokens and keys that they carry. */
export function watchRequests(page: Page) {
  const texts: string[] = [];
  const credentials = new Set<string>();
  page.on('request', (request) => {
    const carried = CREDENTIALS.flatMap((name) => request.headers()[name] ?? []);
    texts.push([decodeURIComponent(request.url()), request.postData(), ...carried].join(' '));
    for (const value of carried) credentials.add(value);
  });
  return { texts, credentials };
}
