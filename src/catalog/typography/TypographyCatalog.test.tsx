/*
 * Opens the typography page at a chosen font scale and checks when its summary is cut to two
 * lines, when it stands whole, and how the type roles are labelled.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { showPage } from '../common/testing';
import { TypographyCatalog } from './TypographyCatalog';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outside variables only if
 * their names begin with `mock`. The value is read at each call, so `open` can set it just before
 * rendering.
 */
let mockFontScale = 1;
jest.mock('../../design/typography/useFontScale', () => ({ useFontScale: () => mockFontScale }));

async function open(fontScale: number) {
  mockFontScale = fontScale;
  await showPage(<TypographyCatalog onBack={() => {}} />);
}
afterEach(() => jest.useRealTimers());
/**
 * Undefined means that the number of lines is not limited.
 */
const shownLines = () => screen.getByTestId('typography-summary').props.numberOfLines;

test('at normal text size the summary is short until somebody wants it whole', async () => {
  await open(1);
  expect(screen.getByText(/100%。/)).toBeVisible();
  expect(shownLines()).toBe(2);
  fireEvent.press(screen.getByText('展开全文'));
  expect(shownLines()).toBeUndefined();
  fireEvent.press(screen.getByText('收起摘要'));
  expect(shownLines()).toBe(2);
  // Pressed twice to show that this button only ever expands; a toggle would cut the summary again
  // the second time.
  for (const _time of [1, 2]) {
    fireEvent.press(screen.getByTestId('typography-long-action'));
    expect(shownLines()).toBeUndefined();
  }
});

test('large text is never cut', async () => {
  // Any scale above 1 does; 1.15 also checks that the percentage is rounded to a whole number.
  await open(1.15);
  expect(screen.getByText(/115%。/)).toBeVisible();
  expect(shownLines()).toBeUndefined();
  expect(screen.queryByTestId('typography-expand')).toBeNull();
});

test('roles are named with the sizes they are defined by', async () => {
  await open(1);
  expect(screen.getByText('Display Small · 36/44sp · 400')).toBeVisible();
  expect(screen.getByText('Label Medium · 12/16sp · 500')).toBeVisible();
});
