import type { Page } from '@playwright/test';
import { accountOf } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';

export const WALLET = '/api/v1/commerce/wallet';

export const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).last();

export async function press(page: Page, ...testIds: string[]): Promise<void> {
  for (const testId of testIds) await page.getByTestId(testId).click();
}

export const open = (page: Page, path: string) => page.goto(new URL(path, page.url()).href);

export function books(sandbox: Sandbox, who = 'manivanh') {
  const { wallet } = sandbox.world;
  const { id } = accountOf(sandbox, who);
  return {
    id,
    coins: () => Number(wallet.ledger.balance(id, 'coin')),
    entries: () => wallet.ledger.of(id).coin.length + wallet.ledger.of(id).earnings.length,
    orders: () => wallet.orders.of(id),
  };
}

export const posts = (sandbox: Sandbox, path: string) =>
  sandbox.switches.callsOf(WALLET + path).filter(({ method }) => method === 'POST');

export async function quote(page: Page, amount: string): Promise<void> {
  await page.getByTestId('wallet-amount').fill(amount);
  await press(page, 'wallet-quote');
}

export async function reviewWithdrawal(page: Page, amount: string): Promise<void> {
  await page.getByTestId('manual-withdraw-amount').fill(amount);
  await page.getByTestId('manual-withdraw-name').fill('ມະນີວັນ');
  await page.getByTestId('manual-withdraw-account').fill('020 5555 0101');
  await press(page, 'manual-withdraw-review');
}

/** Chooses the card, and then one of the buttons of the payment's trial window. */
export async function payByCard(page: Page, choice: RegExp): Promise<void> {
  await press(page, 'wallet-recharge-pay', 'payment-choice-card');
  await page.locator('dialog').getByRole('button', { name: choice }).click();
}
