import { sampleDateId } from '../../sandbox/world/dates/samples';
import { expect, test } from '../harness';
import { button, shown } from '../kit/locators';

test('a formal no-show is appealed in the appeal centre, and no longer counts once that is won', async ({
  start,
  sandbox,
}) => {
  const page = await start({ as: 'xiaoyu', path: '/settings' });
  await button(page, '帮助与申诉').click();
  await page.getByTestId('appeal-help-open').click();
  await page.getByTestId('appeal-tab-notices').click();
  await page.getByText('已记为正式爽约').click();
  await page.getByTestId('appeal-decision-submit').click();
  await page.getByTestId('appeal-reason').fill('那天火车在磨丁晚点了三个小时。');
  await page.getByTestId('appeal-submit').click();
  await expect(button(page, '补充材料')).toBeVisible();

  const { act, standing } = sandbox.world.dates;
  expect(standing.countsOf(act.idOf('xiaoyu')).no_show).toBe(1);
  act.decideAppeal(sampleDateId('noShow'), 'granted');
  await button(page, '刷新').click();
  await expect(shown(page, '申诉通过')).toBeVisible();
  expect(standing.countsOf(act.idOf('xiaoyu')).no_show).toBe(0);
});
