import { readAppConfig } from '../../core/config/appConfig';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { appScheme } from '../../navigation/links/appScheme';
import { onIncomingLink } from '../../platform/links';
import { paymentSdk } from '../../platform/paymentSdk';
import { paymentChoice } from '../../ui/payment/paymentChoice';
import { createNativePayment } from './nativePayment';
import { createOrderPayment } from './orderPayment';

export const payWithStripe = createOrderPayment(
  createNativePayment({
    sdk: paymentSdk,
    scheme: () => appScheme(readAppConfig().appEnv),
    onIncomingLink,
  }),
  paymentChoice.choose,
  () => {
    const visit = feedbackStore.captureScope();
    return () => feedbackStore.isValid(visit);
  },
);
