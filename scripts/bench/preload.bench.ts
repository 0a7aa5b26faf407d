/*
 * Compares the first switch to each other tab in two pages, one that has not preloaded and one
 * that has. On the second it also records what the preparing costs: the longest block, the API
 * requests and their bytes. Last, both pages take turns at a slowed start.
 */
import type { Page } from '@playwright/test';
import {
  allowPreloading,
  CONTENT,
  OTHER_TABS,
  openSixTabs,
  untilPrepared,
} from '../../e2e/shell/preloadKit';
import type { Figure, Measure } from './kit/bench';
import { median } from './kit/inNode';
import { longestBlock, slowed, timeStart, timeUntil } from './kit/inPage';

async function firstSwitches(page: Page, how: string): Promise<Figure[]> {
  const figures: Figure[] = [];
  // Each tab is clicked once, so a page can serve for one pass only; a second would time tabs
  // already seen.
  for (const tab of OTHER_TABS) {
    const value = await timeUntil(page, () => page.getByTestId(`tab-${tab}`).click(), CONTENT[tab]);
    figures.push({ name: `first switch to ${tab}, ${how}`, value, unit: 'ms' });
  }
  return figures;
}

const startTime = async (page: Page) =>
  slowed(page, 4, () => timeStart(page, '/', { testId: 'daily-sentence-text' }));

export const measure: Measure = async ({ start, sandbox }) => {
  const plain = await openSixTabs(start, sandbox);
  const without = await firstSwitches(plain, 'not preloaded');
  await plain.goto('about:blank');

  const page = await openSixTabs(start, sandbox);
  const session = await page.context().newCDPSession(page);
  // Network events arrive only once the domain is enabled, and both listeners must be in place
  // before preloading is allowed, or its first requests would be missed.
  await session.send('Network.enable');
  const fromServer = new Set<string>();
  session.on('Network.requestWillBeSent', ({ requestId, request }) => {
    // A redirect reports the same id again, and the set keeps it as one request.
    if (request.url.includes('/api/')) fromServer.add(requestId);
  });
  let bytes = 0;
  session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    // This event carries no address, so the id tells whether it belongs to the API. A failed
    // request never gets here: it counts as a request but adds no bytes.
    if (fromServer.has(requestId)) bytes += encodedDataLength;
  });
  const block = await longestBlock(page, async () => {
    await allowPreloading(page);
    await untilPrepared(page, sandbox);
  });
  // Read before the switches below, whose own requests are not a cost of preparing.
  const requests = fromServer.size;
  await session.detach();
  const prepared = await firstSwitches(page, 'preloaded');

  // In turns, so that a machine that gets busier harms both alike.
  const starts = { off: [] as number[], on: [] as number[] };
  while (starts.on.length < 3) {
    await page.goto('about:blank');
    starts.off.push(await startTime(plain));
    await plain.goto('about:blank');
    starts.on.push(await startTime(page));
  }

  return [
    ...without,
    ...prepared,
    { name: 'longest block while preparing', value: block, unit: 'ms', goal: 50 },
    { name: 'requests that preparing cost', value: requests, unit: 'requests' },
    { name: 'bytes that preparing cost', value: bytes / 1000, unit: 'kB' },
    { name: 'first own screen, preloading off, 4× slower', value: median(starts.off), unit: 'ms' },
    { name: 'first own screen, preloading on, 4× slower', value: median(starts.on), unit: 'ms' },
  ];
};
