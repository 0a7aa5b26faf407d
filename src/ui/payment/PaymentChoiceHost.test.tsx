/*
 * Drives the mounted chooser through the shared `paymentChoice` store and checks what the asking
 * promise resolves to. The host has to be rendered before a question is asked, because `choose`
 * rejects while nothing is subscribed. That store is one module-wide instance, so a question left
 * open in one case would make the next `choose` fail.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Modal } from 'react-native';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { Phone } from '../../design/testing';
import { PaymentChoiceHost } from './PaymentChoiceHost';
import { paymentChoice } from './paymentChoice';

// Without a platform button the wallet row falls back to the plain control, which carries the same
// `payment-choice-wallet` test id.
jest.mock('../../platform/walletButton', () => ({ platformWalletButton: () => null }));

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

const showHost = () =>
  render(
    <Phone>
      <PaymentChoiceHost />
    </Phone>,
  );
const ask = async (methods: string[]) => {
  // The promise is handed to a mock instead of being awaited, since it stays pending until the
  // test itself answers.
  const answered = jest.fn();
  await act(async () => void paymentChoice.choose(methods).then(answered));
  return answered;
};

beforeEach(() => feedbackStore.setForeground(true));

test.each<[string, string | null, () => void]>([
  ['银行卡', 'card', () => fireEvent.press(screen.getByRole('button', { name: '银行卡' }))],
  ['Google Pay', 'google_pay', () => fireEvent.press(screen.getByTestId('payment-choice-wallet'))],
  ['the cross', null, () => fireEvent.press(screen.getByRole('button', { name: '关闭弹窗' }))],
  ['the back button', null, () => screen.UNSAFE_getByType(Modal).props.onRequestClose()],
])('%s answers %p and clears the screen', async (_, method, press) => {
  showHost();
  const answered = await ask(['alipay', 'card', 'google_pay']);
  await act(async () => press());
  // One call with one argument: this checks the value and also that the promise was fulfilled.
  expect(answered.mock.calls).toEqual([[method]]);
  expect(screen.queryByTestId('payment-choice')).toBeNull();
});

// Nothing is pressed here. The host's effect cleanup cancels the question, so null arrives without
// the sheet reporting its exit.
test.each<[string, (host: ReturnType<typeof showHost>) => void]>([
  ['a host that leaves', ({ unmount }) => unmount()],
  ['another account', () => feedbackStore.setOwner('next')],
  ['another screen', () => feedbackStore.setRoute('next')],
])('%s ends the question without a method', async (_, end) => {
  const host = showHost();
  const answered = await ask(['alipay', 'card']);
  await act(async () => end(host));
  expect(answered.mock.calls).toEqual([[null]]);
});
