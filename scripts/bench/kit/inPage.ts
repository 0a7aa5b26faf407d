// Everything here is timed by the page itself: seen from outside, the way to the browser and back
// adds a third.
import type { Locator, Page } from '@playwright/test';

/** What is waited for: a CSS selector, or a visible element by test id, text or both. */
export type Target = string | { testId?: string; text?: string };

interface Wanted {
  selector: string;
  text: string;
}

/** What the measurements keep in the page. */
interface Notes {
  __BUNDLE_START_TIME__: number;
  benchShown: Promise<number>;
  benchInputAt: number;
  benchStop(): number;
}

const PATIENCE = 60_000;

function wantedOf(target: Target): Wanted {
  if (typeof target === 'string') return { selector: target, text: '' };
  const { testId, text = '' } = target;
  return { selector: testId ? `[data-testid="${testId}"]` : '[dir]', text };
}

/** In the page: notes the end of the first frame that shows the target. */
function watchFor({ selector, text, patience }: Wanted & { patience: number }): void {
  const notes = globalThis as unknown as Notes;
  const deadline = performance.now() + patience;
  const fits = (element: Element) =>
    (element.textContent ?? '').includes(text) &&
    element.checkVisibility({ visibilityProperty: true }) &&
    !element.closest('[aria-hidden="true"]');
  notes.benchShown = new Promise((done, fail) => {
    const look = () => {
      if ([...document.querySelectorAll(selector)].some(fits)) {
        setTimeout(() => done(performance.now()));
      } else if (performance.now() > deadline) fail(new Error(`Never shown: ${selector} ${text}`));
      else requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
  });
}

/** Milliseconds from the act's first tap or key (else from its start) until the target is drawn. */
export async function timeUntil(
  page: Page,
  act: () => Promise<unknown>,
  target: Target,
): Promise<number> {
  await page.evaluate(watchFor, { ...wantedOf(target), patience: PATIENCE });
  await page.evaluate(() => {
    const notes = globalThis as unknown as Notes;
    const heard = new AbortController();
    const stop = () => heard.abort();
    const note = (event: Event) => {
      notes.benchInputAt = event.timeStamp;
      stop();
    };
    notes.benchInputAt = performance.now();
    for (const type of ['pointerup', 'keydown', 'beforeinput']) {
      addEventListener(type, note, { capture: true, signal: heard.signal });
    }
    notes.benchShown.then(stop, stop);
  });
  await act();
  return page.evaluate(async () => {
    const notes = globalThis as unknown as Notes;
    return (await notes.benchShown) - notes.benchInputAt;
  });
}

/** Starts the app at a path: the time from its first script's start to the target. */
export async function timeStart(page: Page, path: string, target: Target): Promise<number> {
  const watcher = await page.addInitScript(watchFor, { ...wantedOf(target), patience: PATIENCE });
  await page.goto(path);
  const time = await page.evaluate(async () => {
    const notes = globalThis as unknown as Notes;
    const shownAt = await notes.benchShown;
    // The bundle notes its start by the calendar's clock.
    return shownAt - (notes.__BUNDLE_START_TIME__ - (Date.now() - performance.now()));
  });
  await watcher.dispose();
  return time;
}

/**
 * The longest time for which the page could do nothing else during the act. Finding an element by
 * its role takes the page's time too, so an act had better use test ids.
 */
export async function longestBlock(page: Page, act: () => Promise<unknown>): Promise<number> {
  await page.evaluate(() => {
    let last = performance.now();
    let longest = 0;
    const beat = () => {
      const now = performance.now();
      longest = Math.max(longest, now - last);
      last = now;
    };
    const heart = setInterval(beat, 4);
    (globalThis as unknown as Notes).benchStop = () => {
      clearInterval(heart);
      beat();
      return longest;
    };
  });
  await act();
  return page.evaluate(() => (globalThis as unknown as Notes).benchStop());
}

/** Megabytes that the page's script holds on to, once its garbage is gone. */
export async function memoryOf(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  await session.detach();
  return usedSize / 1e6;
}

/** The same without the machine code that the engine makes of whatever runs often. */
export async function dataOf(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  const chunks: string[] = [];
  session.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => chunks.push(chunk));
  await session.send('HeapProfiler.takeHeapSnapshot');
  await session.detach();
  const { snapshot, nodes } = JSON.parse(chunks.join(''));
  const {
    node_fields: fields,
    node_types: [types],
  } = snapshot.meta;
  const size = fields.indexOf('self_size');
  let bytes = 0;
  for (let node = 0; node < nodes.length; node += fields.length) {
    // "native" is the browser's own, such as its log of the requests.
    if (!['code', 'native'].includes(types[nodes[node]])) bytes += nodes[node + size];
  }
  return bytes / 1e6;
}

/** Runs the work on a processor that is so many times slower. */
export async function slowed<Result>(
  page: Page,
  rate: number,
  work: () => Promise<Result>,
): Promise<Result> {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate });
  try {
    return await work();
  } finally {
    await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    await session.detach();
  }
}

/**
 * Scrolls towards a list's end, also an inverted one's: the most rows that were drawn at once, and
 * the megabytes that the second half of the way added.
 */
export async function scrollThrough(
  list: Locator,
  rows: Locator,
  { steps = 40, stride = 1200 } = {},
): Promise<{ mostRows: number; memoryGrowth: number }> {
  const page = list.page();
  let mostRows = 0;
  let halfway = 0;
  for (let step = 0; step < steps; step += 1) {
    if (step === steps >> 1) halfway = await memoryOf(page);
    await list.evaluate((element, by) => {
      element.scrollTop += by;
    }, stride);
    // A list draws further rows in batches, 50 ms apart.
    await page.waitForTimeout(80);
    mostRows = Math.max(mostRows, await rows.count());
  }
  if (mostRows === 0 || (await list.evaluate(({ scrollTop }) => scrollTop)) === 0) {
    throw new Error('The list showed no rows, or did not move.');
  }
  return { mostRows, memoryGrowth: (await memoryOf(page)) - halfway };
}

/** How many of the rows React draws again during the act: each then holds new properties. */
export async function redrawn(rows: Locator, act: () => Promise<unknown>): Promise<number> {
  const countNew = () =>
    rows.evaluateAll((elements) => {
      const notes = globalThis as { benchProps?: WeakSet<object> };
      const seen = notes.benchProps ?? new WeakSet();
      notes.benchProps = seen;
      const all = elements.map(
        (element) => Object.entries(element).find(([key]) => key.startsWith('__reactProps'))?.[1],
      );
      return all.filter((props) => !seen.has(props) && seen.add(props)).length;
    });
  await countNew();
  await act();
  return countNew();
}
