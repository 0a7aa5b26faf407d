import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { RefreshControl, ScrollView, StyleSheet, Text, TextInput } from 'react-native';
import { networkState } from '../../core/network/networkState';
import { Phone } from '../../design/testing';
import { AppPage, type AppPageProps } from './AppPage';
import { AppRefreshControl } from './AppRefreshControl';

const mockKeyboard = {
  up: false,
  show: new Set<(event: object) => void>(),
  hide: new Set<() => void>(),
};
const mockFocused = { current: null as object | null };

jest.mock('../../platform/keyboard', () => ({
  isKeyboardVisible: () => mockKeyboard.up,
  onKeyboardShow: (listener: (event: object) => void) => {
    mockKeyboard.show.add(listener);
    return () => mockKeyboard.show.delete(listener);
  },
  onKeyboardHide: (listener: () => void) => {
    mockKeyboard.hide.add(listener);
    return () => mockKeyboard.hide.delete(listener);
  },
}));
jest.mock('../../platform/focusedInput', () => ({ focusedInput: () => mockFocused.current }));

const page = (props: Partial<AppPageProps>) => (
  <AppPage title="课程" testID="page" {...props}>
    <Text>你好</Text>
  </AppPage>
);
const keyboard = (up: boolean) =>
  act(() => {
    mockKeyboard.up = up;
    for (const each of up ? mockKeyboard.show : mockKeyboard.hide) each({});
  });
const endPadding = (part: 'scroll' | 'footer') => {
  const { props } = screen.getByTestId(`page-${part}`);
  return StyleSheet.flatten(part === 'scroll' ? props.contentContainerStyle : props.style)
    .paddingBottom;
};

beforeEach(() => {
  mockKeyboard.up = false;
  mockFocused.current = null;
});

test('the safe area at the bottom belongs to the footer, and to the keyboard while it is up', () => {
  const { rerender } = render(page({}), { wrapper: Phone });
  expect(endPadding('scroll')).toBe(16 + 24);
  keyboard(true);
  expect(endPadding('scroll')).toBe(16);
  rerender(page({ footer: <Text>继续</Text> }));
  expect([endPadding('scroll'), endPadding('footer')]).toEqual([16, 16]);
  keyboard(false);
  expect([endPadding('scroll'), endPadding('footer')]).toEqual([16, 16 + 24]);
});

test('a page that was hidden notices that the keyboard has gone meanwhile', () => {
  const { rerender } = render(page({}), { wrapper: Phone });
  keyboard(true);
  rerender(page({ active: false }));
  expect(mockKeyboard.show.size).toBe(0);
  keyboard(false);
  rerender(page({ active: true }));
  expect(endPadding('scroll')).toBe(16 + 24);
});

test('what was typed into the footer outlives a moment under something else', () => {
  const footer = <TextInput placeholder="回复" />;
  const { rerender } = render(page({ footer }), { wrapper: Phone });
  const field = screen.getByPlaceholderText('回复');
  rerender(page({ footer, active: false }));
  rerender(page({ footer, active: true }));
  expect(screen.getByPlaceholderText('回复')).toBe(field);
});

test('a focused field under the keyboard scrolls into view, unless the focus has moved on', () => {
  const answers: (() => void)[] = [];
  const measured = (top: number, height: number) => ({
    measureInWindow: (answer: (x: number, y: number, width: number, height: number) => void) =>
      answers.push(() => answer(0, top, 360, height)),
  });
  const answerAll = () => {
    for (let next = answers.shift(); next; next = answers.shift()) next();
  };
  const scrollTo = jest.fn();
  const scrollRef = (view: ScrollView | null) => {
    if (!view) return;
    Object.assign(view, { scrollTo, getNativeScrollRef: () => measured(80, 600) });
  };
  render(page({ avoidKeyboard: true, scrollRef }), { wrapper: Phone });
  fireEvent.scroll(screen.getByTestId('page-scroll'), {
    nativeEvent: { contentOffset: { x: 0, y: 100 } },
  });

  mockFocused.current = measured(700, 40);
  keyboard(true);
  answerAll();
  expect(scrollTo.mock.calls).toEqual([[{ y: 168, animated: false }]]);

  fireEvent(screen.getByTestId('page-scroll'), 'layout', { nativeEvent: { layout: {} } });
  mockFocused.current = measured(700, 40);
  answerAll();
  expect(scrollTo).toHaveBeenCalledTimes(1);
});

test('offline, a list neither refreshes nor offers to', () => {
  render(<ScrollView refreshControl={<AppRefreshControl refreshing onRefresh={() => {}} />} />, {
    wrapper: Phone,
  });
  const control = () => screen.UNSAFE_getByType(RefreshControl).props;
  expect(control()).toMatchObject({ refreshing: true });
  act(() => networkState.update({ connectivity: 'offline' }));
  expect(control()).toMatchObject({ refreshing: false, enabled: false });
  act(() => networkState.update({ connectivity: 'online' }));
});
