// The payment service's window, which a person fills in over the app.
import { background, emit, foreground } from '../events';
import { device, outside, time } from '../outside';

interface Intent {
  readonly status: string;
}

/** The sandbox stands in for the service. */
const tell = (secret: string, act: string) =>
  new Promise<Intent | null>((done) => {
    const request = {
      method: 'POST',
      url: 'https://api.quorvelin.example/__sandbox/payments',
      headers: {},
      body: JSON.stringify({ secret, act }),
    };
    outside.send(request, (answer) =>
      done(answer?.status === 200 ? JSON.parse(outside.toText(answer.body)).data : null),
    );
  });

let handOver: (secret: string) => void = () => {};

/** Once a card is filled in, the app is asked for the secret of what is to be paid. */
async function pay(): Promise<object> {
  const secret = new Promise<string>((done) => {
    handOver = done;
  });
  emit('onConfirmHandlerCallback', { paymentMethod: {}, shouldSavePaymentMethod: false });
  return (await tell(await secret, 'pay')) ? {} : { error: { code: 'Failed' } };
}

export const payments = {
  StripeSdk: {
    getConstants: () => ({ API_VERSIONS: { CORE: '', ISSUING: '' } }),
    initialise: () => null,
    async retrievePaymentIntent(secret: string) {
      const paymentIntent = await tell(secret, 'retrieve');
      return paymentIntent ? { paymentIntent } : { error: { code: 'Unknown' } };
    },
    isPlatformPaySupported: () => false,
    initPaymentSheet: () => ({}),
    intentCreationCallback: ({ clientSecret }: { clientSecret: string }) => handOver(clientSecret),
    async presentPaymentSheet() {
      background();
      await new Promise<void>((done) => {
        time.schedule(done, device.thinkingMs);
      });
      const result = device.paysByCard ? await pay() : { error: { code: 'Canceled' } };
      foreground();
      return result;
    },
  },
  OnrampSdk: { initialise: () => null },
};
