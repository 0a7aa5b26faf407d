/*
 * Brings the code of `inPage.ts` into the app's page and calls it from the test's side.
 * `startTour` has to come first, because the other helpers use the global `tour` that it puts
 * there.
 */
import { resolve } from 'node:path';
import type { Page } from '@playwright/test';
import { expect } from '../harness';
import { bundleForPage, type StartOptions } from '../kit/startApp';
import { cutLaoMarks } from '../laoMarks';
import { missingGlyphs } from '../missingGlyphs';
import type * as InPage from './inPage';

/**
 * Exists in the browser alone, so it can be used only within functions handed to the page.
 */
declare const tour: typeof InPage;

type Start = (options: StartOptions) => Promise<Page>;

const PATIENCE_MS = 20_000;
/**
 * Holds the promise rather than the text, so starts that overlap share one build.
 */
let script: Promise<string> | undefined;

/** Starts the app with the tour's eyes in it. */
export async function startTour(start: Start, options: StartOptions): Promise<Page> {
  const page = await start({ ...options, path: null, trial: { location: 'granted' } });
  script ??= bundleForPage(resolve(__dirname, 'inPage.ts'), 'tour');
  // An init script takes effect from the next load on, so it is added before `goto`; its counters
  // then see the app's first requests.
  await page.addInitScript(`${await script}; window.tour = tour;`);
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/');
  await page.waitForFunction(() => tour.route());
  await rest(page);
  return page;
}

export const open = (
  page: Page,
  place: { name: string; params?: object | undefined },
  onTop = false,
) =>
  page.evaluate(({ name, params, onTop }) => tour.open(name, params, onTop), { ...place, onTop });

export const follow = (page: Page, path: string) =>
  page.evaluate((wanted) => tour.follow(wanted), path);

export const scroll = (page: Page, share: number) => page.evaluate((by) => tour.scroll(by), share);

export const rest = (page: Page) => page.evaluate((ms) => tour.rest(ms), PATIENCE_MS);

export const expectRoute = (page: Page, name: string, cause: string) =>
  expect
    .poll(() => page.evaluate(() => tour.route()), { message: cause, intervals: [20] })
    .toBe(name);

async function look(page: Page): Promise<string[]> {
  // A screen still loading after 20 seconds gets this one fault, since reading it half loaded
  // would only add noise.
  if (!(await rest(page))) return ['it never stops loading'];
  const [faults, glyphs, marks] = await Promise.all([
    page.evaluate(() => tour.faults()),
    missingGlyphs(page),
    cutLaoMarks(page),
  ]);
  return [
    ...faults,
    ...glyphs.map((glyph) => `no glyph for ${glyph}`),
    ...marks.map((mark) => `${mark} is cut`),
  ];
}

/** What is wrong with the screen and stays so: on a busy machine a first look may catch it half drawn. */
export async function faultsOf(page: Page): Promise<string[]> {
  let faults = await look(page);
  // Counted from the end of the first look. Only the latest look is kept, so a fault that goes
  // away within these three seconds is not reported.
  const latest = Date.now() + 3000;
  while (faults.length > 0 && Date.now() < latest) faults = await look(page);
  return [...new Set(faults)];
}
