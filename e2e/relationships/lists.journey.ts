import { accountOf } from '../../sandbox/backend';
import { SOCIAL } from '../community/kit';
import { expect, test } from '../harness';
import { leaveAndReturn } from '../kit/leaveAndReturn';
import { button, shown } from '../kit/locators';
import { openRoute } from '../kit/openRoute';
import { profileIdOf } from './kit';

test('one follows, the other follows back and opens the chat; a block ends it for both, for good', async ({
  start,
  sandbox,
}) => {
  test.slow();
  const { relationships } = sandbox.world.social;
  const [her, him] = [accountOf(sandbox, 'manivanh').id, accountOf(sandbox, 'xiaoyu').id];
  relationships.block(her, him);
  relationships.unblock(her, him);
  const [manivanh, xiaoyu] = [profileIdOf(sandbox, 'manivanh'), profileIdOf(sandbox, 'xiaoyu')];

  const first = await start({ path: `/social/profiles/${xiaoyu}` });
  await button(first, '关注').click();
  await expect(button(first, '已关注')).toBeEnabled();

  const second = await start({ as: 'xiaoyu', path: '/social/relationships?kind=followers' });
  const follow = `${SOCIAL}/profiles/${manivanh}/follow`;
  sandbox.switches.add({ path: follow, times: 1, answer: { status: 500, code: 'INTERNAL_ERROR' } });
  await second.getByTestId(`relationship-follow-back-${manivanh}`).click();
  await button(second, '重试 / 刷新').click();
  await expect(second.getByTestId(`relationship-unfollow-${manivanh}`)).toHaveText('互相关注');
  await expect(button(second, '重试 / 刷新')).toHaveCount(0);
  const keys = sandbox.switches.callsOf(follow).map(({ idempotencyKey }) => idempotencyKey);
  expect(keys).toEqual([keys[0], keys[0]]);

  await second.getByTestId('relationship-tab-matches').click();
  const direct = '/api/v1/chat/conversations/direct';
  sandbox.switches.add({ path: direct, times: 1, answer: { status: 500, code: 'INTERNAL_ERROR' } });
  await second.getByTestId(`relationship-chat-${manivanh}`).click();
  await button(second, '重试 / 刷新').click();
  await expect(second).toHaveURL(/Chat\?conversationId=/);
  expect(sandbox.switches.callsOf(`${SOCIAL}/profiles/${manivanh}/greeting`)).toHaveLength(1);

  await button(first, '资料更多操作').click();
  await button(first, '拉黑').click();
  await button(first.getByTestId('partner-confirmation'), '确认').click();
  await expect(button(first, '解除拉黑')).toBeEnabled();
  await second.goto(`/social/profiles/${manivanh}`);
  await expect(second.getByText('语伴资料', { exact: true })).toBeVisible();
  await expect(second.getByText('内容暂不可用')).toBeVisible();

  await first.goto('/social/relationships?kind=blocks');
  await button(first.getByTestId(`relationship-row-${xiaoyu}`).locator('..'), '解除拉黑').click();
  await first.getByTestId('confirm-dialog-confirm').click();
  await expect(first.getByTestId('relationship-tab-blocks')).toHaveText('已拉黑2');
  for (const [page, other] of [
    [first, xiaoyu],
    [second, manivanh],
  ] as const) {
    await page.goto('/social/relationships?kind=matches');
    await expect(page.getByTestId(/^relationship-chat-/).first()).toBeVisible();
    await expect(page.getByTestId(`relationship-row-${other}`)).toHaveCount(0);
  }
});

test('the lists page on, explain refusals, and survive a link with an unknown kind', async ({
  start,
  sandbox,
}) => {
  const page = await start({ path: '/social/relationships?kind=rivals' });
  await expect(page.getByRole('radio', { name: '我关注的' })).toBeChecked();

  // The refusal resets the list, and the slow read takes the row away with its dialog.
  const xiaoyu = profileIdOf(sandbox, 'xiaoyu');
  await page.getByTestId(`relationship-unfollow-${xiaoyu}`).click();
  const answer = { status: 403, code: 'FORBIDDEN' };
  sandbox.switches.add({ path: `${SOCIAL}/profiles/${xiaoyu}/follow/delete`, times: 1, answer });
  let release = () => {};
  const held = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route('**/social/relationships?*limit*', (route) => held.then(() => route.fallback()));
  await page.getByTestId('confirm-dialog-confirm').click();
  await expect(page.getByTestId('social-relationships-skeleton')).toBeVisible();
  release();
  await expect(page.getByText('内容已不可见，或当前账号无法进行此操作。')).toBeVisible();
  await button(page, '重试 / 刷新').click();
  await expect(page.getByTestId('relationship-tab-following')).toHaveText('我关注的10');

  await page.getByTestId('relationship-tab-matches').click();
  await page.getByTestId(`relationship-chat-${profileIdOf(sandbox, 'siyuan')}`).click();
  await expect(page.getByText('请等待对方回复后再发送消息。')).toBeVisible();
  await button(page, '关闭').last().click();

  const followers = page.getByTestId('relationship-tab-followers');
  await followers.click();
  await expect(followers).toHaveText('关注我的20+');
  // Each row that is still to come pushes the button on.
  await expect(page.getByTestId(/^relationship-row-/)).toHaveCount(20);
  await button(page, '加载更多').click();
  await expect(followers).toHaveText('关注我的26');
});

test('a write whose answer is lost has succeeded once the list shows it', async ({
  start,
  sandbox,
}) => {
  const lost = { path: `${SOCIAL}/profiles/*`, method: 'POST', times: 1, drop: 'after' } as const;
  const page = await start({ path: '/social/relationships?kind=followers' });
  const failure = page.getByText(/网络连接不可用|操作未完成/);
  const offer = page.getByTestId(/^relationship-follow-back-/).first();
  const follower = (await offer.getAttribute('data-testid'))?.replace(/.*-back-/, '');
  const held = page.getByTestId(`relationship-unfollow-${follower}`);

  sandbox.switches.add(lost);
  await offer.click();
  await expect(held).toHaveText('互相关注');
  await expect(failure).toHaveCount(0);

  sandbox.switches.add(lost);
  await held.click();
  await page.getByTestId('confirm-dialog-confirm').click();
  await expect(page.getByTestId(`relationship-follow-back-${follower}`)).toBeEnabled();
  await expect(failure).toHaveCount(0);
  await expect(page.getByTestId('confirm-dialog')).toHaveCount(0);

  const blocks = page.getByTestId('relationship-tab-blocks');
  await blocks.click();
  await expect(blocks).toHaveText('已拉黑2');
  sandbox.switches.add(lost);
  await button(page, '解除拉黑').first().click();
  await page.getByTestId('confirm-dialog-confirm').click();
  await expect(blocks).toHaveText('已拉黑1');
  await expect(failure).toHaveCount(0);
});

test('preferences refuse an age of 17, take an unlisted country, and keep input through failures', async ({
  start,
  sandbox,
}) => {
  const { wishes } = sandbox.world.discovery;
  const { id } = accountOf(sandbox, 'manivanh');
  const page = await start({ path: '/social/preferences' });
  const field = (name: string) => page.getByRole('textbox', { name });
  const [youngest, save] = [field('最低年龄（18–100）'), button(page, '保存偏好')];
  await youngest.fill('17');
  await expect(save).toBeDisabled();
  await youngest.fill('018');
  await field('其他国家代码').fill('fr');
  await button(page, '添加国家').click();
  await page.getByRole('checkbox', { name: '老挝' }).click();
  await save.click();
  await expect(youngest).toHaveValue('18');
  await expect(page.getByRole('checkbox', { name: 'FR' })).toBeChecked();
  expect(wishes.preferencesOf(id)).toMatchObject({ max_age: null, countries: ['FR', 'LA'] });

  const answer = { status: 409, code: 'STALE_VERSION_CONFLICT' };
  const path = `${SOCIAL}/me/preferences`;
  sandbox.switches.add({ path, method: 'POST', times: 1, answer });
  await button(page, '恢复不限').click();
  await save.click();
  await expect(page.getByText('内容已发生变化。请刷新后确认最新状态再操作。')).toBeVisible();
  await expect(youngest).toHaveValue('');

  // A refusal has the preferences read anew.
  const refusal = { status: 403, code: 'FORBIDDEN' };
  sandbox.switches.add({ path, method: 'POST', times: 1, answer: refusal });
  await save.click();
  await expect(page.getByText('内容已不可见，或当前账号无法进行此操作。')).toBeVisible();
  await expect(youngest).toHaveValue('');
  sandbox.switches.add({ path, method: 'POST', times: 1, drop: 'after' });
  await save.click();
  await expect.poll(() => wishes.preferencesOf(id)).toMatchObject({ min_age: null, countries: [] });
  await expect(save).toBeEnabled();
  await expect(page.getByText(/^网络连接不可用/)).toHaveCount(0);
  await youngest.fill('30');
  await save.click();
  await expect.poll(() => wishes.preferencesOf(id)).toMatchObject({ min_age: 30 });

  // What another phone has chosen stays, where this one changes something else.
  await youngest.fill('31');
  const { version, ...wanted } = wishes.preferencesOf(id);
  wishes.savePreferences(id, { ...wanted, goals: ['friendship'] }, version);
  await expect(async () => {
    await save.click();
    expect(wishes.preferencesOf(id)).toMatchObject({ min_age: 31, goals: ['friendship'] });
  }).toPass();
});

test('opened for the first time without a network, pages say so instead of loading for ever', async ({
  start,
  sandbox,
}) => {
  const page = await start();
  await page.getByTestId('tab-profile').waitFor();
  // As after a restart: nothing is read before the session is back.
  sandbox.switches.add({ path: '/api/*', drop: 'before' });
  sandbox.sessions.expireAccess();
  await leaveAndReturn(page);
  await page.context().setOffline(true);
  const offline = shown(page, '网络连接不可用').last();
  for (const tab of ['discover', 'chats']) {
    await page.getByTestId(`tab-${tab}`).click();
    await expect(offline).toBeInViewport();
    await expect(page.getByRole('progressbar', { name: /^正在加载/ })).toHaveCount(0);
  }
  await openRoute(page, 'SocialRelationships', { kind: 'followers' });
  await expect(page.getByTestId('social-relationships-scroll')).toContainText('网络连接不可用');
  sandbox.switches.reset();
  await page.context().setOffline(false);
  await expect(page.getByTestId(/^relationship-row-/).first()).toBeVisible();
});
