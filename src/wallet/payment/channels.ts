import { UnknownError } from '../../core/errors/appError';
import { pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import { accountMap } from '../../startup/auth/accountMap';
import { objectOf, recordOf } from '../api/answers';
import {
  isPaymentUnderWay,
  type PaymentCapabilities,
  type PaymentOptions,
  type PaymentSession,
  type WalletOrder,
} from '../api/records';

const COMMERCE = '/api/v1/commerce';

const orderPath = (channel: string, id: string) =>
  `${COMMERCE}/${channel}/orders/${pathSegment(id)}`;

const refreshAt = async (channel: string, id: string) =>
  recordOf<WalletOrder>(await httpClient.post(`${orderPath(channel, id)}/refresh`, {}));

export const supportsStripe = (): boolean => true;

export const stripeCapabilities = async () =>
  objectOf<PaymentCapabilities>(await httpClient.get(`${COMMERCE}/stripe/capabilities`));

export const paymentOptions = async (id: string) =>
  objectOf<PaymentOptions>(await httpClient.get(`${orderPath('stripe', id)}/payment-options`));

export const openPaymentSession = async (id: string, method: 'alipay' | 'card') =>
  objectOf<PaymentSession>(
    await httpClient.post(`${orderPath('stripe', id)}/payment-method`, { method }),
  );

export const refreshAlipay = (id: string): Promise<WalletOrder> => refreshAt('alipay', id);

/** By order, what the backend says of a payment whose window has called it made: only a change is news. */
const expectedPaid = accountMap<string | undefined>();

export const expectPaid = (id: string): void => void expectedPaid.set(id, undefined);

function awaitsNews(id: string, order: WalletOrder): boolean {
  const { status, payment_status: now } = order;
  if (!expectedPaid.has(id)) return false;
  // An earlier attempt may have been declined, which is still what it says.
  const before = expectedPaid.get(id) ?? now;
  const waits = status === 'pending_payment' && !isPaymentUnderWay(order) && now === before;
  if (waits) expectedPaid.set(id, before);
  else expectedPaid.delete(id);
  return waits;
}

/** Fails with an open outcome as long as the backend has not heard of a payment that was made. */
export async function refreshPayment({
  id,
  provider,
}: Pick<WalletOrder, 'id' | 'provider'>): Promise<WalletOrder> {
  if (provider !== 'alipay' && provider !== 'stripe')
    throw new Error('订单支付渠道不可用。 / ຊ່ອງທາງຈ່າຍບໍ່ພ້ອມ.');
  const order = await refreshAt(provider, id);
  if (awaitsNews(id, order)) throw new UnknownError(undefined, { code: 'COMMERCE_RESULT_UNKNOWN' });
  return order;
}
