import { button } from '../../e2e/kit/locators';
import { accountOf } from '../../sandbox/backend';
import type { Measure } from './kit/bench';
import { longestBlock } from './kit/inPage';

export const measure: Measure = async (bench) => {
  const { sandbox } = bench;
  sandbox.world.social.locations.consent(accountOf(sandbox, 'manivanh').id, true, 0);
  const page = await bench.start({ path: '/dates', trial: { location: 'granted' } });
  await page.getByTestId('discovery-create').click();
  await button(page, '在地图上选点').click();
  await page.getByLabel('搜索公共地点').fill('万象');
  await page.keyboard.press('Enter');
  await page.getByText(/^找到 10 个地点/).waitFor();

  const handle = page.getByRole('slider', { name: '调整地点列表高度' });
  async function drag(toY: number, stop: number): Promise<void> {
    await handle.hover();
    await page.mouse.down();
    await page.mouse.move(150, toY, { steps: 40 });
    await page.mouse.up();
    await handle.and(page.locator(`[aria-valuenow="${stop}"]`)).waitFor();
  }
  const lowest = (page.viewportSize()?.height ?? 800) - 40;
  await drag(130, 3);
  const value = await longestBlock(page, async () => {
    await drag(lowest, 1);
    await drag(130, 3);
    await handle.hover();
  });
  return [{ name: 'dragging the place sheet, longest block', value, unit: 'ms', goal: 50 }];
};
