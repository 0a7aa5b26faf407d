/*
 * Fills a wallet with entries, then measures how soon the timeline's first rows appear, the
 * longest block until all 140 are there, and the longest block while an amount is typed in the
 * exchange view.
 */
import { accountOf } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';
import type { Measure } from './kit/bench';
import { longestBlock, timeUntil } from './kit/inPage';

/** Twenty of each of the timeline's seven sources. */
function fillTimeline(sandbox: Sandbox): void {
  const { wallet } = sandbox.world;
  const account = accountOf(sandbox, 'manivanh').id;
  const friend = accountOf(sandbox, 'yuhan').id;
  // Comes before the loop, whose withdrawals alone ask for 20 times 1,000.
  wallet.post('gain', { account, type: 'adjustment', earnings: { available: 100_000n } });
  for (let turn = 0; turn < 20; turn += 1) {
    wallet.gifts.treat(friend, account);
    wallet.exchange(account, 100n, 1);
    wallet.withdrawals.request(account, 1000n);
  }
  for (let turn = 0; turn < 20; turn += 1) {
    wallet.post(
      'gain',
      { account, type: 'wallet_adjustment', coins: 1n },
      { account, type: 'adjustment', earnings: { available: 1n } },
    );
  }
}

export const measure: Measure = async ({ sandbox, start }) => {
  fillTimeline(sandbox);
  const page = await start({ path: '/wallet' });
  await page.getByTestId('wallet-home-ledger-0').waitFor();
  const rows = '[data-testid^="wallet-timeline-"]';
  let firstRows = 0;
  // The block is watched from the tap to the last row. `longestBlock` gives back only its own
  // figure, so the time to the first rows leaves through the outer variable.
  const drawing = await longestBlock(page, async () => {
    firstRows = await timeUntil(
      page,
      () => page.getByRole('button', { name: '交易记录' }).click(),
      rows,
    );
    // `nth` counts from 0: this is the 140th row, seven sources times twenty.
    await page.locator(rows).nth(139).waitFor();
  });

  // A full load of the page, so nothing of the timeline is still being drawn during the typing.
  await page.goto(new URL('/wallet?view=exchange', page.url()).href);
  await page.getByRole('button', { name: '¥ 50.00' }).waitFor();
  // Ten characters, 60 ms apart: about 0.6 seconds of typing.
  const typing = await longestBlock(page, () =>
    page.getByTestId('wallet-amount').pressSequentially('1234567.89', { delay: 60 }),
  );
  return [
    {
      name: 'wallet timeline of 140 entries, from the tap to its first rows',
      value: firstRows,
      unit: 'ms',
    },
    { name: 'wallet timeline of 140 entries, longest block', value: drawing, unit: 'ms', goal: 50 },
    { name: 'wallet, longest block while typing an amount', value: typing, unit: 'ms', goal: 50 },
  ];
};
