/*
 * Renders rows inside a real section and finds them by role and name, as assistive technology
 * would. It checks that label, value and hint land in separate accessibility fields, and that a
 * trailing control stays reachable.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Pressable, Text } from 'react-native';
import { Phone } from '../../design/testing';
import { SettingsListSection } from './SettingsList';
import { SettingsListRow, type SettingsListRowProps } from './SettingsListRow';

const show = (rows: ReactNode) =>
  render(
    <Phone speaks="lo">
      <SettingsListSection>{rows}</SettingsListSection>
    </Phone>,
  );

// A locked row still reports its press, because the lock changes only the glyph and the kind of
// row. A disabled one stays a button but calls nothing.
test.each<[string, Partial<SettingsListRowProps>, number]>([
  ['a row', {}, 1],
  ['a locked row', { locked: true }, 1],
  ['a row that is off', { disabled: true }, 0],
])('%s is a button with a name, a value and a hint of their own', (_, props, presses) => {
  const onPress = jest.fn();
  show(<SettingsListRow label="ພາສາ" value="ລາວ" hint="ໜ້າຈໍ" onPress={onPress} {...props} />);
  const row = screen.getByRole('button', { name: 'ພາສາ' });
  expect(row.props).toMatchObject({
    accessibilityValue: { text: 'ລາວ' },
    accessibilityHint: 'ໜ້າຈໍ',
  });
  fireEvent.press(row);
  expect(onPress).toHaveBeenCalledTimes(presses);
});

test('a control in a row that only informs stays a control of its own', () => {
  const onPress = jest.fn();
  // Without onPress the row is informational and marks its trailing part as interactive; merged
  // into one accessible element, the inner button could not be found by its own name.
  show(
    <SettingsListRow
      label="ອີເມວ"
      trailing={
        <Pressable role="button" onPress={onPress}>
          <Text>ຢືນຢັນ</Text>
        </Pressable>
      }
    />,
  );
  fireEvent.press(screen.getByRole('button', { name: 'ຢືນຢັນ' }));
  expect(onPress).toHaveBeenCalledTimes(1);
});
