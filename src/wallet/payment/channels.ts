import { pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import { objectOf, recordOf } from '../api/answers';
import type {
  PaymentCapabilities,
  PaymentOptions,
  PaymentSession,
  WalletOrder,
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

export async function refreshPayment({
  id,
  provider,
}: Pick<WalletOrder, 'id' | 'provider'>): Promise<WalletOrder> {
  if (provider === 'alipay' || provider === 'stripe') return refreshAt(provider, id);
  throw new Error('订单支付渠道不可用。 / ຊ່ອງທາງຈ່າຍບໍ່ພ້ອມ.');
}
