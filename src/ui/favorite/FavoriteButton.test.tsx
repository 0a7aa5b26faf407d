/*
 * Checks the favorite button from the outside, by its label, notes, busy state and spinner, and
 * the pulse counter of its write hook directly. Fake timers drive the waits, and a mocked platform
 * module decides whether motion is reduced. Motion starts reduced in each test, which makes the
 * spinner's opacity a plain 0 or 1 that can be read at once.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { Phone, pass } from '../../design/testing';
import { FavoriteButton, type FavoriteButtonProps } from './FavoriteButton';
import { useFavoriteWrite } from './useFavoriteWrite';

/**
 * Jest lifts the mock above the imports and lets its factory use outer variables if their names
 * start with "mock". The value is read at the call, so a test can set it before rendering.
 */
let mockReduced = true;
jest.mock('../../platform/accessibility', () => ({
  isReduceMotionEnabled: async () => mockReduced,
  onReduceMotionChange: () => () => {},
}));

const tree = (props: Partial<FavoriteButtonProps>) => (
  <Phone>
    <FavoriteButton selected={false} onPress={jest.fn()} testID="save" {...props} />
  </Phone>
);
const button = () => screen.getByRole('button');
const label = () => button().props.accessibilityLabel;
/**
 * The spinner stays mounted and is merely transparent while idle, so its opacity is read, not its
 * presence. The glyph is hidden from accessibility, hence the option.
 */
const spins = () =>
  screen.getByTestId('save-glyph-spinner', { includeHiddenElements: true }).props.style.opacity > 0;

beforeEach(() => {
  jest.useFakeTimers();
  mockReduced = true;
});
afterEach(() => jest.useRealTimers());

const UNKNOWN = '结果暂未确认，点击核实';
const FAILED = '操作未完成，点击重试';

// A handler that throws and one whose promise rejects must end in the same retry state; the code
// for an unknown result asks for a check instead.
test.each<[string, () => unknown, string, string]>([
  [
    'at once',
    () => {
      throw new Error('x');
    },
    '重试收藏',
    FAILED,
  ],
  ['later', () => Promise.reject(new Error('x')), '重试收藏', FAILED],
  [
    'with an unknown outcome',
    () => Promise.reject({ code: 'FAVORITE_RESULT_UNKNOWN' }),
    '确认状态',
    UNKNOWN,
  ],
])(
  'a write that fails %s can be pressed again, and that clears it',
  async (_when, fail, name, note) => {
    const onPress = jest.fn(fail);
    render(tree({ onPress }));
    fireEvent.press(button());
    await pass(0);
    expect(label()).toBe(name);
    screen.getByText(note);

    // The second press succeeds, but selected stays false, so the label returns to that of an
    // unsaved item.
    onPress.mockImplementation(() => undefined);
    fireEvent.press(button());
    await pass(0);
    expect(label()).toBe('加入收藏');
    expect(screen.queryByText(note)).toBeNull();
  },
);

test('two presses of one moment write once; a long write spins, then asks for patience', async () => {
  let end = () => {};
  const onPress = jest.fn(
    () =>
      new Promise<void>((resolve) => {
        end = resolve;
      }),
  );
  render(tree({ onPress }));
  const target = button();
  // Both presses share one act, so the second can arrive before a render has disabled the button;
  // blocking it must not depend on that render.
  act(() => {
    fireEvent.press(target);
    fireEvent.press(target);
  });
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(button()).toBeBusy();
  // The steps add up from the press: no spinner at 399 ms, a spinner by 999, no note at 7999, and
  // the note at 8000.
  await pass(399);
  expect(spins()).toBe(false);
  await pass(600);
  expect(spins()).toBe(true);
  await pass(7000);
  expect(screen.queryByText('仍在处理中，请稍候')).toBeNull();
  await pass(1);
  screen.getByText('仍在处理中，请稍候');
  end();
  await pass(0);
  expect(button()).toBeEnabled();
  expect(screen.queryByText('仍在处理中，请稍候')).toBeNull();
});

// With selected null the status is reading, which keeps the slow note away even after 9 seconds.
test('a slow read asks nobody for patience', async () => {
  render(tree({ selected: null, busy: true }));
  await pass(9000);
  expect(spins()).toBe(true);
  expect(screen.queryByText('仍在处理中，请稍候')).toBeNull();
});

// An unknown state disables the button, unless an error offers a retry.
test.each<[Partial<FavoriteButtonProps>, string, boolean]>([
  [{ selected: null }, '读取状态', false],
  [{ selected: null, error: true }, '重试收藏', true],
  [{ selected: true, objectLabel: '你好' }, '取消收藏：你好', true],
  [{ isLao: true, objectLabel: 'ສະບາຍດີ' }, 'ບັນທຶກ · ສະບາຍດີ', true],
  [{ disabled: true }, '加入收藏', false],
])('%j is read as %s, enabled: %s', async (props, name, enabled) => {
  render(tree(props));
  await pass(0);
  expect(label()).toBe(name);
  expect(button().props.accessibilityState.disabled).toBe(!enabled);
});

// Only an add that follows a press here, with motion allowed, may raise the counter.
test.each([
  ['an add that was asked for', false, true, false, 1],
  ['an add from elsewhere', false, false, false, 0],
  ['a removal', true, true, false, 0],
  ['an add, with motion reduced', false, true, true, 0],
])(
  '%s (saved before: %s, pressed: %s, calm: %s) pulses %d times',
  async (_what, saved, pressed, reduced, pulses) => {
    mockReduced = reduced;
    const onPress = () => {};
    const { result, rerender } = renderHook(
      ({ selected }: { selected: boolean }) =>
        useFavoriteWrite({ selected, onPress, disabled: false }),
      { initialProps: { selected: saved } },
    );
    // The answer on reduced motion comes as a promise; this gives it time to arrive before the
    // press.
    await pass(0);
    if (pressed) await act(async () => result.current.press());
    // Plays the caller, whose new value confirms the change.
    rerender({ selected: !saved });
    expect(result.current.emphasis).toBe(pulses);
  },
);
