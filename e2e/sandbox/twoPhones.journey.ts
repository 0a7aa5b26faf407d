import { expect, test } from '../harness';

test('two people start signed in, each in their language, and time passes for all', async ({
  start,
  passTime,
  sandbox,
}) => {
  const first = await start({ language: 'lo', textSize: 2, path: '/settings', clock: true });
  const second = await start({ as: 'xiaoyu', path: '/settings', clock: true });
  await expect(first.getByRole('heading', { name: 'ການຕັ້ງຄ່າ', exact: true })).toBeVisible();
  await expect(first.locator('html')).toHaveCSS('font-size', '32px');
  await expect(second.getByRole('heading', { name: '设置', exact: true })).toBeVisible();

  await passTime(86_400_000);
  await second.reload();
  await expect(second.getByRole('heading', { name: '设置', exact: true })).toBeVisible();
  for (const page of [first, second]) {
    const apart = await page.evaluate(async () => {
      const { headers } = await fetch('/api/v1/chat/availability');
      return Math.abs(Date.parse(headers.get('date') ?? '') - Date.now());
    });
    expect(apart).toBeLessThan(120_000);
  }
  expect(sandbox.switches.callsOf('/api/v1/identity/auth/password')).toEqual([]);
});
