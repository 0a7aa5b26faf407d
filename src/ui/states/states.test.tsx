/*
 * Draws the state components under a real theme and checks them over time, with fake timers and a
 * connectivity set by hand. `show` draws and settles what is due at once, `pass` moves the clock,
 * and `connect` changes the network. Together they let a test stop one millisecond before a delay
 * ends and then step over it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { ActivityIndicator } from 'react-native';
import { NetworkError, TimeoutError } from '../../core/errors/appError';
import { networkState } from '../../core/network/networkState';
import { DEFAULT_THEME_ID, ThemeProvider } from '../../design/theme/ThemeProvider';
import { DelayedActivityIndicator } from './DelayedActivityIndicator';
import { FeedbackBanner, InlineFeedback } from './InlineFeedback';
import { ReadFeedback } from './ReadFeedback';
import { StateView } from './StateView';

// No language provider: states also show before the app knows its language.
const themed = (content: ReactNode) => (
  <ThemeProvider initialThemeId={DEFAULT_THEME_ID}>{content}</ThemeProvider>
);
const show = async (content: ReactNode) => {
  render(themed(content));
  await pass(0);
};
/**
 * The async form also lets waiting promises go on between timers, and `act` applies the state
 * changes they cause.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
/**
 * Looks for the component itself, because before its delay the indicator draws only an empty view
 * of the same size.
 */
const spins = () => screen.UNSAFE_queryByType(ActivityIndicator) !== null;
const connect = (connectivity: 'online' | 'offline') =>
  act(() => networkState.update({ connectivity }));

// The network state is shared by the whole module, so a test that ended offline would otherwise
// reach into the next one.
beforeEach(() => {
  jest.useFakeTimers();
  networkState.update({ connectivity: 'online' });
});
afterEach(() => jest.useRealTimers());

// Two delays follow each other: the progress indicator comes at 400 ms, and only then is the
// spinner mounted, whose own 400 ms end at 800. The word of patience is absent at 800 and there by
// 8000.
test('loading says first its title, then shows progress, a spinner and a word of patience', async () => {
  await show(<StateView kind="loading" />);
  const seen = () => [screen.queryByRole('progressbar') !== null, spins()];
  await pass(399);
  expect(seen()).toEqual([false, false]);
  await pass(1);
  expect(seen()).toEqual([true, false]);
  await pass(400);
  expect(seen()).toEqual([true, true]);
  screen.getByText('加载中…');
  expect(screen.queryByText('正在处理，请稍候')).toBeNull();
  await pass(7200);
  screen.getByText('正在处理，请稍候');
});

test('a read that could not reach the server asks for nothing and promises to go on', async () => {
  // `onRetry` without `retryIntent` must not bring a button. With no language provider, the Lao
  // title is what makes the page speak Lao.
  await show(
    <StateView kind="error" title="ໂຫຼດບໍ່ໄດ້" error={new TimeoutError()} onRetry={jest.fn()} />,
  );
  screen.getByTestId('network-error-page');
  screen.getByText('ຈະໂຫຼດອັດຕະໂນມັດເມື່ອເຊື່ອມຕໍ່ຄືນ');
  expect(screen.queryByRole('button')).toBeNull();
});

test('a retry button stands only where the caller means it', async () => {
  const onRetry = jest.fn();
  await show(<StateView kind="error" onRetry={onRetry} />);
  expect(screen.queryByRole('button')).toBeNull();
  // Same component, same callback: the intent alone brings the button, with the standard word as
  // its label.
  screen.rerender(themed(<StateView kind="error" onRetry={onRetry} retryIntent="navigation" />));
  fireEvent.press(screen.getByRole('button', { name: '重试' }));
  expect(onRetry).toHaveBeenCalledTimes(1);
});

test('the spinner of a read rests while offline and starts anew after it', async () => {
  await show(<DelayedActivityIndicator networkRead />);
  await pass(400);
  expect(spins()).toBe(true);
  connect('offline');
  expect(spins()).toBe(false);
  // The earlier 400 ms do not count: after reconnecting, 399 ms are still too short.
  connect('online');
  await pass(399);
  expect(spins()).toBe(false);
  await pass(1);
  expect(spins()).toBe(true);
});

test('a screen reader hears that a read goes on', async () => {
  await show(<ReadFeedback fetching />);
  await pass(400);
  const spinner = screen.getByRole('progressbar', { name: '正在加载' });
  expect(spinner.props.accessibilityState).toEqual({ busy: true });
});

test('a line runs its action once, tells why it failed, and forgets that with the next message', async () => {
  // Holds the reject function of the promise the action returns, so the test chooses the moment of
  // failure.
  let fail: (error: unknown) => void = () => {};
  const onPress = jest.fn(() => new Promise((_, reject) => (fail = reject)));
  const action = { label: '重试', onPress };
  await show(<InlineFeedback message="没有保存" action={action} />);
  const button = screen.getByTestId('inline-feedback-action');
  // One `act` around both presses keeps the component from drawing between them, so `disabled`
  // cannot yet stop the second; only the ref does.
  act(() => {
    fireEvent.press(button);
    fireEvent.press(button);
  });
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(screen.getByRole('button')).toBeBusy();

  fail(new NetworkError());
  // Lets the catch and the finally of `run` finish, which bring the error's text and free the
  // button.
  await pass(0);
  screen.getByText('网络连接不可用，请检查网络后重试。');
  expect(screen.getByRole('button')).toBeEnabled();
  // The stored failure belongs to the former message, so the new one shows as it is.
  screen.rerender(themed(<InlineFeedback message="没有发送" action={action} />));
  screen.getByText('没有发送');
});

test('a banner folds its message away under its title', async () => {
  await show(<FeedbackBanner collapsible title="提示" message="已经在路上了" />);
  const title = screen.getByRole('button', { expanded: true });
  fireEvent.press(title);
  expect(screen.queryByText('已经在路上了')).toBeNull();
  // Once as the header that was pressed, once as the line that stands in for the message.
  expect(screen.getAllByText('提示')).toHaveLength(2);
  fireEvent.press(screen.getByRole('button', { expanded: false }));
  screen.getByText('已经在路上了');
});
