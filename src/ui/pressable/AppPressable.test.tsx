/*
 * Checks the life cycle of a press: pressing in opens one foreground action in the shared preload
 * runtime, and it must be closed again however the press ends. The remaining cases cover the state
 * left behind by disabling, the split between tap and long press, the busy flag, and the order of
 * sound and handler. Timers are faked because the control clears its long-press mark in a timeout.
 */
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { Text } from 'react-native';
import { preloadRuntime } from '../../core/http/preloadRuntime';
import { Phone } from '../../design/testing';
import { AppPressable, type AppPressableProps } from './AppPressable';
import { CourseInteractionContext } from './course';

jest.useFakeTimers();

const tree = (props: AppPressableProps) => (
  <Phone>
    <AppPressable testID="target" {...props}>
      {({ pressed }) => <Text>{pressed ? 'down' : 'up'}</Text>}
    </AppPressable>
  </Phone>
);

const target = () => screen.getByTestId('target');
const fail = () => {
  throw new Error('no');
};

test.each<[string, AppPressableProps, () => void]>([
  ['release', {}, () => fireEvent(target(), 'pressOut')],
  ['a release whose handler throws', { onPressOut: fail }, () => fireEvent(target(), 'pressOut')],
  ['a press whose handler throws', { onPress: fail }, () => fireEvent.press(target())],
  ['disabling', {}, () => screen.rerender(tree({ onPress: jest.fn(), disabled: true }))],
  ['losing its handlers', {}, () => screen.rerender(tree({}))],
  ['leaving the screen', {}, () => screen.unmount()],
])('background work may go on after %s', (_name, props, end) => {
  // The row's props come last, so a throwing onPress replaces the mock. The rows without one keep
  // the mock, as a control with no press handler is disabled and would open nothing.
  render(tree({ onPress: jest.fn(), ...props }));
  fireEvent(target(), 'pressIn');
  expect(preloadRuntime.foregroundActions()).toBe(1);
  try {
    act(end);
  } catch {
    // The handler's own failure is the caller's.
  }
  expect(preloadRuntime.foregroundActions()).toBe(0);
});

test('a control disabled while pressed is at rest when it comes back', () => {
  const onPress = jest.fn();
  render(tree({ onPress }));
  fireEvent(target(), 'pressIn');
  fireEvent(target(), 'focus', { target: 1 });
  screen.getByText('down');
  screen.getByTestId('target-focus', { includeHiddenElements: true });

  screen.rerender(tree({ onPress, disabled: true }));
  screen.getByText('up');
  // Enabling again must not bring back the old hold or focus: both states have to be cleared while
  // disabled, not merely hidden.
  screen.rerender(tree({ onPress }));
  screen.getByText('up');
  expect(screen.queryByTestId('target-focus', { includeHiddenElements: true })).toBeNull();
});

test('a long press is no tap, and swallows none that comes later', async () => {
  const user = userEvent.setup();
  const onPress = jest.fn();
  const onLongPress = jest.fn();
  render(tree({ onPress, onLongPress }));
  await user.longPress(target());
  expect(onLongPress).toHaveBeenCalledTimes(1);
  expect(onPress).not.toHaveBeenCalled();

  // Runs a zero timeout still pending from the release, which clears the long-press mark; with the
  // mark set, the next press would be dropped.
  act(() => jest.runOnlyPendingTimers());
  // A screen reader activates without touching.
  fireEvent.press(target());
  expect(onPress).toHaveBeenCalledTimes(1);
});

test.each([
  ['save', true],
  ['', undefined],
])('a busy control named %j keeps that name on the phone', (name, busy) => {
  // An empty label counts as no name, so the busy flag is expected to be gone in that row.
  render(tree({ onPress: jest.fn(), accessibilityLabel: name, 'aria-busy': true }));
  expect(target().props.accessibilityState.busy).toBe(busy);
});

test('in a game the sound answers before the press acts', () => {
  const heard: string[] = [];
  render(
    <CourseInteractionContext value={() => heard.push('sound')}>
      {tree({ onPress: () => heard.push('press') })}
    </CourseInteractionContext>,
  );
  fireEvent.press(target());
  expect(heard).toEqual(['sound', 'press']);
});
