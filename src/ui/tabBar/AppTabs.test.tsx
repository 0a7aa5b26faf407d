/*
 * Feeds layout events by hand and follows one strip from equal shares to scrolling, centring and
 * presses.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { Phone } from '../../design/testing';
import { AppTabs } from './AppTabs';

const items = ['新词', '复习', '全部单词和句子'].map((label, index) => ({
  key: `k${index}`,
  label,
}));

const lay = (testID: string, x: number, width: number) =>
  fireEvent(screen.getByTestId(testID, { includeHiddenElements: true }), 'layout', {
    nativeEvent: { layout: { x, width } },
  });

test('tabs share the width until a label needs more, then the selected one is centred', () => {
  const scrollTo = jest.spyOn(ScrollView.prototype, 'scrollTo').mockImplementation(() => {});
  const onSelect = jest.fn();
  render(<AppTabs items={items} selectedKey="k2" onSelect={onSelect} />, {
    wrapper: Phone,
  });
  lay('app-tabs', 0, 240);
  lay('app-tabs-measure-k0', 0, 28);
  lay('app-tabs-measure-k1', 0, 28);
  expect(screen.getByTestId('app-tabs-fixed')).toBeOnTheScreen();
  // The three labels add up to 154 of 240, but an equal share is 80, and 98 does not fit in that.
  lay('app-tabs-measure-k2', 0, 98);
  expect(screen.getByTestId('app-tabs-scroll')).toBeOnTheScreen();

  lay('app-tabs-k2', 200, 130);
  // The middle of the tab is 200 + 130 / 2 = 265; less half the strip, 120, that is 145.
  expect(scrollTo).toHaveBeenLastCalledWith({ x: 145, animated: false });

  fireEvent.press(screen.getByRole('tab', { selected: true }));
  fireEvent.press(screen.getByRole('tab', { name: '复习' }));
  expect(onSelect.mock.calls).toEqual([['k1']]);
});
