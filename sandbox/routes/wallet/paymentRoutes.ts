/*
 * Answers the app's questions about paying by card and plays the payment service's part for the
 * window. An order's open intent hands out a client secret, and the switch at the end later finds
 * the order by that secret, so both sides work on the same order state in the wallet world.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import type { PaymentIntent } from '../../../src/platform/paymentTypes';
import type {
  PaymentCapabilities,
  PaymentOptions,
  PaymentSession,
} from '../../../src/wallet/api/records';
import { bodyOf, ok } from '../../answers';
import { type Backend, callerOf, type Routes } from '../../backend';
import { addSwitch } from '../../control';

const COMMERCE = '/api/v1/commerce';

/** The card channel, and the stand-in for the payment service that the browser's window talks to. */
export function paymentRoutes(app: Routes, backend: Backend): void {
  const { world } = backend;
  const me = (c: Context) => callerOf(backend, c).account.id;

  app.get(`${COMMERCE}/stripe/capabilities`, (c) => {
    const enabled = world.wallet.settingsOf(me(c)).channel === 'card';
    return ok(c, { enabled, environment: enabled ? 'test' : 'live' } satisfies PaymentCapabilities);
  });

  app.get(`${COMMERCE}/stripe/orders/:id/payment-options`, (c) => {
    const { currency } = world.wallet.orders.find(me(c), c.req.param('id'));
    return ok(c, {
      native_enabled: world.wallet.inAppPayment,
      currency,
      environment: 'test',
    } satisfies PaymentOptions);
  });

  app.post(`${COMMERCE}/stripe/orders/:id/payment-method`, async (c) => {
    const [owner, id] = [me(c), c.req.param('id')];
    // The body is checked for its shape; either method leads to the same session.
    await bodyOf(c, z.strictObject({ method: z.enum(['alipay', 'card']) }));
    // Without an intent to pay, the session is closed and carries the order, so the client can
    // show how it stands.
    const intent = world.wallet.orders.openIntent(owner, id);
    const session: PaymentSession = intent
      ? {
          state: 'ready',
          flow: 'native',
          environment: 'test',
          publishable_key: 'pk_test_sandbox',
          payment_intent_client_secret: intent.secret,
        }
      : { state: 'closed', order: world.wallet.orders.find(owner, id) };
    return ok(c, session);
  });

  // Both channels refresh through the same order logic; they differ in nothing but the path.
  for (const channel of ['stripe', 'alipay']) {
    app.post(`${COMMERCE}/${channel}/orders/:id/refresh`, (c) =>
      ok(c, world.wallet.orders.refresh(me(c), c.req.param('id'))),
    );
  }

  const act = z.strictObject({
    secret: z.string(),
    act: z.enum(['retrieve', 'pay', 'challenge', 'process', 'decline']),
  });
  // No account is looked up here: the secret alone selects the order. The amount stays in minor
  // units, so a total of 1990 is reported as 1990, and an order without a currency is reported as
  // cny.
  addSwitch(app, 'payments', act, (body): PaymentIntent => {
    const { status, order } = world.wallet.orders.act(body.secret, body.act);
    return {
      status,
      livemode: false,
      amount: Number(order.total_minor),
      currency: (order.currency ?? 'CNY').toLowerCase(),
    };
  });
}
