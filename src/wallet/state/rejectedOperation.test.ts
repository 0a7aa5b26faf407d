import { ConflictError } from '../../core/errors/appError';
import { rejectedOperation } from './rejectedOperation';
import { createWalletStore } from './walletState';

test('a refund that was asked for before a restart is known once its repeat is refused', async () => {
  const wallet = () => createWalletStore('refundRequest', () => true);
  const store = wallet();
  await rejectedOperation(store)(
    new ConflictError(undefined, { code: 'CONFLICT' }),
    'order-7-refund',
    {},
  );
  expect(store.getSnapshot()).toMatchObject({
    view: 'orders',
    record: { kind: 'order', id: '7' },
    refundsRequested: ['7'],
  });
  expect(wallet().getSnapshot().refundsRequested).toEqual(['7']);
});
