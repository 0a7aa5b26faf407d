import { connectSandbox } from '../../../sandbox/testing';
import type { PaymentOutcome, PaymentSdk } from '../../platform/paymentTypes';
import { unknownResult } from '../money/money';
import { refreshPayment } from './channels';
import { createNativePayment } from './nativePayment';
import { createOrderPayment } from './orderPayment';

function shop(outcome: PaymentOutcome, moneyIsTaken: boolean, livemode = false) {
  const { sandbox, account } = connectSandbox();
  const { orders } = sandbox.world.wallet;
  const links = new Set<(url: string) => void>();
  const present = jest.fn(async (secret: string) => {
    for (const hear of links)
      for (const url of ['pivra://safepay?a=1', 'pivra://wallet']) hear(url);
    if (moneyIsTaken) orders.act(secret, 'pay');
    return outcome;
  });
  const sdk = {
    initialise: async () => {},
    isGooglePayAvailable: async () => true,
    retrieveIntent: async () => ({
      status: 'RequiresPaymentMethod',
      livemode,
      amount: 600,
      currency: 'CNY',
    }),
    handleNextAction: present,
    confirmAlipay: present,
    presentCardSheet: present,
    confirmGooglePay: present,
    handleReturnUrl: jest.fn(async (_url: string) => {}),
  } satisfies PaymentSdk;
  const choose = jest.fn(async (_methods: readonly string[]) => 'card');
  let isAttended = true;
  const onIncomingLink = (hear: (url: string) => void) => {
    links.add(hear);
    return () => links.delete(hear);
  };
  const pay = createOrderPayment(
    createNativePayment({ sdk, scheme: () => 'pivra', onIncomingLink }),
    choose,
    () => () => isAttended,
  );
  return {
    sandbox,
    leave: () => {
      isAttended = false;
    },
    orders,
    account,
    pay,
    choose,
    present,
    sdk,
    links,
    order: (pack = 'small') => orders.create(account.id, pack, 1).id,
  };
}

test.each([
  ['returned', true, 'paid'],
  ['failed', true, 'paid'],
  ['cancelled', false, 'pending_payment'],
  ['failed', false, '付款未完成'],
] as const)('the window says %s, money taken %s: %s', async (outcome, taken, result) => {
  const { pay, order, sdk, links } = shop(outcome, taken);
  expect(await pay(order()).then(({ status }) => status, String)).toContain(result);
  expect(sdk.handleReturnUrl.mock.calls).toEqual([['pivra://safepay?a=1']]);
  expect(links.size).toBe(0);
});

test('an order that cannot be read after the window leaves the outcome open', async () => {
  const { pay, order, sandbox } = shop('returned', true);
  const id = order();
  const refresh = { path: `/api/v1/commerce/stripe/orders/${id}/refresh` };
  sandbox.switches.add({ ...refresh, answer: { status: 429, code: 'RATE_LIMITED' } });
  expect(unknownResult(await pay(id).catch((error) => error))).toBe(true);
});

test.each(['cancelled', 'declined'])(
  'what the window calls paid stays open until the backend has heard that it was %s',
  async (end) => {
    const { pay, order, present, orders, account } = shop('returned', false);
    const id = order();
    const ask = () => refreshPayment({ id, provider: 'stripe' });
    for (const send of [() => pay(id), ask])
      expect(unknownResult(await send().catch((error) => error))).toBe(true);
    if (end === 'cancelled') orders.cancel(account.id, id);
    else orders.act(present.mock.calls[0]?.[0] ?? '', 'decline');
    expect(await ask()).toMatchObject({ id });
  },
);

test('whoever has left the order is asked for no payment elsewhere', async () => {
  const { pay, order, leave, choose, present } = shop('returned', true);
  choose.mockImplementationOnce(async () => {
    leave();
    return 'card';
  });
  for (const id of [order(), order()]) expect((await pay(id)).status).toBe('pending_payment');
  expect(choose).toHaveBeenCalledTimes(1);
  expect(present).not.toHaveBeenCalled();
});

test('a live payment in a test session is never shown', async () => {
  const { pay, order, present } = shop('returned', true, true);
  await expect(pay(order())).rejects.toThrow('付款未完成');
  expect(present).not.toHaveBeenCalled();
});

test('one payment at a time; kip need no choice, and Google Pay comes after the first', async () => {
  const { pay, order, choose } = shop('cancelled', false);
  const kip = order('kip');
  const first = pay(kip);
  expect(pay(kip)).toBe(first);
  await expect(pay(order())).rejects.toThrow('请先完成当前付款');
  await first;
  await pay(order());
  expect(choose.mock.calls).toEqual([[['alipay', 'card', 'google_pay']]]);
});
