import { accountOf } from '../../sandbox/backend';
import { samplePostId } from '../../sandbox/world/community/samples';
import { SOCIAL } from '../community/kit';
import { openDeck } from '../discovery/kit';
import { expect, test } from '../harness';
import { button } from '../kit/locators';
import { missingGlyphs } from '../missingGlyphs';
import { profileIdOf } from './kit';

const REFUSED = '内容已不可见，或当前账号无法进行此操作。';
const refusal = { method: 'POST', times: 1, answer: { status: 403, code: 'FORBIDDEN' } } as const;

test('pictures are paged and liked, and refused writes are explained once the page is back', async ({
  start,
  sandbox,
}) => {
  sandbox.world.community.audience.active = false;
  const [xinyi, post] = [profileIdOf(sandbox, 'xinyi'), samplePostId('journey')];
  const page = await start({ path: `/social/profiles/${xinyi}` });
  await page.getByTestId('partner-tab-photos').click();
  await page.getByTestId(`partner-post-photo-${post}-8`).click();
  const viewer = page.getByTestId('partner-media-viewer');
  await button(viewer, '下一张').click();
  await expect(viewer.getByText(/公开 · 10\/10$/)).toBeVisible();
  await expect(button(viewer, '下一张')).toBeDisabled();

  await page.evaluate(() => {
    navigator.share = () => Promise.reject(new Error('No share sheet'));
  });
  await button(viewer, '分享动态').click();
  await expect(viewer.getByText('分享未完成，请重试')).toBeVisible();

  const like = viewer.getByTestId('partner-viewer-like');
  sandbox.switches.add({ path: `${SOCIAL}/posts/${post}/like`, times: 1, drop: 'after' });
  await like.click();
  await expect(button(viewer, /^取消点赞/)).toBeEnabled();
  await expect(viewer.getByText(/^网络连接不可用/)).toHaveCount(0);
  sandbox.switches.add({ ...refusal, path: `${SOCIAL}/posts/${post}/like/delete` });
  await like.click();
  await expect(viewer).toHaveCount(0);
  await expect(page.getByText(REFUSED)).toBeVisible();
  await expect(page.getByRole('tab', { name: '照片' })).toHaveAttribute('aria-selected', 'true');

  const follow = `${SOCIAL}/profiles/${xinyi}/follow`;
  const off = { ...refusal.answer, reason: 'capability_disabled' };
  sandbox.switches.add({ ...refusal, path: follow, answer: off });
  await button(page, '关注').click();
  await expect(page.getByText('此项功能暂未开放，请稍后再试。')).toBeVisible();
  sandbox.switches.add({ path: follow, times: 1, drop: 'after' });
  await button(page, '关注').click();
  await expect(button(page, '已关注')).toBeEnabled();
  await expect(page.getByText(/此项功能暂未开放|网络连接不可用/)).toHaveCount(0);
});

for (const [path, list, label] of [
  ['/community', 'social-community-scroll', (name: string) => `查看${name}的主页`],
  ['/social/people', 'social-candidates', (name: string) => name],
] as const) {
  test(`whoever follows somebody on their page finds ${path} where it was`, async ({
    start,
    sandbox,
  }) => {
    test.slow();
    const author = sandbox.world.social.profiles.of(accountOf(sandbox, 'xinyi').id);
    const open = path === '/community' ? start : openDeck.bind(null, start);
    const page = await open({ path });
    const people = page.getByTestId(list).last();
    const person = button(people, label(author?.fields.display_name ?? '')).first();
    await people.hover();
    await expect(async () => {
      await page.mouse.wheel(0, 500);
      await expect(person).toBeVisible({ timeout: 200 });
    }).toPass({ timeout: 30_000 });
    await person.scrollIntoViewIfNeeded();
    const place = () => people.evaluate(({ scrollTop }) => scrollTop);
    // Tapped while the list still glides, so that its last movement is told of when it is hidden.
    const before = await person.evaluate(
      async (row, list) => {
        list?.scrollBy(0, -20);
        await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)));
        const { scrollTop = 0 } = list ?? {};
        row.dispatchEvent(new MouseEvent('click', { bubbles: true }));
        return scrollTop;
      },
      await people.elementHandle(),
    );
    expect(before).toBeGreaterThan(0);
    await button(page, '关注').last().click();
    await expect(button(page, '已关注').last()).toBeEnabled();
    await page.keyboard.press('Escape');
    // What the list takes to choose its rows anew.
    await page.waitForTimeout(500);
    await expect(person).toBeInViewport();
    expect(await place()).toBe(before);
  });
}

test('a profile is reported from its menu, and the report runs to its outcome', async ({
  start,
  sandbox,
  passTime,
}) => {
  const path = `/social/profiles/${profileIdOf(sandbox, 'pany')}`;
  const page = await start({ as: 'xiaoyu', path });
  await expect(page.getByTestId('partner-bio')).toHaveText('暂未填写简介');
  await expect(page.getByTestId('partner-avatar')).toBeDisabled();

  await button(page, '资料更多操作').click();
  await page.evaluate(() => {
    navigator.clipboard.writeText = () => Promise.reject(new Error('Refused'));
  });
  await page.getByTestId('partner-menu-account').click();
  await expect(page.getByTestId('partner-menu').getByText('复制失败，请重试')).toBeVisible();
  await button(page, '举报').click();
  await button(page, '提交举报').click();
  await expect(page.getByText('举报已受理，可在“我的举报”查看进度。')).toBeVisible();

  await page.goto('/social/reports');
  const row = button(page, '查看进度');
  await expect(row).toContainText(/已受理|审核中/);
  await passTime(61_000);
  await button(page, '刷新处理进度').click();
  await expect(row).toContainText('已处理');
  await row.click();
  await expect(page.getByTestId('social-report-progress')).toContainText(/违规|证据不足/);
});

test('under a long Lao name at large text the tabs pin to the bar; own and unknown profiles offer nothing', async ({
  start,
  sandbox,
}) => {
  const { id } = accountOf(sandbox, 'dalavanh');
  sandbox.world.community.fill(6, id);
  const profile = sandbox.world.social.profiles.of(id);
  if (profile) profile.fields = { ...profile.fields, display_name: 'ດາລາວັນ '.repeat(6) };
  const path = `/social/profiles/${profileIdOf(sandbox, 'dalavanh')}`;
  const page = await start({ language: 'lo', textSize: 2, path });
  await expect(page.getByTestId(/^social-post-card-/).nth(5)).toBeAttached();
  await page.getByTestId('partner-profile-scroll').evaluate((view) => {
    view.scrollTop = 1500;
  });
  await expect
    .poll(async () => {
      const bar = await page.getByTestId('partner-toolbar').boundingBox();
      const tabs = await page.getByTestId('partner-tabs').boundingBox();
      return bar && tabs && Math.abs(Math.round(tabs.y - bar.y - bar.height));
    })
    .toBe(0);
  expect((await page.getByTestId('partner-toolbar').boundingBox())?.height).toBeLessThan(160);
  expect(await missingGlyphs(page)).toEqual([]);

  await page.goto(`/social/profiles/${profileIdOf(sandbox, 'manivanh')}`);
  await expect(page.getByTestId('partner-name')).toHaveText('ມະນີວັນ ສີສຸວັນ');
  await expect(button(page, /ຕົວເລືອກໂປຣໄຟລ໌|ທັກທາຍ/)).toHaveCount(0);

  await page.goto('/social/profiles/nobody');
  await expect(page.getByText('ເນື້ອຫາຍັງບໍ່ພ້ອມ')).toBeVisible();
  await expect(button(page, 'ກັບຄືນ')).toBeVisible();
});
