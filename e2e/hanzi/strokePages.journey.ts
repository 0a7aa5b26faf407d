// The two pages by themselves, with a bridge that only takes notes.
import type { Page } from '@playwright/test';
import { detailStrokeHtml } from '../../src/hanzi/strokes/detailStrokeHtml';
import { strokeData } from '../../src/hanzi/strokes/strokeData';
import { STROKE_SCRIPTS, strokeHtml } from '../../src/hanzi/strokes/strokeHtml';
import { expect, test } from '../harness';

async function open(page: Page, html: string) {
  await page.goto('about:blank');
  await page.evaluate(
    'window.heard = []; window.ReactNativeWebView = { postMessage: (text) => heard.push(text) }',
  );
  await page.setContent(html);
  return () => page.evaluate<string[]>('heard');
}

test('the player’s page plays by itself, pauses, and tells each state once', async ({ page }) => {
  const layout = { size: 156, padding: 12, autoPlay: true };
  const heard = await open(page, strokeHtml('人', '#000000', '#cccccc', false, layout));
  await expect.poll(heard).toEqual(['playing', 'ready']);
  const { pause, toggle, play } = STROKE_SCRIPTS;
  const soon = (script: string) => `setTimeout(() => { ${script} });`;
  await page.evaluate([pause, play(1), toggle, toggle].map(soon).join(''));
  await expect.poll(heard).toEqual(['playing', 'ready', 'playing', 'paused', 'playing', 'ready']);
});

test('the dictionary’s page counts strokes, and steps where it plays', async ({ page }) => {
  const data = { ...strokeData.人!, character: '</script><p>' };
  const heard = await open(page, detailStrokeHtml(data, '#000000', '#0000ff'));
  const events = async () =>
    (await heard()).map((text) => Object.values(JSON.parse(text)).join(''));
  const send = (...commands: unknown[]) =>
    page.evaluate(`${JSON.stringify(commands)}.forEach(dictionaryCommand)`);
  const placing = () =>
    page.evaluate(() => {
      const { a, d, e, f } = document.querySelector<SVGGElement>('svg > g')!.getScreenCTM()!;
      return [a, d, e, f].map((value) => value.toFixed(3));
    });

  await send(
    null,
    { type: 'resume' },
    { type: 'speed', slow: 'true' },
    ...[2, -1, 0.5].map((index) => ({ type: 'step', index })),
    { type: 'play' },
    { type: 'play' },
  );
  const played = ['ready0', 'playing0', 'playing0', 'playing1', 'playing2', 'ready2'];
  await expect.poll(events).toEqual(played);
  const ofEngine = await placing();
  await send({ type: 'step', index: 0 });
  expect(await events()).toEqual([...played, 'ready1']);
  expect(await placing()).toEqual(ofEngine);
});
