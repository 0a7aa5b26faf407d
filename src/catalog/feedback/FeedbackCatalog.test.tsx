/*
 * Runs the whole feedback page on fake timers and follows three promises of its samples: cancelled
 * work doesn't count, an unclear save blocks editing, and a failed read keeps earlier content. A
 * fresh page is shown before each test, so no state carries over.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { pass } from '../../design/testing';
import { press, shown, showPage } from '../common/testing';
import { FeedbackCatalog } from './FeedbackCatalog';

const demo = (name: string) => `feedback-demo-${name}`;

beforeEach(() => showPage(<FeedbackCatalog onBack={() => {}} />));
afterEach(() => jest.useRealTimers());

test('work counts when it is done, not when it is cancelled', async () => {
  const expectDone = (count: number) =>
    expect(screen.getByLabelText(`本地示例已完成 ${count}/4 项`)).toBeVisible();
  press(demo('unit'));
  // One millisecond short of the step, so the cancel comes at the last moment; the long wait after
  // it proves that no timer is left.
  await pass(899);
  press(demo('cancel-unit'));
  await pass(5000);
  expectDone(1);
  expect(shown(demo('cancelled'))).toBeVisible();

  for (const done of [2, 3, 4]) {
    press(demo('unit'));
    // The second press falls while the step runs and must not count twice.
    press(demo('unit'));
    expect(screen.queryByTestId(demo('cancelled'))).toBeNull();
    await pass(900);
    expectDone(done);
  }
  // At four of four the same button resets at once, without waiting.
  press(demo('unit'));
  expectDone(0);
});

test('a save of unknown outcome locks the name until it is checked', async () => {
  // The spaces around the name must be gone from the saved text.
  fireEvent.changeText(shown(demo('draft')), ' ນ້ອຍ ');
  press(demo('outcome-pending'));
  press(demo('submit'));
  await pass(900);
  expect(shown(demo('draft'))).toBeDisabled();
  expect(shown(demo('submit'))).toBeDisabled();
  press(demo('pending-action'));
  await pass(900);
  expect(shown(demo('saved'))).toHaveTextContent('已保存：ນ້ອຍ');
  expect(shown(demo('draft'))).toBeEnabled();
});

test('a failed read leaves what is there', async () => {
  press(demo('more'));
  await pass(900);
  // Makes the next read fail, so item 3 stays and item 4 never appears.
  press(demo('read-failure'));
  press(demo('more'));
  await pass(900);
  expect(shown(demo('read-error'))).toBeVisible();
  expect(screen.getByText('示例内容 3')).toBeVisible();
  expect(screen.queryByText('示例内容 4')).toBeNull();
});
