/*
 * Runs 250 random wallet commands for two accounts against the sandbox, sends each one twice and
 * lets random stretches of time pass in between. Afterwards it checks that the ledger agrees with
 * itself and with the orders and withdrawals. Commands are drawn without regard to whether they
 * can succeed; a refusal is fine as long as it is no status 500 and its repeat gets the same
 * status.
 */
import { BUCKETS, type WalletLedgerEntry } from '../../../src/wallet/api/records';
import { accountOf } from '../../backend';
import { connectSandbox, TEST_TIME } from '../../testing';
import { DAY, MINUTE } from './common';

const WALLET = '/api/v1/commerce/wallet';
const sum = (amounts: (string | undefined)[]) =>
  amounts.reduce((total, each) => total + BigInt(each ?? 0), 0n);

/**
 * Walks the entries from oldest to newest. Each must start at the balance the one before it left,
 * keep it at zero or above and not go back in time. The fields come in the order before, change,
 * after.
 */
function expectChain(
  entries: WalletLedgerEntry[],
  fields: Exclude<keyof WalletLedgerEntry, 'rule_snapshot'>[],
): void {
  let [balance, time] = [0n, ''];
  for (const entry of [...entries].reverse()) {
    const [before, change = 0n, after] = fields.map((field) => BigInt(entry[field] ?? 0));
    expect([before, after, balance + change >= 0n, entry.created_at >= time]).toEqual([
      balance,
      balance + change,
      true,
      true,
    ]);
    [balance, time] = [balance + change, entry.created_at];
  }
}

test.each([1, 2])(
  'the books hold after random commands, repeats and waits (seed %d)',
  async (seed) => {
    const { sandbox, call } = connectSandbox({ at: TEST_TIME });
    const { wallet } = sandbox.world;
    const people = ['manivanh', 'xiaoyu'].map((key) => accountOf(sandbox, key).id);
    let state = seed;
    // A number sequence of its own makes a failing run repeatable by seed. From seed 1 the first
    // state is 48271, which is odd, so the second person gives the first command.
    function pick<Item>(items: readonly Item[]): Item {
      state = (state * 48_271) % 2_147_483_647;
      return items[state % items.length] as Item;
    }
    const entryCount = () =>
      people.flatMap((id) => [...wallet.ledger.of(id).coin, ...wallet.ledger.of(id).earnings])
        .length;

    for (let step = 0; step < 250; step += 1) {
      const as = pick(people);
      const order = `/orders/${wallet.orders.of(as)[pick([0, 0, 1])]?.id}`;
      const amount_minor = pick(['5', '1000', '2550', '900000']);
      // The inner picks are all drawn before one command is chosen, so adding or removing a pick
      // changes the whole run for a seed.
      const [path, body] = pick<[string, object]>([
        [
          '/orders',
          { coin_pack_id: pick(['small', 'large']), config_version: 1, sales_channel: 'android' },
        ],
        [`${order}/simulate`, { scenario: pick(['success', 'failure', 'processing', 'timeout']) }],
        [`${order}/${pick(['cancel', 'refresh'])}`, {}],
        [`${order}/refund`, { reason: '买错了' }],
        [
          '/gifts',
          {
            recipient_user_id: people.find((id) => id !== as),
            gift_id: 'coffee',
            quantity: pick([1, 9]),
            config_version: 1,
            rule_version: 1,
          },
        ],
        ['/exchanges', { amount_minor, rule_version: 1 }],
        [
          '/manual-withdrawals',
          { amount_minor, recipient: { method: 'wechat', name: '晓雨', account: 'xy' } },
        ],
        [`/withdrawals/${wallet.withdrawals.of(as)[0]?.id}/cancel`, {}],
      ]);
      const send = () => call(WALLET + path, body, { as, key: `key-${step}` });
      const first = await send();
      const entries = entryCount();
      // The same key goes out again: the status must match, or be 200 after a 504, and the ledger
      // must gain no entry.
      expect((await send()).status).toBe(first.status === 504 ? 200 : first.status);
      expect([first.status === 500, entryCount()]).toEqual([false, entries]);
      // Half of the choices are no wait at all; 40 minutes outlast an order's time to pay, and a
      // day lets gifts settle.
      sandbox.clock.advance(pick([0, 0, 0, MINUTE, 40 * MINUTE, DAY]));
    }

    for (const id of people) {
      const { coin, earnings } = wallet.ledger.of(id);
      expectChain(coin, ['balance_before', 'amount', 'balance_after']);
      for (const bucket of BUCKETS)
        expectChain(earnings, [`${bucket}_before`, `${bucket}_delta`, `${bucket}_after`]);
      const underWay = wallet.withdrawals
        .of(id)
        .filter(({ status }) => ['pending_review', 'processing', 'unknown'].includes(status));
      expect(wallet.ledger.balance(id, 'frozen')).toBe(
        sum(underWay.map((each) => each.gross_minor)),
      );
      const kept = wallet.orders
        .of(id)
        .filter((each) => each.status === 'paid' && each.fulfillment_status === 'succeeded');
      const bought = coin.filter((entry) =>
        ['order_fulfillment', 'refund_recovery'].includes(entry.business_type ?? ''),
      );
      // Refunds cancel out their purchases: with orders of 100 and 120, the second refunded, the
      // entries sum to 100, the coins of the one order kept.
      expect(sum(bought.map((entry) => entry.amount))).toBe(
        sum(kept.map((each) => each.coin_amount)),
      );
    }
  },
);
