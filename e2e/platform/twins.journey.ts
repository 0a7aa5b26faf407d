import { resolve } from 'node:path';
import type { Page } from '@playwright/test';
import { decodeQR } from 'qr/decode.js';
import { type ComponentPage, serveComponent } from '../../scripts/componentPage';
import { expect, picture, test } from '../harness';
import { missingGlyphs } from '../missingGlyphs';
import { setTrial } from '../trial';

let twins: ComponentPage;

test.describe.configure({ mode: 'default' });
test.use({ opened: false });
test.beforeAll(async () => {
  twins = await serveComponent(resolve(__dirname, 'Twins.tsx'));
});
test.afterAll(() => twins.close());
test.beforeEach(({ page }) => page.goto(twins.url));

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const hears = (page: Page, text: string | RegExp) =>
  expect(page.getByTestId('said')).toHaveText(text);

test('a picture is picked and cropped, unless the choice is dropped or access refused', async ({
  page,
}) => {
  const choose = async (chosen: string[]) => {
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, 'pick')]);
    if (chosen.length > 0) await chooser.setFiles(chosen);
    else await chooser.element().dispatchEvent('cancel');
  };
  await choose([resolve(__dirname, '../../assets/icon.png')]);
  await hears(page, 'picked 1024x512, edited 40x60');
  await expect(page.getByTestId('picture').locator('img')).toHaveJSProperty('naturalHeight', 60);
  await choose([]);
  await hears(page, /cancelled$/);
  await setTrial(page, { photos: 'refused' });
  await press(page, 'pick');
  await hears(page, /refused$/);
});

test('a position is taken and named, as the switches in the address allow', async ({
  page,
  context,
}) => {
  await press(page, 'locate');
  await hears(page, 'ERR_LOCATION_PERMISSION');
  await page.goto(`${twins.url}?trial=location:granted,position:servicesOff`);
  await press(page, 'locate');
  await hears(page, 'ERR_LOCATION_SERVICES');
  await setTrial(page, { position: 'found' });
  await press(page, 'locate');
  await hears(page, /in ວຽງຈັນ$/);
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 25.04, longitude: 102.7, accuracy: 30 });
  await page.goto(`${twins.url}?trial=`);
  await press(page, 'locate');
  await hears(page, 'in 昆明市');
});

test('a map is dragged and tapped', async ({ page }) => {
  await press(page, 'marker');
  await press(page, 'ທາດຫຼວງ');
  const { x = 0, y = 0 } = (await page.getByTestId('map').boundingBox()) ?? {};
  await page.mouse.move(x + 250, y + 250);
  await page.mouse.down();
  await page.mouse.move(x + 100, y + 250, { steps: 5 });
  await page.mouse.up();
  await page.touchscreen.tap(x + 180, y + 150);
  await press(page, 'home');
  await hears(
    page,
    'marker; ທາດຫຼວງ; centre 17.976 102.644; point 17.976 102.644; centre 17.976 102.633',
  );
});

test('a page in the web view answers, and nobody else is heard', async ({ page }) => {
  const frame = await (await page.locator('iframe').elementHandle())?.contentFrame();
  await frame?.waitForLoadState();
  await page.evaluate(() => window.postMessage('stranger', '*'));
  await press(page, 'ask');
  await hears(page, 'page 42');
});

test('a QR code is drawn and read back', async ({ page }) => {
  const shot = (await page.getByTestId('qr').screenshot()).toString('base64');
  const { data, ...size } = await page.evaluate(async (png) => {
    const bitmap = await createImageBitmap(
      await (await fetch(`data:image/png;base64,${png}`)).blob(),
    );
    const { width, height } = bitmap;
    const context = new OffscreenCanvas(width, height).getContext('2d');
    context?.drawImage(bitmap, 0, 0);
    return {
      width,
      height,
      data: context?.getImageData(0, 0, width, height).data ?? new Uint8ClampedArray(),
    };
  }, shot);
  expect(decodeQR({ ...size, data })).toBe('ສະບາຍດີ 你好 123456');
});

test('a list tells of wheel and finger but not of its own jumps; a text is held', async ({
  page,
}) => {
  const list = page.getByTestId('list');
  await expect(page.getByText('第 30 行')).toBeAttached();
  await press(page, 'jump');
  await expect(list).toHaveJSProperty('scrollTop', 200);
  await page.getByText('ກົດຄ້າງ').click();
  await page.mouse.down();
  await hears(page, 'tapped; held');
  await page.mouse.up();

  await list.hover();
  await page.mouse.wheel(0, 100);
  await hears(page, /^tapped; held(; drag; release; rest)+$/);

  await page.reload();
  const { x = 0, y = 0 } = (await list.boundingBox()) ?? {};
  const input = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove', down: number) =>
    input.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: x + 50, y: y + down }] });
  await touch('touchStart', 130);
  for (const down of [110, 90, 70, 50]) await touch('touchMove', down);
  await hears(page, 'drag');
  await input.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await hears(page, 'drag; release; rest');
});

test('every script is drawn in every weight, and in a font loaded later', async ({ page }) => {
  await expect(page.getByTestId('display')).toBeVisible();
  expect(await missingGlyphs(page)).toEqual([]);
  await picture(page, 'twins');
  // The app has no Hangul, so with the system's fonts hidden the check must find this.
  await page.getByTestId('700').evaluate((text) => text.append('한'));
  expect(await missingGlyphs(page)).toEqual([expect.stringContaining('한')]);
});
