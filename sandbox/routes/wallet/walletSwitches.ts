/*
 * Lets a developer or test bend the wallet world while it runs: account settings, rules and
 * prices, a rejected withdrawal, a gift, new matches. Each switch checks its body, turns account
 * keys into ids and changes the same world objects that the wallet routes read, so the next
 * request sees the effect.
 */
import { z } from 'zod';
import { Failure } from '../../answers';
import { accountOf, type Backend, type Routes } from '../../backend';
import { addSwitch } from '../../control';
import { sampleRules } from '../../world/wallet/catalog';
import { GRATEFUL } from '../../world/wallet/Gifts';

/**
 * A body without who acts on this sample account.
 */
const who = z.string().default('manivanh');
/**
 * Three states matter here: true, false, and absent, which leaves the setting as it is.
 */
const flag = z.boolean().optional();

export function walletSwitches(app: Routes, backend: Backend): void {
  const { world } = backend;
  const idOf = (key: string) => accountOf(backend, key).id;

  // Keys absent from the body are absent from change too, so they keep their value. who is split
  // off first, or it would end up among the settings.
  addSwitch(
    app,
    'wallet/account',
    z.strictObject({
      who,
      channel: z.enum(['card', 'simulated', 'none']).optional(),
      restricted: flag,
    }),
    ({ who, ...change }) => Object.assign(world.wallet.settingsOf(idOf(who)), change),
  );

  const terms = z.strictObject({
    rules: flag,
    inAppPayment: flag,
    withdrawals: flag,
    raisePrices: flag,
    coinsPerYuan: z.int().positive().optional(),
  });
  addSwitch(app, 'wallet/terms', terms, (body) => {
    const { wallet } = world;
    // Turning rules on when they already exist keeps the present ones, with whatever rate or
    // prices were set, instead of starting over from the sample.
    if (body.rules !== undefined)
      wallet.rules = body.rules ? (wallet.rules ?? sampleRules()) : null;
    // ?? and not ||, because false is a real choice that has to get through.
    wallet.inAppPayment = body.inAppPayment ?? wallet.inAppPayment;
    wallet.withdrawals.open = body.withdrawals ?? wallet.withdrawals.open;
    if (body.raisePrices) wallet.raisePrices();
    if (body.coinsPerYuan) wallet.setRate(body.coinsPerYuan);
  });

  addSwitch(
    app,
    'wallet/reject-withdrawal',
    z.strictObject({ who, reason: z.string().default('资料不符 · ຂໍ້ມູນບໍ່ກົງກັນ') }),
    (body) => {
      const { withdrawals } = world.wallet;
      // Takes the first withdrawal in list order that still waits; one in another state is passed
      // over.
      const waiting = withdrawals
        .of(idOf(body.who))
        .find(({ status }) => status === 'pending_review');
      if (!waiting) throw new Failure('NOT_FOUND', 'No withdrawal waits for its review.');
      return withdrawals.release(idOf(body.who), waiting.id, 'rejected', body.reason);
    },
  );

  addSwitch(app, 'wallet/qualify-invitation', z.strictObject({ who }), (body) =>
    world.referrals.qualifyNewest(idOf(body.who)),
  );

  addSwitch(
    app,
    'wallet/gift',
    z.strictObject({
      who,
      from: z.string().default(GRATEFUL),
      gift: z.string().optional(),
      quantity: z.int().min(1).max(99).optional(),
    }),
    (body) => world.wallet.gifts.treat(idOf(body.from), idOf(body.who), body.gift, body.quantity),
  );

  // With a person, or with so many sample people.
  addSwitch(
    app,
    'wallet/match',
    z.strictObject({ who, with: z.union([z.string(), z.int().positive()]) }),
    (body) => {
      const me = idOf(body.who);
      const visible = world.people
        .map(({ id }) => id)
        .filter((id) => id !== me && world.social.canSee(me, id));
      // A number takes that many from the front of the visible people, or all of them if there are
      // fewer. Text names one account and skips the visibility filter, so 3 means three people but
      // "3" means the account with that key.
      for (const other of typeof body.with === 'string'
        ? [idOf(body.with)]
        : visible.slice(0, body.with))
        world.wallet.match(me, other);
    },
  );
}
