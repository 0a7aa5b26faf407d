/** How the SDK's window closed. "returned" is no proof of payment, and "failed" none against it. */
export type PaymentOutcome = 'returned' | 'cancelled' | 'failed';

export interface PaymentIntent {
  status: string;
  livemode: boolean;
  /**
   * The browser twin divides this by 100 for display: 1250 reads as 12.50.
   */
  amount: number;
  currency: string;
}

interface GooglePaySetting {
  testEnv: boolean;
  existingPaymentMethodRequired: boolean;
}

export interface PaymentSdk {
  /**
   * Comes before the payment calls. The browser twin rejects here outside a trial build.
   */
  initialise(publishableKey: string, urlScheme: string): Promise<void>;
  isGooglePayAvailable(setting: GooglePaySetting): Promise<boolean>;
  /**
   * Null when the intent could not be had; the reason is not passed on.
   */
  retrieveIntent(secret: string): Promise<PaymentIntent | null>;
  handleNextAction(secret: string, returnUrl: string): Promise<PaymentOutcome>;
  confirmAlipay(secret: string): Promise<PaymentOutcome>;
  presentCardSheet(
    secret: string,
    sheet: { merchantName: string; amount: number; currency: string; returnUrl: string },
  ): Promise<PaymentOutcome>;
  confirmGooglePay(
    secret: string,
    payment: GooglePaySetting & {
      merchantName: string;
      merchantCountryCode: string;
      currencyCode: string;
    },
  ): Promise<PaymentOutcome>;
  /**
   * On the phone the address goes on to the SDK; in the browser nothing happens.
   */
  handleReturnUrl(url: string): Promise<void>;
}
