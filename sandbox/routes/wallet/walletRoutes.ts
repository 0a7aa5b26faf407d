/*
 * Exposes the wallet over HTTP: balances, catalog, orders, gifts, exchanges and withdrawals. Small
 * helpers register the routes: reads wrap an answer, lists add paging, and commands check the
 * body, demand an idempotency key and run their work through the shared replay store. The rules of
 * money itself live in the wallet world, to which every handler passes the caller's id. Card
 * payment and the control switches are registered last, on the same app and backend.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { PAGE_SIZE, type WalletAccount, type WalletCatalog } from '../../../src/wallet/api/records';
import { bodyOf, checked, Failure, ok, pageOf } from '../../answers';
import { type Backend, callerOf, type Routes } from '../../backend';
import { textOf } from '../../requests';
import { stale } from '../../world/wallet/common';
import type { Wallet } from '../../world/wallet/Wallet';
import { SMALLEST_WITHDRAWAL } from '../../world/wallet/Withdrawals';
import { paymentRoutes } from './paymentRoutes';
import { walletSwitches } from './walletSwitches';

const WALLET = '/api/v1/commerce/wallet';

/**
 * Amounts arrive as text of 1 to 13 digits with no leading zero, so "0", "-5" and "1.50" are
 * refused and the smallest is "1". Anything that passes can be given to BigInt without it
 * throwing.
 */
const minor = z.string().regex(/^[1-9]\d{0,12}$/);
/**
 * Commands without input still check their body: {} passes, and any key in it is refused.
 */
const nothing = z.strictObject({});
const payee = { name: textOf(128), account: textOf(128) };
/**
 * The objects are strict, so bank_name is required for a bank and refused for the other two
 * methods.
 */
const recipient = z.union([
  z.strictObject({ method: z.enum(['alipay', 'wechat']), ...payee }),
  z.strictObject({ method: z.literal('bank'), ...payee, bank_name: textOf(128) }),
]);

interface Call {
  wallet: Wallet;
  me: string;
  id: string;
  c: Context;
}

export function walletRoutes(app: Routes, backend: Backend): void {
  const callOf = (c: Context): Call => ({
    me: callerOf(backend, c).account.id,
    wallet: backend.world.wallet,
    id: c.req.param('id') ?? '',
    c,
  });
  const read = (path: string, answer: (call: Call) => unknown) =>
    app.get(WALLET + path, (c) => ok(c, answer(callOf(c))));
  // The callback returns the whole list and paging happens here, so a list route must filter
  // before it returns.
  const list = (path: string, all: (call: Call) => unknown[]) =>
    read(path, (call) => pageOf(call.c, all(call)));

  /** A key is remembered as soon as its work is done, also when the answer then is a failure. */
  function command<Body>(
    path: string,
    schema: z.ZodType<Body>,
    work: (call: Call, body: Body) => unknown,
    timesOut?: (body: Body) => boolean,
  ): void {
    app.post(WALLET + path, async (c) => {
      const call = callOf(c);
      const body = await bodyOf(c, schema);
      const key = c.req.header('idempotency-key');
      // The body is parsed before this check, so a request with both faults hears about its body
      // first.
      if (!key) throw new Failure('VALIDATION_ERROR', 'The Idempotency-Key is missing.');
      // Set inside the work, so it stays false when the answer comes from the replay store.
      let isFirst = false;
      const answer = backend.replays.once([call.me, 'wallet', key], [c.req.path, body], () => {
        isFirst = true;
        return work(call, body);
      });
      // The work is done and stored by now; just its answer is withheld. A first call with
      // scenario "timeout" gets the 504, and sending it again with the same key returns the stored
      // order, which is how a client finds out what happened.
      if (isFirst && timesOut?.(body))
        throw new Failure('COMMERCE_RESULT_UNKNOWN', 'The channel did not answer.', {
          status: 504,
        });
      return ok(c, answer);
    });
  }

  // While there are no rules the key is left out altogether instead of being sent as null.
  const terms = ({ wallet, me }: Call) => ({
    ...(wallet.rules && { rules: wallet.rules }),
    simulated: wallet.settingsOf(me).channel === 'simulated',
  });
  read('/me', (call): WalletAccount => {
    const { wallet, me } = call;
    return {
      ...terms(call),
      coin_balance: `${wallet.ledger.balance(me, 'coin')}`,
      earnings: wallet.earningsOf(me),
      restrictions: wallet.settingsOf(me).restricted ? [{ reason: 'risk_review' }] : [],
    };
  });
  read(
    '/catalog',
    (call): WalletCatalog => ({
      ...terms(call),
      coin_packs: call.wallet.packs,
      gifts: call.wallet.giftItems,
    }),
  );
  list('/recipients', ({ wallet, me }) =>
    wallet.gifts
      .recipientsOf(me)
      .map((user_id) => ({ user_id, display_name: backend.world.social.nameOf(user_id) })),
  );
  // The asset is checked before it is used as an index, so a missing or unknown one is refused.
  list(
    '/ledger',
    ({ wallet, me, c }) =>
      wallet.ledger.of(me)[checked(z.enum(['coin', 'earnings']), c.req.query('asset'))],
  );
  list('/notifications', ({ wallet, me }) => wallet.notifications.of(me));
  read('/quotes', ({ wallet, c }) => {
    // The whole query is checked strictly, so an extra parameter is refused as well.
    const asked = checked(
      z.strictObject({ kind: z.enum(['exchange', 'withdrawal']), amount_minor: minor }),
      c.req.query(),
    );
    return wallet.quote(asked.kind, BigInt(asked.amount_minor));
  });
  // This path lies outside the wallet prefix, so it cannot use the list helper. The page size is
  // echoed back: "50" gives 50, while a missing, zero or non-numeric value falls back to
  // PAGE_SIZE.
  app.get('/api/v1/rewards/mine', (c) => {
    const { wallet, me } = callOf(c);
    return ok(c, {
      ...pageOf(c, wallet.grants.of(me)),
      page_size: Number(c.req.query('page_size')) || PAGE_SIZE,
    });
  });

  list('/orders', ({ wallet, me }) => wallet.orders.of(me));
  read('/orders/:id', ({ wallet, me, id }) => wallet.orders.find(me, id));
  command(
    '/orders',
    z.strictObject({
      coin_pack_id: z.string(),
      config_version: z.int(),
      sales_channel: z.literal('android'),
    }),
    ({ wallet, me }, body) => wallet.orders.create(me, body.coin_pack_id, body.config_version),
  );
  command(
    '/orders/:id/simulate',
    z.strictObject({ scenario: z.enum(['success', 'failure', 'processing', 'timeout']) }),
    ({ wallet, me, id }, { scenario }) => wallet.orders.simulate(me, id, scenario),
    ({ scenario }) => scenario === 'timeout',
  );
  command('/orders/:id/refresh', nothing, ({ wallet, me, id }) => wallet.orders.refresh(me, id));
  command('/orders/:id/cancel', nothing, ({ wallet, me, id }) => wallet.orders.cancel(me, id));
  command('/orders/:id/refund', z.strictObject({ reason: textOf(500) }), ({ wallet, me, id }) =>
    wallet.orders.refund(me, id),
  );

  // The wallet returns gifts in both directions, and the direction picks which user column must
  // equal the caller: "sent" keeps those where sender_user_id is me.
  list('/gifts', ({ wallet, me, c }) => {
    const side =
      checked(z.enum(['sent', 'received']), c.req.query('direction')) === 'sent'
        ? 'sender_user_id'
        : 'receiver_user_id';
    return wallet.gifts.of(me).filter((gift) => gift[side] === me);
  });
  read('/gifts/:id', ({ wallet, me, id }) => wallet.gifts.find(me, id));
  command(
    '/gifts',
    z.strictObject({
      recipient_user_id: z.string(),
      gift_id: z.string(),
      quantity: z.int().min(1).max(99),
      config_version: z.int(),
      rule_version: z.int(),
    }),
    ({ wallet, me }, body) => wallet.gifts.send(me, body),
  );

  list('/exchanges', ({ wallet, me }) => wallet.exchanges.of(me));
  command(
    '/exchanges',
    z.strictObject({ amount_minor: minor, rule_version: z.int() }),
    ({ wallet, me }, body) => wallet.exchange(me, BigInt(body.amount_minor), body.rule_version),
  );

  list('/withdrawals', ({ wallet, me }) => wallet.withdrawals.of(me));
  read('/withdrawals/:id', ({ wallet, me, id }) => wallet.withdrawals.find(me, id));
  // enabled mirrors the flag that the wallet/terms switch sets, so this answer can change while
  // the sandbox runs.
  read('/manual-withdrawals/policy', ({ wallet, me }) => ({
    enabled: wallet.withdrawals.open,
    currency: 'CNY',
    minimum_minor: `${SMALLEST_WITHDRAWAL}`,
    available_minor: wallet.earningsOf(me).available_minor,
  }));
  command(
    '/manual-withdrawals',
    z.strictObject({ amount_minor: minor, recipient }),
    ({ wallet, me }, body) => wallet.withdrawals.request(me, BigInt(body.amount_minor)),
  );
  command(
    '/withdrawals',
    z.strictObject({ amount_minor: minor, rule_version: z.int(), target_ref: textOf(128) }),
    ({ wallet, me }, body) => {
      // The version is compared before anything is requested, so a client that read older rules
      // gets the stale failure and no withdrawal is made.
      if (wallet.assertRules().version !== body.rule_version) throw stale();
      return wallet.withdrawals.request(me, BigInt(body.amount_minor), body.target_ref);
    },
  );
  command('/withdrawals/:id/cancel', nothing, ({ wallet, me, id }) =>
    wallet.withdrawals.cancel(me, id),
  );
  command('/withdrawals/:id/refresh', nothing, ({ wallet, me, id }) =>
    wallet.withdrawals.refresh(me, id),
  );

  paymentRoutes(app, backend);
  walletSwitches(app, backend);
}
