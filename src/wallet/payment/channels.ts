import { UnknownError } from '../../core/errors/appError';
import { pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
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

/** Orders that the payment's window has called paid, and the backend not yet. */
const expectedPaid = new Set<string>();

export const expectPaid = (id: string): void => void expectedPaid.add(id);

/** Fails with an open outcome as long as the backend has not heard of a payment that was made. */
export async function refreshPayment({
  id,
  provider,
}: Pick<WalletOrder, 'id' | 'provider'>): Promise<WalletOrder> {
  if (provider !== 'alipay' && provider !== 'stripe')
    throw new Error('订单支付渠道不可用。 / ຊ່ອງທາງຈ່າຍບໍ່ພ້ອມ.');
  const order = await refreshAt(provider, id);
  if (order.status !== 'pending_payment' || isPaymentUnderWay(order)) expectedPaid.delete(id);
  if (expectedPaid.has(id)) throw new UnknownError(undefined, { code: 'COMMERCE_RESULT_UNKNOWN' });
  return order;
}
