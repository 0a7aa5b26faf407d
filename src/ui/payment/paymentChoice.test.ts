/*
 * Exercises the store without any interface: a test plays the sheet by calling `select` and
 * `exited` with the question's id. Ids count up from 1 in each new store, which is why the
 * literals 1 and 2 can stand for the current question and a foreign one.
 */
import { PaymentChoiceStore } from './paymentChoice';

const UNAVAILABLE = 'Payment selector unavailable';

/**
 * The empty listener stands for a mounted host; without a subscriber `choose` rejects.
 */
function hosted() {
  const store = new PaymentChoiceStore();
  store.subscribe(() => {});
  return store;
}

test('the first valid answer is handed back once the sheet has left', async () => {
  const store = hosted();
  const settled = jest.fn();
  const ask = () => void store.choose(['alipay', 'card']).then(settled);
  ask();
  // None of these three calls may count: the sheet is still visible, id 2 was not asked, and
  // `google_pay` was not offered.
  store.exited(1);
  store.select(2, 'card');
  store.select(1, 'google_pay');
  expect(store.snapshot()?.visible).toBe(true);

  store.select(1, 'card');
  store.select(1, 'alipay');
  store.exited(2);
  await Promise.resolve();
  expect(settled).not.toHaveBeenCalled();

  store.exited(1);
  expect(store.snapshot()).toBeNull();
  // Passing through an async function takes the result several microtasks, so the test waits for a
  // whole turn of the event loop.
  await new Promise(setImmediate);
  expect(settled.mock.calls).toEqual([['card']]);

  // A late event of the first sheet does not reach the second.
  ask();
  store.select(1, 'card');
  expect(store.snapshot()).toEqual({ id: 2, methods: ['alipay', 'card'], visible: true });
});

test.each<[string, (store: PaymentChoiceStore) => void]>([
  [
    'closed',
    (store) => {
      store.select(1, null);
      store.exited(1);
    },
  ],
  ['cancelled while open', (store) => store.cancel()],
  [
    'cancelled while leaving',
    (store) => {
      // A method already picked is dropped by the cancel, so the caller gets null and not `card`.
      store.select(1, 'card');
      store.cancel();
    },
  ],
])('%s: no method', async (_, end) => {
  const store = hosted();
  const choice = store.choose(['card']);
  end(store);
  await expect(choice).resolves.toBeNull();
});

test('refuses at once when nobody can be asked', async () => {
  await expect(new PaymentChoiceStore().choose(['card'])).rejects.toThrow(UNAVAILABLE);
  const store = hosted();
  await expect(store.choose([])).rejects.toThrow(UNAVAILABLE);
  const first = store.choose(['card']);
  await expect(store.choose(['alipay'])).rejects.toThrow(UNAVAILABLE);
  store.select(1, 'card');
  // An answered question still blocks a new one until its sheet has left.
  await expect(store.choose(['alipay'])).rejects.toThrow(UNAVAILABLE);
  store.exited(1);
  await expect(first).resolves.toBe('card');
});
