/*
 * Tests how a button behaves around the work its press starts: it blocks further presses, shows
 * progress, reports failures and describes its state to a screen reader. Fake timers drive the
 * delays, and messages are read from the shared feedback store instead of the screen. Most cases
 * render through one helper and let the test decide when the work ends.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ActivityIndicator } from 'react-native';
import { TimeoutError } from '../../core/errors/appError';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { Phone, pass } from '../../design/testing';
import { AppButton, type AppButtonProps } from './AppButton';

type Given = Partial<AppButtonProps> & { speaks?: 'zh' | 'lo' };

/**
 * The given props come after the defaults, so a case can replace the title or the handler.
 */
const tree = ({ speaks = 'zh', ...props }: Given) => (
  <Phone speaks={speaks}>
    <AppButton title="保存" testID="save" onPress={jest.fn()} {...props} />
  </Phone>
);
const button = () => screen.getByRole('button');
const toastText = () => feedbackStore.getSnapshot().active?.message;
const spins = () => screen.UNSAFE_queryByType(ActivityIndicator) !== null;

/** Work that ends when the test says so. */
function work() {
  // One entry for each call of the handler. It stays empty until the first press, which is why
  // end() may give undefined.
  const ends: { resolve: () => void; reject: (error: unknown) => void }[] = [];
  const onPress = jest.fn(
    () => new Promise<void>((resolve, reject) => ends.push({ resolve, reject })),
  );
  return { onPress, end: () => ends.at(-1) };
}

beforeEach(() => {
  jest.useFakeTimers();
  // The store outlives a single test, so the route is set and old messages are cleared before each
  // one.
  feedbackStore.setRoute('home');
  feedbackStore.clear();
});
afterEach(() => jest.useRealTimers());

test('two quick presses act once; when the work has ended, the next one acts', async () => {
  const { onPress, end } = work();
  render(tree({ onPress }));
  const press = screen.getByTestId('save');
  // Both presses share one act, so the second arrives before the busy state is rendered. The
  // button has to refuse it without relying on its disabled look.
  act(() => {
    fireEvent.press(press);
    fireEvent.press(press);
  });
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(button()).toBeBusy();
  expect(button()).toBeDisabled();

  end()?.resolve();
  // Lets the promise callbacks run, so that the button is enabled again before it is checked.
  await pass(0);
  expect(button()).toBeEnabled();
  fireEvent.press(button());
  expect(onPress).toHaveBeenCalledTimes(2);
});

test.each<[string, Given, string]>([
  ['later', { onPress: () => Promise.reject(new TimeoutError()) }, '保存：请求超时，请稍后重试。'],
  [
    'at once, to a reader of Lao',
    {
      title: 'ບັນທຶກ',
      speaks: 'lo',
      // Throws before any promise exists; the button must treat this like a rejection.
      onPress: () => {
        throw new TimeoutError();
      },
    },
    'ບັນທຶກ：ບໍລິການຕອບກັບຊ້າ ຍັງຢືນຢັນຜົນບໍ່ໄດ້',
  ],
])(
  'a failure that comes %s is told once under the name of the button',
  async (_when, props, text) => {
    render(tree(props));
    fireEvent.press(button());
    await pass(0);
    expect(toastText()).toBe(text);
    // An empty queue proves that the failure was not reported a second time behind the active
    // message.
    expect(feedbackStore.getSnapshot().queue).toHaveLength(0);
    expect(button()).toBeEnabled();
  },
);

test('long work shows a spinner, then says so until it ends', async () => {
  const { onPress, end } = work();
  render(tree({ onPress }));
  fireEvent.press(button());
  // Each limit is tested from both sides: no spinner at 399 ms but one at 400, and no message at
  // 400 + 7599 = 7999 ms but one at 8000.
  await pass(399);
  expect(spins()).toBe(false);
  await pass(1);
  expect(spins()).toBe(true);
  await pass(7599);
  expect(toastText()).toBeUndefined();
  await pass(1);
  expect(toastText()).toBe('保存：正在处理，请稍候');
  end()?.resolve();
  // Both signs must be gone within 500 ms of the end of the work.
  await pass(500);
  expect(toastText()).toBeUndefined();
  expect(spins()).toBe(false);
});

// A loading button is busy and disabled, while a loading sound is busy but can still be pressed,
// and its name tells what is loading.
test.each<[string, Partial<AppButtonProps>, object, string]>([
  ['not a toggle', {}, { busy: false, disabled: false }, '保存'],
  ['off', { selected: false }, { selected: false, busy: false, disabled: false }, '保存'],
  ['loading', { loading: true }, { busy: true, disabled: true }, '保存'],
  [
    'a sound that loads',
    { playback: { state: 'loading', objectLabel: '第一课' } },
    { busy: true, disabled: false },
    '正在加载 · 第一课',
  ],
])('a screen reader hears a button that is %s', async (_what, props, state, name) => {
  render(tree(props));
  await pass(0);
  expect(screen.getByRole('button', { name }).props.accessibilityState).toEqual(
    expect.objectContaining(state),
  );
  // objectContaining ignores extra keys, so rows without a selected state need this check of their
  // own.
  if (!('selected' in state)) expect(button()).not.toBeSelected();
});
