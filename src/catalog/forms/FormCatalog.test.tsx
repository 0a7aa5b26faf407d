/*
 * Takes the whole form page through saving and leaving, with time moved on by `pass`. Before each
 * test the form is filled in validly, so a press on save goes straight into the 600 ms wait. The
 * tests then look at the page just before that wait ends and just after it.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { pass } from '../../design/testing';
import { press, shown, showPage } from '../common/testing';
import { FormCatalog } from './FormCatalog';

const onBack = jest.fn();
const save = () => shown('form-example-save');
const leave = () => fireEvent.press(screen.getByLabelText('返回'));

beforeEach(async () => {
  onBack.mockClear();
  await showPage(<FormCatalog onBack={onBack} />);
  // The blanks tell the typed text from the trimmed text that a successful save puts back.
  fireEvent.changeText(shown('form-example-name'), ' ນ້ອຍ ');
  fireEvent.changeText(shown('form-example-email'), 'noy@example.com');
  press('form-example-accepted');
  await pass(0);
});
afterEach(() => jest.useRealTimers());

test('a running save holds the page, a finished one lets it go', async () => {
  fireEvent.press(save());
  // One millisecond short of the end. The form is dirty and saving, and saving wins: leaving
  // neither asks nor goes back.
  await pass(599);
  expect(save()).toBeBusy();
  leave();
  await pass(0);
  expect(screen.queryByText('放弃未保存的修改？')).toBeNull();
  expect(onBack).not.toHaveBeenCalled();

  await pass(1);
  expect(shown('form-example-success')).toBeVisible();
  // Nothing has changed since the save, so this press starts no new wait.
  fireEvent.press(save());
  await pass(0);
  expect(save()).not.toBeBusy();
  leave();
  expect(onBack).toHaveBeenCalledTimes(1);
});

test('a failed save keeps what was entered, and the next one succeeds', async () => {
  press('form-example-failure-switch');
  fireEvent.press(save());
  await pass(600);
  expect(screen.getByText('保存未完成，请再次保存。')).toBeVisible();
  expect(shown('form-example-failure-switch')).not.toBeChecked();
  expect(shown('form-example-name')).toHaveProp('value', ' ນ້ອຍ ');
  fireEvent.press(save());
  await pass(600);
  expect(shown('form-example-success')).toBeVisible();
  expect(shown('form-example-name')).toHaveProp('value', 'ນ້ອຍ');
});
