/*
 * Renders the three card components inside the `Phone` wrapper and looks them up by role and
 * accessibility state, so that what is checked is what assistive technology is told. One mock
 * press handler serves the file and is cleared before each test, so every call count starts at
 * zero.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Phone } from '../../design/testing';
import { AppCard, AppPressableCard, AppSelectableCard } from './AppCard';

const onPress = jest.fn();
beforeEach(() => onPress.mockClear());

// The first value is expected twice: as the number of state borders after a focus event and as the
// number of handler calls after a press. A blocked card must give 0 for both.
test.each([
  [1, {}],
  [0, { disabled: true }],
  [0, { loading: true }],
])('%i press of a card with %j', (presses, props) => {
  render(
    <AppPressableCard {...props} testID="card" onPress={onPress}>
      <Text>ສະບາຍດີ</Text>
    </AppPressableCard>,
    { wrapper: Phone },
  );
  const card = screen.getByRole('button');
  fireEvent(card, 'focus');
  expect(
    screen.queryAllByTestId('card-state-border', { includeHiddenElements: true }),
  ).toHaveLength(presses);
  fireEvent.press(card);
  expect(onPress).toHaveBeenCalledTimes(presses);
});

test('a card without an action is no control', () => {
  render(
    <AppCard testID="card">
      <Text>你好</Text>
    </AppCard>,
    { wrapper: Phone },
  );
  expect(screen.queryByRole('button')).toBeNull();
  expect(screen.getByTestId('card').props.accessible).toBe(false);
});

test('a loading choice keeps its state and says that it is busy', () => {
  const card = (loading: boolean) => (
    <AppSelectableCard selected loading={loading} onSelect={onPress} accessibilityLabel="中文">
      <Text>中文</Text>
    </AppSelectableCard>
  );
  const { rerender } = render(card(false), { wrapper: Phone });
  fireEvent.press(screen.getByRole('checkbox', { checked: true }));
  rerender(card(true));
  // The query finds the card only if it is still a checked checkbox while loading. The count stays
  // at 1 because the first press is the only one that came before loading.
  fireEvent.press(screen.getByRole('checkbox', { checked: true, busy: true, disabled: true }));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a playback card says what it does and with what', async () => {
  render(
    <AppCard onPress={onPress} playback={{ state: 'generating', objectLabel: '你好' }}>
      <Text>你好</Text>
    </AppCard>,
    { wrapper: Phone },
  );
  // The phone answers whether motion is to be reduced.
  await act(async () => {});
  fireEvent.press(screen.getByRole('button', { name: '正在生成 · 你好', busy: true }));
  expect(onPress).toHaveBeenCalledTimes(1);
});
