import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { DEFAULT_THEME_ID, ThemeProvider } from '../../design/theme/ThemeProvider';
import { AppList } from './AppList';
import { AppListItem, type AppListItemProps } from './AppListItem';

const wrapper = ({ children }: { children: ReactNode }) => (
  <ThemeProvider initialThemeId={DEFAULT_THEME_ID}>{children}</ThemeProvider>
);
const onPress = jest.fn();
beforeEach(() => onPress.mockClear());

test.each<[string, object, Partial<AppListItemProps>, number]>([
  ['button', {}, { kind: 'navigation' }, 1],
  ['radio', { checked: false }, { kind: 'check' }, 1],
  ['checkbox', { checked: true }, { kind: 'checkbox', selected: true }, 1],
  ['switch', { checked: true }, { kind: 'switch', selected: true }, 1],
  ['switch', { busy: true, disabled: true }, { kind: 'switch', loading: true }, 0],
])('a %s that is %j for %j', (role, state, props, presses) => {
  render(<AppListItem title="ສຽງ" value="ເປີດ" {...props} onPress={onPress} />, { wrapper });
  fireEvent.press(screen.getByRole(role as 'button', { name: 'ສຽງ，ເປີດ', ...state }));
  expect(onPress).toHaveBeenCalledTimes(presses);
});

test('a row that only informs is read, not pressed', () => {
  render(<AppListItem title="ລຸ້ນ" value="1.2.0" onPress={onPress} />, { wrapper });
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
  const { rerender } = render(row(false), { wrapper });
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
    { wrapper },
  );
  const dividers = screen.getAllByTestId(/^list-divider-/, { includeHiddenElements: true });
  expect(dividers.map(({ props }) => StyleSheet.flatten(props.style).marginLeft)).toEqual([start]);
});
