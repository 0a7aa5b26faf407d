/*
 * Checks how the button page's state chips and its pressed samples behave, including when loading
 * ends.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { pass } from '../../design/testing';
import { press, shown, showPage } from '../common/testing';
import { ButtonCatalog } from './ButtonCatalog';

// Each test starts from a newly shown page, so no state carries over.
beforeEach(() => showPage(<ButtonCatalog onBack={() => {}} />));
afterEach(() => jest.useRealTimers());

/**
 * Finds a chip by its Chinese label, so the page must be shown in Chinese.
 */
const choose = (state: string) => fireEvent.press(screen.getByRole('checkbox', { name: state }));

test('a state shows on every button, and loading ends by itself', async () => {
  choose('加载中');
  // 2399 + 1 reaches the page's 2400 ms exactly, so both sides of the limit are tested.
  await pass(2399);
  expect(shown('system-page-primary')).toBeBusy();
  expect(shown('system-compact-small-text')).toBeBusy();
  await pass(1);
  expect(shown('system-page-primary')).toBeEnabled();
  expect(screen.getByRole('checkbox', { name: '正常' })).toBeChecked();
});

test('a state chosen while loading stays', async () => {
  choose('加载中');
  choose('不可操作');
  // Well past 2400 ms: the end of loading must not put the later choice back to normal.
  await pass(5000);
  expect(screen.getByRole('checkbox', { name: '不可操作' })).toBeChecked();
  // The page is in its disabled state, so this press must not start the sample's own loading.
  press('system-state-loading');
  expect(shown('system-state-loading')).not.toBeBusy();
});

test('one button at a time is on', async () => {
  press('system-page-primary');
  expect(shown('system-page-primary')).toBeSelected();
  press('system-page-secondary');
  expect(shown('system-page-primary')).not.toBeSelected();
  // A second press on the same button switches it off.
  press('system-page-secondary');
  expect(shown('system-page-secondary')).not.toBeSelected();
});
