import type { Page } from '@playwright/test';
import { expect, test } from '../harness';
import { setTrial } from '../trial';
import { API, DICTIONARY, pickPhoto, press } from './kit';
import { writeCharacter } from './writing';

const choices = (page: Page) => page.getByTestId(/^hanzi-choice-.$/);

test('a learner writes 大, fetches the model at the second try, and reaches the detail', async ({
  start,
}) => {
  const page = await start({ path: DICTIONARY });
  await press(page, 'handwriting');
  await writeCharacter(page, '大');
  await page.route(/\.bin/, (route) => route.abort(), { times: 1 });
  await press(page, 'ink-download');
  await expect(page.getByText('模型下载失败，笔迹已保留。请联网重试。')).toBeVisible();
  await press(page, 'ink-download');
  await press(page, 'ink-recognize');
  await expect(choices(page).first()).toHaveText('大');
  await press(page, 'choice-大');
  await press(page, 'ink-confirm');
  await expect(page.getByText('ໃຫຍ່')).toBeVisible();
  await press(page, 'detail-reselect');
  await expect(page.getByTestId('hanzi-ink-selected')).toHaveText('大');

  await page.reload();
  await expect(page.getByTestId('hanzi-ink-recognize')).toBeVisible();
});

test('a learner pages a large radical to its end and filters it', async ({ start, sandbox }) => {
  const page = await start({ path: `${DICTIONARY}/radicals` });
  const found = page.getByTestId(/^hanzi-radical-character-.$/);
  await press(page, 'radical-亻');
  await expect(found.first()).toBeInViewport();
  await expect(found).toHaveCount(60);
  await press(page, 'radical-more');
  await expect(found).toHaveCount(120);
  sandbox.switches.add({ path: `${API}/by-radical`, times: 1, answer: { status: 500 } });
  await press(page, 'radical-more');
  await press(page, 'radical-retry');
  await expect(found).toHaveCount(sandbox.world.hanzi.byRadical('亻', undefined).length);
  await expect(page.getByTestId('hanzi-radical-more')).toBeHidden();
  await press(page, 'strokes-7');
  await expect(found).toHaveCount(sandbox.world.hanzi.byRadical('亻', 7).length);
  await press(page, 'radical-character-你');
  await expect(page.getByText('ເຈົ້າ')).toBeVisible();
});

test('a guest of a restaurant frames one dish of the menu and looks a character up', async ({
  start,
}) => {
  const page = await start({ path: DICTIONARY });
  await pickPhoto(page, ['photo', 'photo-source-library'], 'menu');
  await expect(choices(page)).toHaveText([...'菜单牛肉面八元鸡饭九热茶三香']);
  await press(page, 'choice-香');
  await press(page, 'photo-lookup');
  await expect(page.getByText(/当前未提供这个字的单字位置/)).toBeVisible();
  await press(page, 'photo-reselect');

  await press(page, 'photo-zoom-in');
  const canvas = page.getByTestId('hanzi-photo-canvas');
  const box = (character: string) => page.getByRole('button', { name: `选择 ${character}` });
  /** The lower right corner of a character's box, within the canvas. */
  async function cornerOf(character: string) {
    const [own, area] = [(await box(character).boundingBox())!, (await canvas.boundingBox())!];
    return { x: own.x + own.width - area.x, y: own.y + own.height - area.y };
  }
  async function dragTo({ x, y }: { x: number; y: number }) {
    await page.mouse.down();
    const area = (await canvas.boundingBox())!;
    await page.mouse.move(area.x + x, area.y + y, { steps: 6 });
    await page.mouse.up();
  }
  const [dish, price] = [await cornerOf('茶'), await cornerOf('三')];
  await press(page, 'photo-frame');
  await expect(choices(page)).toHaveCount(0);
  await canvas.hover({ position: price });
  await dragTo({ x: 14, y: dish.y - 60 });
  await page.getByTestId('hanzi-crop-bottom-right').hover();
  await dragTo(dish);
  await press(page, 'photo-frame');
  await press(page, 'recognize');
  await expect(choices(page)).toHaveText([...'热茶']);
  await box('热').click();
  await press(page, 'photo-lookup');
  await press(page, 'confirm-lookup');
  await expect(page.getByTestId('hanzi-detail-meanings')).toContainText('ຮ້ອນ');
});

test('refusals, cancelled picks and files that are no pictures lose nothing', async ({ start }) => {
  const page = await start({ path: DICTIONARY, trial: { camera: 'refused' } });
  await press(page, 'photo');
  await press(page, 'photo-source-camera');
  await expect(page.getByTestId('hanzi-photo-settings')).toBeInViewport();
  await pickPhoto(page, ['photo-library'], 'landscape');
  await expect(page.getByText(/^没有识别到汉字/)).toBeVisible();
  await pickPhoto(page, ['photo-library'], 'sign');
  await press(page, 'choice-茶');
  await pickPhoto(page, ['photo-library'], 'no picture');
  await expect(page.getByText('无法打开这张照片，请重新选择。')).toBeVisible();
  await pickPhoto(page, ['photo-library'], null);
  await expect(page.getByRole('button', { name: '查询「茶」' })).toBeEnabled();
  await setTrial(page, { recogniser: 'failing' });
  await press(page, 'recognize');
  await expect(page.getByText('识别失败。照片与选框已保留，请重试。')).toBeVisible();

  const shown = await page.getByRole('img', { name: '所选照片' }).getAttribute('src');
  const isKept = () => page.evaluate((url) => fetch(url).then(Boolean, () => false), shown!);
  expect(await isKept()).toBe(true);
  await press(page, 'photo-back');
  await expect.poll(isKept).toBe(false);

  await setTrial(page, { recogniser: 'photoOnly' });
  await page.reload();
  await expect(page.getByTestId('hanzi-handwriting')).toBeDisabled();
  await expect(page.getByTestId('hanzi-photo')).toBeEnabled();
});
