/*
 * Checks that a save in progress blocks a second one without blocking the switch beside it.
 */
import { pass } from '../../design/testing';
import { press, shown, showPage } from '../common/testing';
import { InteractionCatalog } from './InteractionCatalog';

afterEach(() => jest.useRealTimers());

test('a running save locks its own button alone', async () => {
  await showPage(<InteractionCatalog onBack={() => {}} />);
  press('interaction-save');
  // Falls within the 800 ms of the first press. The final count of 1 shows that it started
  // nothing.
  press('interaction-save');
  press('interaction-switch');
  expect(shown('interaction-save')).toBeDisabled();
  expect(shown('interaction-controlled')).toBeDisabled();
  await pass(800);
  expect(shown('interaction-saved')).toHaveTextContent('已完成保存: 1');
  expect(shown('interaction-save')).toBeEnabled();
});
