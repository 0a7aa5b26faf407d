/*
 * Drives the alert dialog the way a screen does: a small component obtains the alert functions
 * from the hook, and the host beside it shows what they put into the shared store. The tests then
 * press buttons or send the modal's close request and look at what remains on screen. The last
 * test mounts no host and reads the feedback store directly.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { Phone } from '../../design/testing';
import { type ConfirmationButton, confirmationStore } from './confirmationStore';
import { FeedbackAlertHost } from './FeedbackAlertHost';
import { type FeedbackAlert, useFeedbackAlert } from './useFeedbackAlert';

/**
 * Set on each render of `Screen`, so it can be used only after a test has rendered it.
 */
let feedback: FeedbackAlert;
function Screen() {
  feedback = useFeedbackAlert();
  return null;
}

async function ask(buttons?: ConfirmationButton[]) {
  render(
    <Phone>
      <Screen />
      <FeedbackAlertHost />
    </Phone>,
  );
  // The async `act` lets effects and state updates settle, so the dialog is there when `ask`
  // returns.
  await act(async () => feedback.alert('退出？', '', buttons));
}
const isOpen = () => screen.queryByTestId('feedback-alert-dialog') !== null;

// The store is a single module-wide instance. A question left open would otherwise head the queue
// in the next test.
afterEach(() => act(() => confirmationStore.clear()));

test.each([
  ['presses the cancel button', [{ text: 'go' }, { text: 'stay', style: 'cancel' }], ['stay']],
  ['closes a question without one', [{ text: 'go' }], []],
] as const)('back %s', async (_name, given, expected) => {
  const pressed: string[] = [];
  // Each button records its own text, so the list shows which handler ran, and stays empty if the
  // dialog merely closed.
  await ask(given.map((button) => ({ ...button, onPress: () => pressed.push(button.text) })));
  await act(async () => {
    fireEvent(screen.getByTestId('feedback-alert-dialog'), 'requestClose');
  });
  expect(pressed).toEqual(expected);
  expect(isOpen()).toBe(false);
});

test('a plain message closes with its one button', async () => {
  await ask();
  await act(async () => {
    fireEvent.press(screen.getByRole('button', { name: '关闭提示' }));
  });
  expect(isOpen()).toBe(false);
});

test('a failed action keeps the question, and back waits for a running one', async () => {
  // Replaced by the promise's own `reject` once the button is pressed; until then calling it does
  // nothing.
  let fail = () => {};
  const onPress = () => new Promise<void>((_resolve, reject) => (fail = reject));
  await ask([{ text: '退出', style: 'destructive', onPress }]);
  const leave = () => screen.getByRole('button', { name: '退出' });
  await act(async () => {
    fireEvent.press(leave());
  });
  expect(leave()).toBeDisabled();
  fireEvent(screen.getByTestId('feedback-alert-dialog'), 'requestClose');
  expect(isOpen()).toBe(true);
  await act(async () => fail());
  expect(screen.getByText('操作未完成，请重试')).toBeOnTheScreen();
  expect(leave()).toBeEnabled();
});

test('a success does not wait behind the failure that came before it', () => {
  render(
    <Phone>
      <Screen />
    </Phone>,
  );
  act(() => feedback.error('动态码不正确'));
  act(() => feedback.success('已完成'));
  const { active, queue } = feedbackStore.getSnapshot();
  // `success` closes the remembered error before it speaks, so its message is the only one left,
  // active or queued.
  expect([active, ...queue].map((item) => item?.message)).toEqual(['已完成']);
  act(() => feedbackStore.clear());
});
