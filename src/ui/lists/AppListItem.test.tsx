import { fireEvent, render, screen, within } from '@testing-library/react-native';
import { Pressable, StyleSheet, Text } from 'react-native';
import { Phone } from '../../design/testing';
import { AppList } from './AppList';
import { AppListItem, type AppListItemProps } from './AppListItem';

const onPress = jest.fn();
beforeEach(() => onPress.mockClear());

test.each<[string, object, Partial<AppListItemProps>, number]>([
  ['button', {}, { kind: 'navigation' }, 1],
  ['radio', { checked: false }, { kind: 'check' }, 1],
  ['checkbox', { checked: true }, { kind: 'checkbox', selected: true }, 1],
  ['switch', { checked: true }, { kind: 'switch', selected: true }, 1],
  ['switch', { busy: true, disabled: true }, { kind: 'switch', loading: true }, 0],
])('a %s that is %j for %j', (role, state, props, presses) => {
  render(<AppListItem title="ສຽງ" value="ເປີດ" {...props} onPress={onPress} />, { wrapper: Phone });
  fireEvent.press(screen.getByRole(role as 'button', { name: 'ສຽງ，ເປີດ', ...state }));
  expect(onPress).toHaveBeenCalledTimes(presses);
});

test('a row that only informs is read, not pressed', () => {
  render(<AppListItem title="ລຸ້ນ" value="1.2.0" onPress={onPress} />, { wrapper: Phone });
  expect(screen.getByLabelText('ລຸ້ນ，1.2.0').props.accessible).toBe(true);
  expect(screen.queryByRole('button')).toBeNull();
});

test('a control at the end of a static row can be reached, but not while it is hidden', () => {
  const row = (loading: boolean) => (
    <AppListItem
      title="阿努"
      loading={loading}
      trailingInteractive
      trailing={
        <Pressable role="button" onPress={onPress}>
          <Text>关注</Text>
        </Pressable>
      }
    />
  );
  const { rerender } = render(row(false), { wrapper: Phone });
  const [texts] = screen.getAllByLabelText('阿努');
  expect(texts?.props.accessible).toBe(true);
  expect(texts && within(texts).queryByRole('button')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: '关注' }));
  rerender(row(true));
  fireEvent.press(screen.getByText('关注'));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test.each([
  [80, undefined],
  [16, 0],
])('dividers begin at %i in a list whose leading width is %p', (start, leadingWidth) => {
  render(
    <AppList dividers testID="list" leadingWidth={leadingWidth}>
      <AppListItem title="阿努" leading={<Text>A</Text>} />
      <AppListItem title="ພາສາ" icon="language" />
    </AppList>,
    { wrapper: Phone },
  );
  const dividers = screen.getAllByTestId(/^list-divider-/, { includeHiddenElements: true });
  expect(dividers.map(({ props }) => StyleSheet.flatten(props.style).marginLeft)).toEqual([start]);
});
