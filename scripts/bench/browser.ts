/*
 * Measures the built web app and a long list in one Chromium, the app first and the list after it,
 * so that they do not compete for the processor. Each part starts its own server and a new
 * phone-sized context, and closes both when it ends. Within measureApp the order matters, since
 * later figures rely on the sign-in, the visited tabs and the stored content left by earlier
 * steps.
 */
import { resolve } from 'node:path';
import { type Browser, chromium, type Page } from '@playwright/test';
import { accounts, signIn } from '../../e2e/harness';
import { startServer } from '../../sandbox/server';
import { chromiumPath } from '../chromium';
import { serveComponent } from '../componentPage';
import { API_PLACEHOLDER, WEB_FOLDER } from '../webBuild';
import type { Figure } from './figure';

const PHONE = { viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true };

/** Notes how long the page was busy at a stretch. */
const WATCH = `
  globalThis.longestTask = 0;
  new PerformanceObserver((list) => {
    for (const entry of list.getEntries()) {
      globalThis.longestTask = Math.max(globalThis.longestTask, entry.duration);
    }
  }).observe({ type: 'longtask', buffered: true });`;

/**
 * A rate of 4 makes the processor four times slower, and 1 restores full speed.
 */
async function slowDown(page: Page, rate: number): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate });
}

/**
 * The time includes the action itself. With first() several matches are allowed, where a bare
 * locator would throw.
 */
async function timeUntil(page: Page, act: () => Promise<unknown>, shown: string): Promise<number> {
  const started = performance.now();
  await act();
  await page.locator(shown).first().waitFor({ state: 'visible' });
  return performance.now() - started;
}

async function measureApp(browser: Browser): Promise<Figure[]> {
  const server = await startServer({ web: { folder: WEB_FOLDER, placeholder: API_PLACEHOLDER } });
  const context = await browser.newContext(PHONE);
  try {
    const page = await context.newPage();
    // Runs again on every load of the page, so a reload sets longestTask back to 0.
    await page.addInitScript(WATCH);
    await slowDown(page, 4);
    const cold = await timeUntil(page, () => page.goto(server.url), 'input');
    await slowDown(page, 1);
    // Drops what the slowed start added, so the figure covers only signing in and changing tabs at
    // full speed.
    await page.evaluate('globalThis.longestTask = 0');
    await signIn(page, accounts.learnsChinese);
    const tabs = page.getByRole('tab');
    await tabs.first().waitFor();
    const count = await tabs.count();
    // Visits every tab once, so the timed round below meets only tabs seen before.
    for (let index = 0; index < count; index += 1) await tabs.nth(index).click();
    let slowest = 0;
    for (let index = 0; index < count; index += 1) {
      const tab = tabs.nth(index);
      const started = performance.now();
      await tab.click();
      await page.waitForFunction(
        (position) =>
          document.querySelectorAll('[role=tab]')[position]?.getAttribute('aria-selected') ===
          'true',
        index,
      );
      slowest = Math.max(slowest, performance.now() - started);
    }
    // Must be read before the reload. The browser reports only tasks of 50 ms or more, so the
    // value is either 0 or at least the goal.
    const longest = await page.evaluate<number>('globalThis.longestTask');
    await slowDown(page, 4);
    // The same context still has the session and the stored content, hence a warm start that ends
    // at the tabs and not at the sign-in form.
    const warm = await timeUntil(page, () => page.reload(), '[role=tab]');
    return [
      { name: 'first own screen, cold, 4× slower', value: cold, unit: 'ms', goal: 1500 },
      { name: 'first own screen, stored content, 4× slower', value: warm, unit: 'ms', goal: 1000 },
      { name: 'switch to a tab seen before, slowest', value: slowest, unit: 'ms', goal: 100 },
      {
        name: 'longest block while signing in and changing tabs',
        value: longest,
        unit: 'ms',
        goal: 50,
      },
    ];
  } finally {
    await context.close();
    await server.close();
  }
}

async function measureList(browser: Browser): Promise<Figure[]> {
  const served = await serveComponent(resolve(__dirname, 'LongList.tsx'), {
    NODE_ENV: 'production',
  });
  const context = await browser.newContext(PHONE);
  try {
    const page = await context.newPage();
    await page.goto(served.url);
    const list = page.getByTestId('list');
    await list.waitFor();
    let rows = 0;
    for (let step = 1; step <= 40; step += 1) {
      // Forty steps of 1,200 pixels, down to 48,000. The pause after each gives the list time to
      // draw before its rows are counted.
      await list.evaluate((element, top) => element.scrollTo(0, top), step * 1200);
      await page.waitForTimeout(50);
      // Counts the rows present in the page, on screen or not, and keeps the highest count.
      rows = Math.max(rows, await page.getByText(/^\d+ 你好/).count());
    }
    return [
      { name: 'list of 2,000 rows, most drawn at once', value: rows, unit: 'rows', goal: 200 },
    ];
  } finally {
    await context.close();
    served.close();
  }
}

export async function measureBrowser(): Promise<Figure[]> {
  const browser = await chromium.launch({ executablePath: chromiumPath() });
  try {
    return [...(await measureApp(browser)), ...(await measureList(browser))];
  } finally {
    await browser.close();
  }
}
