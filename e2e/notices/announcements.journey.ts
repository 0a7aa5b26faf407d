import { sampleAnnouncementId } from '../../sandbox/world/announcements';
import { expect, test } from '../harness';
import { button, shown } from '../kit/locators';

test('the settings, the bell and the advertisement lead to an announcement and back', async ({
  start,
  sandbox,
}) => {
  sandbox.world.advertising.serving = 'announcement';
  const page = await start({ path: '/settings' });
  const body = page.getByTestId('announcement-body');
  await button(page, '公告').click();
  await button(page, '社区公约：一起把话说好').click();
  await expect(body).toContainText('先听懂');
  await button(page, '返回').click();
  await expect(body).toHaveCount(0);
  await button(page, '返回').click();
  await expect(button(page, '帮助与申诉')).toBeVisible();

  await page.goto('/community');
  await button(page, '公告').click();
  await button(page, 'ຢ່າບອກລະຫັດຢືນຢັນໃຫ້ໃຜ').click();
  await expect(body).toContainText('ລະຫັດຜ່ານ');

  await page.goto('/translate');
  const banner = page.getByLabel('塔銮文化季双语导览').first();
  await banner.click();
  await expect(body).toContainText('塔銮南门');
  sandbox.world.announcements.withdraw(sampleAnnouncementId('that-luang-tour'));
  await button(page, '刷新').click();
  await expect(shown(page, '公告当前不可用')).toBeVisible();
  await button(page, '返回').last().click();
  await expect(banner).toBeVisible();
});

test('one that ends while it is read drops out by itself, and the others stay', async ({
  start,
  sandbox,
  passTime,
}) => {
  const ending = sampleAnnouncementId('maintenance').toUpperCase();
  const page = await start({ path: `/announcements/${ending}`, clock: true });
  await expect(page.getByTestId('announcement-body')).toBeVisible();
  // From here the two clocks run by themselves through the recheck and the second look.
  await passTime(sandbox.clock.startedAt + 7_200_000 - 4000 - sandbox.now());
  await expect(shown(page, '公告当前不可用')).toBeVisible({ timeout: 30_000 });
  await button(page, '返回公告列表').click();
  await expect(page.getByTestId('announcement-list').getByRole('button')).toHaveCount(5);
});
