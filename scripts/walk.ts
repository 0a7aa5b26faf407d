// Long random walks under faults, by hand: `npm run walk -- --seed 100 --walks 40`. A finding is
// printed and saved with its trail and a picture, and the walk goes on.
import { appendFileSync, mkdirSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { type Browser, chromium } from '@playwright/test';
import { launchOptions, PHONE } from '../e2e/kit/phone';
import { STARTS } from '../e2e/walk/starts';
import { WALKING_PHONE, Walk } from '../e2e/walk/Walk';
import { startServer } from '../sandbox/server';
import { ownFolder, root, runAlone } from './steps';
import { API_PLACEHOLDER, ownWebBuild } from './webBuild';

/**
 * parseArgs hands every value over as a string or a boolean, so the counts go through Number where
 * they are used. It is strict by default: an option not listed here throws before any browser
 * starts.
 */
const { values } = parseArgs({
  options: {
    seed: { type: 'string', default: '100' },
    walks: { type: 'string', default: '40' },
    steps: { type: 'string', default: '500' },
    browsers: { type: 'string', default: '3' },
    /** A pattern for the routes at which legs begin. */
    from: { type: 'string', default: '' },
    /** Also answers with a field missing or of the wrong kind. */
    spoil: { type: 'boolean', default: false },
    /** The folder of a browser build that is there already. */
    build: { type: 'string' },
  },
});
const output = resolve(root, 'e2e/output/walks');
const folder = values.build ?? ownFolder('web');
/**
 * The pattern runs over the JSON text of a start, so it can match a key or a parameter as well as
 * a route name. The empty default matches every start.
 */
const starts = STARTS.filter((start) => new RegExp(values.from).test(JSON.stringify(start)));

/** Chromium lays out what is this faint, but spares itself the painting. */
const UNPAINTED = `{
  const sheet = new CSSStyleSheet();
  sheet.replaceSync('body { opacity: 0.0001 }');
  document.adoptedStyleSheets.push(sheet);
}`;

/**
 * Runs one seed with a server and a browser context of its own, so that walks side by side don't
 * see each other's data or storage.
 */
async function walkOnce(browser: Browser, seed: number): Promise<Walk> {
  const server = await startServer({ web: { folder, placeholder: API_PLACEHOLDER } });
  const context = await browser.newContext({ ...PHONE, ...WALKING_PHONE });
  // Must come before the walk opens a page, since an init script takes effect in documents loaded
  // after it is added.
  await context.addInitScript(UNPAINTED);
  const began = Date.now();
  const walk = new Walk(context, server, {
    seed,
    steps: Number(values.steps),
    starts,
    spoil: values.spoil,
    async onFinding({ broken, detail, step, route, trail }, { page }) {
      const file = resolve(output, `${seed}-${step}`);
      const line = `seed ${seed}, step ${step}, ${route}: ${broken}: ${detail}`;
      console.log(`✗ ${line.slice(0, 400)}`);
      writeFileSync(`${file}.txt`, `${line}\n\n${trail.join('\n')}\n`);
      // Undoes the faint body for the picture alone. Playwright drops this style again after the
      // shot, so the walk goes on unpainted.
      await page.screenshot({ path: `${file}.png`, style: 'body { opacity: 1 !important }' });
    },
  });
  try {
    await walk.run();
  } catch (error) {
    // A walk that throws still gets its context and server closed and its figures recorded below,
    // and the run goes on with the next seed.
    console.error(`✗ seed ${seed} broke off at step ${walk.steps}:`, error);
    process.exitCode = 1;
  }
  await context.close();
  await server.close();
  const { counts, effects, written } = walk.faults;
  const figures = {
    seed,
    spoil: values.spoil,
    steps: walk.steps,
    seconds: Math.round((Date.now() - began) / 1000),
    findings: walk.findings.length,
    controls: walk.curiosity.known,
    ...counts,
    repeatsSurvived: effects.repeatsSurvived,
  };
  console.log(JSON.stringify(figures));
  const record = JSON.stringify({ ...figures, routes: [...walk.routes], written: [...written] });
  // Appended rather than written anew, one JSON object to a line, so the records of earlier runs
  // stay.
  appendFileSync(resolve(output, 'walks.jsonl'), `${record}\n`);
  return walk;
}

async function main() {
  mkdirSync(output, { recursive: true });
  if (!values.build) await runAlone(ownWebBuild(folder));
  // With --seed 100 --walks 40 these are the seeds 100 to 139.
  const seeds = Array.from({ length: Number(values.walks) }, (_, n) => Number(values.seed) + n);
  const total = { steps: 0, findings: 0, routes: new Set<string>() };
  const walker = async () => {
    const browser = await chromium.launch(launchOptions());
    // All walkers take from the one `seeds` array. shift() runs without a pause, so no two get the
    // same seed. The comparison is with undefined because seed 0 is falsy and would end the loop.
    for (let seed = seeds.shift(); seed !== undefined; seed = seeds.shift()) {
      const walk = await walkOnce(browser, seed);
      total.steps += walk.steps;
      total.findings += walk.findings.length;
      for (const route of walk.routes) total.routes.add(route);
    }
    await browser.close();
  };
  await Promise.all(Array.from({ length: Number(values.browsers) }, walker));
  console.log(`${total.steps} steps, ${total.routes.size} routes, ${total.findings} findings`);
  // Leaves the exit code as it is: a walk that broke off has already set it to 1, even with no
  // finding.
  if (total.findings === 0) return;
  console.log(output);
  process.exitCode = 1;
}

void main();
