/*
 * Puts the native Stripe module behind the `PaymentSdk` interface. The methods fetch the module
 * through `stripe()`, and the paying ones pass its answer through `outcomeOf`, which reduces it to
 * three outcomes. An error that the SDK returns becomes an outcome or null, while a thrown one,
 * such as a module that cannot be loaded, rejects the method's promise.
 */
import type { PaymentOutcome, PaymentSdk } from './paymentTypes';

// Loaded at the first payment: it is large, and throws where its native side is missing.
const stripe = (): typeof import('@stripe/stripe-react-native') =>
  require('@stripe/stripe-react-native');

/**
 * Only the code 'Canceled' counts as the person's own choice; an error with another code, say
 * 'Failed', gives 'failed'.
 */
function outcomeOf({ error }: { error?: { code: string } | undefined }): PaymentOutcome {
  if (!error) return 'returned';
  return error.code === 'Canceled' ? 'cancelled' : 'failed';
}

export const paymentSdk: PaymentSdk = {
  initialise: async (publishableKey, urlScheme) =>
    stripe().initStripe({ publishableKey, urlScheme }),

  isGooglePayAvailable: async (googlePay) => stripe().isPlatformPaySupported({ googlePay }),

  async retrieveIntent(secret) {
    const { error, paymentIntent } = await stripe().retrievePaymentIntent(secret);
    // An error and an absent intent both end as null, so the caller cannot tell them apart.
    return error ? null : (paymentIntent ?? null);
  },

  handleNextAction: async (secret, returnUrl) =>
    outcomeOf(await stripe().handleNextAction(secret, returnUrl)),

  confirmAlipay: async (secret) =>
    outcomeOf(await stripe().confirmPayment(secret, { paymentMethodType: 'Alipay' })),

  async presentCardSheet(clientSecret, { merchantName, amount, currency, returnUrl }) {
    const { initPaymentSheet, presentPaymentSheet, PaymentSheet } = stripe();
    const { error } = await initPaymentSheet({
      merchantDisplayName: merchantName,
      intentConfiguration: {
        mode: { amount, currencyCode: currency },
        paymentMethodTypes: ['card'],
        // The sheet is set up from amount and currency, without the secret. The secret of the
        // existing intent is handed over here, once the person confirms.
        confirmHandler: (_method, _save, answer) => answer({ clientSecret }),
      },
      returnURL: returnUrl,
      allowsDelayedPaymentMethods: false,
      link: { display: PaymentSheet.LinkDisplay.NEVER },
      billingDetailsCollectionConfiguration: {
        email: PaymentSheet.CollectionMode.NEVER,
        phone: PaymentSheet.CollectionMode.NEVER,
      },
    });
    // A sheet that could not be set up is not presented.
    return error ? 'failed' : outcomeOf(await presentPaymentSheet());
  },

  confirmGooglePay: async (secret, googlePay) =>
    outcomeOf(await stripe().confirmPlatformPayPayment(secret, { googlePay })),

  async handleReturnUrl(url) {
    await stripe().handleURLCallback(url);
  },
};
