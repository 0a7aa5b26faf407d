/*
 * Drives the whole page through its test ids and checks what a user would see after a save, a
 * failed save and a submit that changes nothing. Time is moved by hand: press covers a tap and the
 * overlay's movement, and saved covers what a save needs beyond that.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { pass } from '../../design/testing';
import { shown, showPage, press as tap } from '../common/testing';
import { OverlayCatalog } from './OverlayCatalog';

/** The rest of a save, and then the overlay's way out. */
const saved = async () => {
  await pass(400);
  await pass(500);
};
const press = async (id: string) => {
  tap(id);
  await pass(500);
};

beforeEach(() => showPage(<OverlayCatalog onBack={() => {}} />));
afterEach(() => jest.useRealTimers());

// The first pick is the value already saved, so the sheet closes and the failure stays armed. The
// second pick is a real change and uses it up.
test('a save fails once, keeps what was there, and a submit without a change uses nothing up', async () => {
  await press('overlay-fail-next');
  await press('overlay-open-sort');
  await press('overlay-choice-newest');
  expect(screen.queryByTestId('overlay-choice-newest')).toBeNull();
  expect(shown('overlay-fail-next')).toBeChecked();

  await press('overlay-open-sort');
  await press('overlay-choice-name');
  expect(shown('overlay-fail-next')).not.toBeChecked();
  // The press has already let 500 pass, so this brings the save to its failure. The sheet is still
  // open, which lets the next press try again.
  await pass(400);
  expect(screen.getByText('保存失败，内容已保留，请再次提交。')).toBeOnTheScreen();
  expect(screen.getByRole('radio', { name: '最新' })).toBeChecked();

  await press('overlay-choice-name');
  await saved();
  expect(screen.queryByTestId('overlay-choice-name')).toBeNull();
  expect(shown('overlay-saved-choice')).toHaveTextContent('当前选择: 女 · 中文 · 名称');
  expect(shown('overlay-example-status')).toHaveTextContent('已保存');
});

test('a nickname is saved without the blanks around it, and never empty', async () => {
  const type = (text: string) =>
    fireEvent.changeText(screen.getByTestId('overlay-name-input'), text);
  await press('overlay-open-input');
  type('  ');
  await press('overlay-dialog-confirm');
  expect(screen.getByText('请输入昵称。')).toBeOnTheScreen();
  // Without its blanks this is the nickname already saved, so the dialog closes with no save and
  // the status keeps its first text.
  type(' Quorvelin ');
  await press('overlay-dialog-confirm');
  expect(screen.queryByTestId('overlay-name-input')).toBeNull();
  expect(shown('overlay-example-status')).toHaveTextContent('点击组件体验交互');

  await press('overlay-open-input');
  type(' ນ້ອຍ ');
  await press('overlay-dialog-confirm');
  await saved();
  expect(shown('overlay-saved-name')).toHaveTextContent('昵称: ນ້ອຍ');
});
