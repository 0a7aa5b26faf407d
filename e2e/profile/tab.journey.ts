import { SOCIAL } from '../community/kit';
import { expect, test } from '../harness';
import { button } from '../kit/locators';
import { restartInTime, storedSnapshot } from '../kit/restart';
import { shown } from './kit';

test('restarted offline, the tab shows the same profile, filter and post', async ({
  start,
  sandbox,
}) => {
  sandbox.switches.add({ path: `${SOCIAL}/me`, delayMs: 1000 });
  const page = await start({ path: '/profile', clock: true });
  const identity = await page.getByTestId('profile-identity').innerText();
  expect(identity).not.toMatch(/设置昵称|点击添加介绍/);
  sandbox.switches.reset();
  await page.getByTestId('profile-tab-all').click();
  await page.getByRole('radio', { name: '公开' }).click();
  await expect(page.getByTestId('profile-home-sheet').filter({ visible: true })).toBeHidden();
  const name = await page.getByTestId('profile-identity-text').getByRole('heading').innerText();
  const sixth = page.getByTestId(/^social-post-card-/).nth(5);
  const post = page.getByTestId((await sixth.getAttribute('data-testid')) ?? '');
  await post.evaluate((card) => card.scrollIntoView({ block: 'center' }));
  await expect(page.getByTestId('profile-toolbar')).toContainText(name);
  const top = (await post.boundingBox())?.y ?? 0;
  await expect.poll(() => storedSnapshot(page)).toMatch(/"anchors":\{"[^}]*my-posts/);

  sandbox.switches.add({ path: '/api/*', drop: 'before' });
  await restartInTime(page, page.getByTestId('profile-toolbar'));
  await expect(page.getByTestId('profile-toolbar')).toContainText(name);
  await expect(page.getByTestId('profile-tab-all')).toContainText('公开');
  await expect.poll(async () => (await post.boundingBox())?.y).toBeCloseTo(top, -1);
});

test('the menu pushes the page aside, says that it copied, and is gone after a visit', async ({
  start,
}) => {
  for (const [path, textSize] of [
    ['/profile', 1],
    ['/profile-entry', 2],
  ] as const) {
    const page = await start({ path, textSize });
    const pageLeft = async () => (await shown(page, 'profile-page').boundingBox())?.x;
    await button(page, '菜单').click();
    await expect.poll(pageLeft).toBe(288);
    const account = shown(page, 'profile-menu-account').getByText(/\d$/).locator('..');
    expect(await account.evaluate((text) => text.scrollWidth - text.clientWidth)).toBe(0);
    await shown(page, 'profile-copy-account').click();
    await expect(shown(page, 'profile-menu-identity').getByRole('alert')).toBeVisible();
    await page.keyboard.press('Escape');
    await expect.poll(pageLeft).toBe(0);

    await button(page, '菜单').click();
    await shown(page, 'profile-row-social-management').click();
    await button(page, '返回').click();
    await expect.poll(pageLeft).toBe(0);
    await expect(shown(page, 'profile-row-settings')).toBeHidden();
  }
});
