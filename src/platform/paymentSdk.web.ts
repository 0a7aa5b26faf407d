// Stands in for the payment SDK while the app is tried out in a browser. It asks for no card and
// talks to nobody but the sandbox's stand-in for the payment service.
import type { PaymentIntent, PaymentOutcome, PaymentSdk } from './paymentTypes';
import { isTrialBuild } from './trialSwitches';
import { element, showTrialWindow, trialButton } from './trialWindow';

/**
 * The keys do double duty: they are the answers of the window's buttons and, except for 'cancel',
 * the `act` that the sandbox is told.
 */
const CHOICES = {
  pay: '支付 · ຈ່າຍ',
  challenge: '验证后支付 · ຢືນຢັນກ່ອນຈ່າຍ',
  process: '保持处理中 · ລໍດຳເນີນ',
  decline: '拒绝付款 · ປະຕິເສດ',
  cancel: '取消 · ຍົກເລີກ',
} as const;

type Choice = keyof typeof CHOICES;

async function tell(
  secret: string,
  act: Exclude<Choice, 'cancel'> | 'retrieve',
): Promise<PaymentIntent | null> {
  const response = await fetch('/__sandbox/payments', {
    method: 'POST',
    body: JSON.stringify({ secret, act }),
  });
  // A refusal by the sandbox becomes null, whereas a request that fails on the way rejects.
  return response.ok ? (await response.json()).data : null;
}

async function present(secret: string, title: string, choices: Choice[]): Promise<PaymentOutcome> {
  const intent = await tell(secret, 'retrieve');
  if (!intent) return 'failed';
  // The amount counts hundredths, so 150000 is shown as 1,500.00.
  const price = (intent.amount / 100).toLocaleString('en-US', { minimumFractionDigits: 2 });
  const answer = await showTrialWindow(title, [
    element('span', { textContent: `${intent.currency.toUpperCase()} ${price}` }, 'font-size:28px'),
    element(
      'span',
      { textContent: '试用环境，不会扣款。 ບ່ອນທົດລອງ ບໍ່ເກັບເງິນ.' },
      'color:#5f6368;line-height:1.6',
    ),
    ...choices.map((choice) => trialButton(CHOICES[choice], choice, choice === 'pay')),
  ]).answer;
  // An answer that is none of the offered choices counts as a cancellation.
  const choice = choices.find((each) => each === answer) ?? 'cancel';
  if (choice === 'cancel') return 'cancelled';
  // The sandbox is told first, so it hears of a declined payment too, although the outcome is
  // 'failed' either way.
  if (!(await tell(secret, choice)) || choice === 'decline') return 'failed';
  // A challenge opens a second window. That one does not offer 'challenge' again, so this goes no
  // deeper than one round.
  return choice === 'challenge' ? verify(secret) : 'returned';
}

/**
 * Serves both the second step of a challenge and `handleNextAction`, whose return address is
 * ignored here.
 */
const verify = (secret: string) => present(secret, '验证 · ຢືນຢັນ', ['pay', 'decline', 'cancel']);

const payBy = (title: string) => (secret: string) =>
  present(secret, title, ['pay', 'challenge', 'process', 'decline', 'cancel']);

export const paymentSdk: PaymentSdk = {
  // Rejects outside a trial build, so a caller that awaits this first gets no further there.
  async initialise() {
    if (!isTrialBuild()) throw new Error('A browser cannot pay.');
  },
  isGooglePayAvailable: async () => true,
  retrieveIntent: (secret) => tell(secret, 'retrieve'),
  handleNextAction: verify,
  confirmAlipay: payBy('Alipay'),
  presentCardSheet: payBy('银行卡 · ບັດທະນາຄານ'),
  confirmGooglePay: payBy('Google Pay'),
  handleReturnUrl: async () => {},
};
