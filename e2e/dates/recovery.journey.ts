import type { Sandbox } from '../../sandbox/createSandbox';
import { expect, test } from '../harness';
import { button, shown } from '../kit/locators';
import { draftCoffee, freeToMeet, openDate, openMyDates } from './steps';

const DATES = '/api/v1/social/dates';

function expectSentTwiceUnderOneKey(sandbox: Sandbox, path: string): void {
  const writes = sandbox.switches.callsOf(path).filter(({ method }) => method === 'POST');
  const [first, ...others] = writes.map(({ idempotencyKey }) => idempotencyKey);
  expect(first).toBeTruthy();
  expect(others).toEqual([first]);
}

test('the answers to publishing and accepting are lost, and each happens once', async ({
  start,
  sandbox,
}) => {
  const { dates } = sandbox.world;
  const hostId = freeToMeet(sandbox, 'manivanh');
  const page = await start({ path: '/dates', trial: { location: 'granted' } });
  await page.getByTestId('discovery-create').click();
  await draftCoffee(page);

  sandbox.switches.add({ path: DATES, method: 'POST', drop: 'after', times: 1 });
  await button(page, '发布约会').click();
  await expect(shown(page, '操作结果尚未确认')).toBeVisible();
  await button(page, '恢复原操作').click();
  await expect(page.getByText('约会已发布').first()).toBeVisible();
  expectSentTwiceUnderOneKey(sandbox, DATES);
  const [date, ...duplicates] = dates.hostedBy(hostId);
  if (!date) throw new Error('Nothing was published.');
  expect(duplicates).toEqual([]);

  const applicationId = dates.act.apply('yuhang', date.id);
  const accept = `${DATES}/${date.id}/applications/${applicationId}/accept`;
  sandbox.switches.add({ path: accept, drop: 'after', times: 1 });
  await page.getByTestId(`dates-my-item-${date.id}`).click();
  await button(page, '查看申请').click();
  await page.getByTestId(`dates-applications-accept-${applicationId}`).click();
  await expect(shown(page, '接受结果尚未确认')).toBeVisible();
  await button(page, '恢复本次接受操作').click();
  await expect(page.getByText('已接受申请').first()).toBeVisible();
  expectSentTwiceUnderOneKey(sandbox, accept);

  await page.keyboard.press('Escape');
  await expect(page.getByTestId('dates-core-detail')).toContainText('最终确认倒计时');
});

test('a date that was published offline and left is offered again, and published once', async ({
  start,
  sandbox,
}) => {
  const hostId = freeToMeet(sandbox, 'manivanh');
  const page = await start({ path: '/dates', trial: { location: 'granted' } });
  const begin = page.getByTestId('discovery-create');
  await begin.click();
  await draftCoffee(page);
  await page.context().setOffline(true);
  await button(page, '发布约会').click();
  await button(page, '稍后处理').click();
  // Back leads through the map.
  await expect(async () => {
    await page.keyboard.press('Escape');
    await expect(begin).toBeVisible({ timeout: 700 });
  }).toPass();
  await begin.click();
  await expect(shown(page, '操作结果尚未确认')).toBeVisible();
  await page.context().setOffline(false);
  await button(page, '稍后处理').click();
  await expect(page.getByTestId('dates-flat-create-form')).toContainText('占芭咖啡馆');
  await button(page, '发布约会').click();
  await expect(page.getByText('约会已发布').first()).toBeVisible();
  expect(sandbox.world.dates.hostedBy(hostId)).toHaveLength(1);
});

test('a reload amid a confirmation brings the recovery card', async ({ start, sandbox }) => {
  const { act, otherPeople } = sandbox.world.dates;
  otherPeople.active = false;
  const { dateId } = act.plant('manivanh', { role: 'applicant', stage: 'accepted' });
  const confirm = `${DATES}/${dateId}/confirm`;
  const page = await start();
  await openDate(page, dateId);

  // The server gets the decision, and the app is gone before the answer comes.
  await page.route(`**${confirm}`, async (route) => void (await route.fetch()), { times: 1 });
  await button(page, '确认赴约').click();
  await expect.poll(() => sandbox.world.dates.byId(dateId).status).toBe('confirmed');
  // The menu opens the page although the session is still being restored.
  sandbox.switches.add({ path: '/api/v1/identity/sessions/refresh', delayMs: 3000, times: 1 });
  await page.goto('/');

  await openMyDates(page);
  await expect(shown(page, '提交结果尚未确认')).toBeVisible();
  await button(page, '恢复原操作结果').click();
  await expect(page.getByText('已确认赴约。').first()).toBeVisible();
  await expect(shown(page, '提交结果尚未确认')).toBeHidden();
  expectSentTwiceUnderOneKey(sandbox, confirm);
});

test('offline, the pages wait and then fill by themselves', async ({ start, sandbox }) => {
  const { act, otherPeople } = sandbox.world.dates;
  otherPeople.active = false;
  const { dateId, applicationId } = act.plant('manivanh', { role: 'host', stage: 'applied' });
  const page = await start();
  const phone = page.context();
  await page.getByTestId('tab-menu-button').click();
  await phone.setOffline(true);
  await page.getByTestId('profile-row-my-dates').click();
  await expect(page.getByTestId('dates-core-myDates')).toContainText('连接恢复后将自动加载');
  await phone.setOffline(false);
  await page.getByTestId(`dates-my-item-${dateId}`).click();

  await phone.setOffline(true);
  await button(page, '查看申请').click();
  await expect(page.getByRole('progressbar', { name: '正在加载申请' })).toBeVisible();
  await phone.setOffline(false);
  await expect(page.getByTestId(`dates-applications-accept-${applicationId}`)).toBeEnabled();
});
