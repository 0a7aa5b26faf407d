import { UnknownError } from '../../core/errors/appError';
import { createLogger } from '../../core/logging/logger';
import { isPaymentUnderWay, type WalletOrder } from '../api/records';
import { expectPaid, openPaymentSession, paymentOptions, refreshPayment } from './channels';
import type { NativePayment } from './nativePayment';

const NOT_IN_APP = 'App 内支付暂不可用。 / ການຈ່າຍໃນແອັບຍັງບໍ່ພ້ອມ.';

const log = createLogger('payment');

type Choose = (methods: readonly string[]) => Promise<string | null>;
/** Answers a check whether the person is still where they were when it was made. */
type Attend = () => () => boolean;

/** Pays one order at a time. Only the refreshed order says whether it is paid. */
export function createOrderPayment(native: NativePayment, choose: Choose, attend: Attend) {
  let running: { id: string; result: Promise<WalletOrder> } | null = null;

  async function chooseMethod(id: string, isAttended: () => boolean): Promise<string | null> {
    const { native_enabled, currency, environment } = await paymentOptions(id);
    if (!native_enabled) throw new Error(NOT_IN_APP);
    if (currency !== 'CNY' && currency !== 'LAK')
      throw new Error('订单币种不可用。 / ສະກຸນເງິນບໍ່ຮອງຮັບ.');
    const methods = currency === 'CNY' ? ['alipay', 'card'] : ['card'];
    const wallet = await native.nativeWalletMethod(environment);
    if (wallet) methods.push(wallet);
    if (!isAttended()) return null;
    return methods.length === 1 ? 'card' : choose(methods);
  }

  async function pay(id: string): Promise<WalletOrder> {
    const refresh = () => refreshPayment({ id, provider: 'stripe' });
    const isAttended = attend();
    const method = await chooseMethod(id, isAttended);
    if (method === null) return refresh();
    const session = await openPaymentSession(id, method === 'alipay' ? 'alipay' : 'card');
    if (session.state !== 'ready') return session.order?.id ? session.order : refresh();
    if (session.flow !== 'native') throw new Error(NOT_IN_APP);
    // Over another screen nobody would know what they are asked to pay for.
    if (!isAttended()) return refresh();

    const outcome = await native.presentNativePayment(session, method).catch((error: unknown) => {
      // The name alone: a message of the SDK may quote the client secret.
      log.warn('The payment could not be presented', {
        error: error instanceof Error && error.name,
      });
      return 'failed';
    });
    if (outcome === 'returned') expectPaid(id);
    // Money may have moved: a refusal to read the order says nothing about that.
    const order = await refresh().catch((cause: unknown) => {
      throw new UnknownError(undefined, { code: 'COMMERCE_RESULT_UNKNOWN', cause });
    });
    if (
      outcome !== 'failed' ||
      order.status === 'paid' ||
      order.status === 'refunded' ||
      isPaymentUnderWay(order)
    )
      return order;
    throw new Error(
      '付款未完成，订单已保留，可在订单记录中继续付款。 / ຍັງຈ່າຍບໍ່ສຳເລັດ ສາມາດຈ່າຍຕໍ່ໃນຄຳສັ່ງ.',
    );
  }

  return (id: string): Promise<WalletOrder> => {
    if (running && running.id !== id)
      return Promise.reject(new Error('请先完成当前付款。 / ກະລຸນາສຳເລັດການຈ່າຍປັດຈຸບັນ.'));
    running ??= {
      id,
      result: pay(id).finally(() => {
        running = null;
      }),
    };
    return running.result;
  };
}
