import type { Page } from '@playwright/test';
import type { CallRule } from '../../sandbox/switches';
import { walletCopy } from '../../src/wallet/texts/walletCopy';
import { expect, test } from '../harness';
import { books, button, payByCard, press, WALLET } from './kit';

const MINUTE = 60_000;
const REFUSED = { answer: { status: 429, code: 'RATE_LIMITED' } } as const;

async function order(page: Page): Promise<void> {
  await press(page, 'wallet-recharge-submit', 'wallet-confirm-submit');
  await expect(page.getByTestId('wallet-recharge-pay')).toBeEnabled();
}

const PAYMENTS: {
  name: string;
  choice: RegExp;
  refresh?: Omit<CallRule, 'path'>;
  /** Without it the order is asked after by itself. */
  ask?: 'query' | 'recover';
}[] = [
  { name: 'still under way', choice: /^保持处理中/, ask: 'query' },
  { name: 'whose refresh is refused', choice: /^支付/, refresh: REFUSED, ask: 'recover' },
  { name: 'whose answer is lost', choice: /^支付/, refresh: { drop: 'after' } },
];

for (const [index, { name, choice, refresh, ask }] of PAYMENTS.entries()) {
  const language = index === 1 ? 'lo' : 'zh';
  test(`a payment ${name} is asked after, never offered again`, async ({ start, sandbox }) => {
    const copy = walletCopy[language];
    const mine = books(sandbox);
    const before = mine.coins();
    const page = await start({ language, path: '/wallet?view=recharge' });
    await order(page);
    const channel = `/api/v1/commerce/stripe/orders/${mine.orders()[0]?.id}`;
    if (refresh) sandbox.switches.add({ path: `${channel}/refresh`, times: 1, ...refresh });
    await payByCard(page, choice);

    const sheet = page.getByTestId('wallet-order-sheet');
    if (ask) {
      const again = sheet.getByRole('button', { name: copy[ask], exact: true });
      await expect(again).toBeEnabled();
      await expect(page.getByTestId('wallet-recharge-pay')).toBeHidden();
      if (ask === 'query')
        await expect(page.getByText(`2 ${copy.rechargePendingCount}`)).toBeVisible();
      sandbox.clock.advance(2 * MINUTE);
      await again.click();
    }
    await expect(sheet).toContainText(copy.rechargeSuccess);
    await expect(page.getByTestId('wallet-recover')).toBeHidden();
    await expect(sheet).toContainText(`${(before + 60).toLocaleString('en')} ${copy.coin}`);
    expect(sandbox.switches.callsOf(`${channel}/payment-method`)).toHaveLength(1);
  });
}

test('what is paid says so at once; its balance is one that was read afterwards', async ({
  start,
  sandbox,
}) => {
  const copy = walletCopy.zh;
  const after = (books(sandbox).coins() + 60).toLocaleString('en');
  const page = await start({ path: '/wallet?view=recharge' });
  await order(page);
  sandbox.switches.add({ path: `${WALLET}/me`, times: 3, delayMs: 3000 });
  sandbox.switches.add({ path: `${WALLET}/orders/*`, method: 'GET', delayMs: 12_000 });
  await payByCard(page, /^支付/);
  await expect(page.getByLabel(`${copy.rechargeLatestBalance}: —`)).toBeVisible({ timeout: 2500 });
  await expect(page.getByTestId('wallet-recharge-pay')).toBeHidden();
  await expect(page.getByLabel(`${copy.rechargeLatestBalance}: ${after} 金币`)).toBeVisible();
});

test('an unpaid order opens as unpaid: after a restart, and after a payment called off', async ({
  start,
}) => {
  const copy = walletCopy.zh;
  const page = await start({ path: '/wallet?view=recharge' });
  await order(page);
  await press(page, 'wallet-recharge-pay', 'payment-choice-card');
  await expect(page.locator('dialog')).toBeVisible();
  await page.goto(new URL('/wallet', page.url()).href);
  await press(
    page,
    'wallet-pending-transaction-view',
    'wallet-pending-original',
    'wallet-pending-recover',
  );
  const detail = page.getByTestId('wallet-view-order');
  await expect(detail).toContainText(copy.rechargePending);

  await button(page, copy.pay).click();
  await press(page, 'payment-choice-card');
  await page.locator('dialog').getByRole('button', { name: /^取消/ }).click();
  await expect(button(page, copy.pay)).toBeEnabled();
  await expect(page.getByText(copy.accepted)).toBeHidden();
  await press(page, 'wallet-back');
  await expect(page.getByText(copy.accepted)).toBeHidden();
});
