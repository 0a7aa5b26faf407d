/*
 * Checks that switching the colour theme changes what the page shows without remounting it.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { press, shown, showPage } from '../common/testing';
import { ColorSurfaceCatalog } from './ColorSurfaceCatalog';

// Restores real timers even when a test fails midway.
afterEach(() => jest.useRealTimers());

// The text and the tab are set before the first switch, then checked after two switches, so a
// remount at either would lose them.
test('a colour theme repaints the page and keeps what was entered', async () => {
  await showPage(<ColorSurfaceCatalog onBack={() => {}} />);
  fireEvent.changeText(shown('color-field'), 'ສີ');
  press('color-business-tabs-second');
  press('color-theme-dating');
  expect(shown('color-primary')).toHaveTextContent('打招呼');
  expect(screen.getByText('参考对比度 5.58:1')).toBeVisible();
  expect(screen.queryByText('blue')).toBeNull();
  press('color-theme-wallet');
  expect(shown('color-amount')).toHaveTextContent('1,280');
  expect(shown('color-field')).toHaveProp('value', 'ສີ');
  expect(shown('color-business-tabs-second')).toBeSelected();
});
