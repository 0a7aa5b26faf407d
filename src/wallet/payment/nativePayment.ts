import { logFailure } from '../../core/logging/logger';
import type { PaymentIntent, PaymentOutcome, PaymentSdk } from '../../platform/paymentTypes';
import type { PaymentSession } from '../api/records';

const MERCHANT = 'Quorvelin';
const CLIENT_SECRET = /^pi_[A-Za-z0-9]+_secret_[A-Za-z0-9]+$/;

interface NativePaymentPorts {
  sdk: PaymentSdk;
  scheme: () => string;
  onIncomingLink: (listener: (url: string) => void) => () => void;
}

const isEnvironment = (value: unknown) => value === 'test' || value === 'live';

const googlePayIn = (environment: string) => ({
  testEnv: environment === 'test',
  existingPaymentMethodRequired: environment === 'live',
});

/** Shows a payment through the SDK. Its outcome says how the window closed, never whether money moved. */
export function createNativePayment({ sdk, scheme, onIncomingLink }: NativePaymentPorts) {
  let initialisedFor: string | null = null;

  async function nativeWalletMethod(environment: string): Promise<'google_pay' | null> {
    if (!isEnvironment(environment) || environment !== initialisedFor) return null;
    const available = await sdk.isGooglePayAvailable(googlePayIn(environment)).catch(() => false);
    return available ? 'google_pay' : null;
  }

  async function confirm(
    { amount, currency: code }: PaymentIntent,
    method: string,
    { secret, environment, returnUrl }: Record<'secret' | 'environment' | 'returnUrl', string>,
  ): Promise<PaymentOutcome> {
    const currency = code.toLowerCase();
    if (!Number.isSafeInteger(amount) || amount <= 0 || !['cny', 'lak'].includes(currency))
      return 'failed';
    if (method === 'alipay' && currency === 'cny') return sdk.confirmAlipay(secret);
    if (method === 'card')
      return sdk.presentCardSheet(secret, { merchantName: MERCHANT, amount, currency, returnUrl });
    if (method !== 'google_pay' || !(await nativeWalletMethod(environment))) return 'failed';
    return sdk.confirmGooglePay(secret, {
      ...googlePayIn(environment),
      merchantName: MERCHANT,
      merchantCountryCode: 'HK',
      currencyCode: currency.toUpperCase(),
    });
  }

  async function presentNativePayment(
    session: PaymentSession,
    method: string,
  ): Promise<PaymentOutcome> {
    const {
      environment = '',
      publishable_key: key,
      payment_intent_client_secret: secret = '',
    } = session;
    if (
      !isEnvironment(environment) ||
      !key?.startsWith(`pk_${environment}_`) ||
      !CLIENT_SECRET.test(secret)
    ) {
      throw new Error('支付配置无效。 / ການຕັ້ງຄ່າຈ່າຍບໍ່ຖືກຕ້ອງ.');
    }
    initialisedFor = null;
    await sdk.initialise(key, scheme());
    initialisedFor = environment;

    const returnUrl = `${scheme()}://stripe-redirect`;
    const returns = [returnUrl, `${scheme()}://safepay`];
    const stopListening = onIncomingLink((url) => {
      // A link that the SDK refuses changes nothing: the refreshed order tells how it ended.
      if (returns.includes(url.split('?')[0] ?? '')) sdk.handleReturnUrl(url).catch(logFailure);
    });
    try {
      const intent = await sdk.retrieveIntent(secret);
      if (!intent || intent.livemode !== (environment === 'live')) return 'failed';
      if (['Succeeded', 'Processing', 'RequiresCapture'].includes(intent.status)) return 'returned';
      if (intent.status === 'Canceled') return 'cancelled';
      if (intent.status === 'RequiresAction') return await sdk.handleNextAction(secret, returnUrl);
      return await confirm(intent, method, { secret, environment, returnUrl });
    } finally {
      stopListening();
    }
  }

  return { nativeWalletMethod, presentNativePayment };
}

export type NativePayment = ReturnType<typeof createNativePayment>;
