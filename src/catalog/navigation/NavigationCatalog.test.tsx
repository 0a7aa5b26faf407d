/*
 * Drives the whole navigation page by testID, checking the fallback of the bottom bar's selection
 * and the line height of the search field.
 */
import { fireEvent } from '@testing-library/react-native';
import { press, shown, showPage } from '../common/testing';
import { NavigationCatalog } from './NavigationCatalog';

beforeEach(() => showPage(<NavigationCatalog onBack={() => {}} />));
// Keeps fake timers from carrying over into the next test.
afterEach(() => jest.useRealTimers());

// Profile is fifth of five, so three tabs drop it. Going to six brings it back, yet community must
// stay selected.
test('a tab that leaves the bar gives way to the first one, for good', () => {
  const tab = (key: string) => `navigation-example-bottom-${key}`;
  press(tab('profile'));
  press('navigation-count-3');
  expect(shown(tab('community'))).toBeSelected();
  press('navigation-count-6');
  expect(shown(tab('community'))).toBeSelected();
  expect(shown(tab('translate'))).toHaveTextContent(/99\+/);
});

test('a search in Lao has room for its marks on a phone that speaks Chinese', () => {
  fireEvent.changeText(shown('navigation-search-input'), 'ເຂົ້າໜຽວ');
  // What a Chinese line needs.
  expect(shown('navigation-search-input')).not.toHaveStyle({ lineHeight: 24 });
  press('navigation-clear-search');
  expect(shown('navigation-search-input')).toHaveProp('value', '');
});
