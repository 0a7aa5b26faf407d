/*
 * Drives the field through a small owner that keeps the text, since the field shows only the value
 * it is given. The cases follow a password that is shown and hidden, the note after a copy, the
 * placeholder's wait for the label, a label that wraps, and locked fields that must stay silent.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Phone } from '../../design/testing';
import { AppTextField, type AppTextFieldProps } from './AppTextField';

/**
 * Jest lets a mock factory reach an outer variable only if its name begins with `mock`. It is read
 * at each copy, so a test can make a later copy fail.
 */
let mockCopied = true;
jest.mock('../../platform/clipboard', () => ({ copyText: async () => mockCopied }));

const input = () => screen.getByTestId('text-field');
const hint = () => screen.getByTestId('text-field-helper');

/**
 * The props are spread last, so a test that passes `value` or `onChangeText` replaces the state
 * kept here.
 */
function Owner({ start = '', ...props }: Partial<AppTextFieldProps> & { start?: string }) {
  const [value, setValue] = useState(start);
  return <AppTextField label="密码" value={value} onChangeText={setValue} {...props} />;
}

/**
 * Returns a function that renders the same tree again, so the field keeps its inner state. The new
 * props replace the earlier ones and are not merged with them.
 */
const show = (props: Parameters<typeof Owner>[0]) => {
  const tree = (now: typeof props) => (
    <Phone>
      <Owner {...now} />
    </Phone>
  );
  render(tree(props));
  return (now: typeof props) => screen.rerender(tree(now));
};

test('a password shows on request, and the next one is hidden again', () => {
  show({ secureTextEntry: true, clearable: true });
  fireEvent.changeText(input(), 'secret');
  fireEvent.press(screen.getByLabelText('显示密码'));
  expect(input().props.secureTextEntry).toBe(false);
  screen.getByLabelText('隐藏密码');

  // Emptying the field is what hides the password again; the text typed next must start out
  // hidden.
  fireEvent.press(screen.getByLabelText('清空密码'));
  fireEvent.changeText(input(), 'other');
  expect(input().props.secureTextEntry).toBe(true);
});

test('a copied text says so until it changes', async () => {
  const update = show({ readOnly: true, value: 'A-17', helper: '邀请码' });
  // The async `act` waits until the promise of the copy has settled and its note is drawn.
  const copy = () => act(async () => fireEvent.press(screen.getByLabelText('复制密码')));
  await copy();
  expect(hint()).toHaveTextContent('已复制');
  update({ readOnly: true, value: 'B-20', helper: '邀请码' });
  expect(hint()).toHaveTextContent('邀请码');
  // A copy that fails must leave the helper in place.
  mockCopied = false;
  await copy();
  expect(hint()).toHaveTextContent('邀请码');
});

test('the placeholder waits until the label has made room', () => {
  show({ placeholder: '至少 8 位' });
  expect(input().props.placeholder).toBeUndefined();
  fireEvent(input(), 'focus');
  expect(input().props.placeholder).toBe('至少 8 位');
});

test('a label that wraps moves above the field for good', () => {
  const placeholder = '请填写';
  const update = show({ label: '一个很长很长的标签', placeholder });
  // Climbs from the label's text to the nearest ancestor that listens for its layout and reports a
  // height to it, as no real layout happens in the test.
  const layout = (height: number) => {
    let node = screen.getByText('一个很长很长的标签', { includeHiddenElements: true }).parent;
    while (node && !node.props.onLayout) node = node.parent;
    act(() => node?.props.onLayout({ nativeEvent: { layout: { height } } }));
  };
  // The test phone's text size is 2.
  layout(40);
  // A height of 40 still counts as one line, so the label lies in the field and holds the
  // placeholder back. At 80 it has wrapped.
  expect(input().props.placeholder).toBeUndefined();
  layout(80);
  expect(input().props.placeholder).toBe(placeholder);
  // The short label would fit again, yet it stays above, so the placeholder remains visible
  // without focus.
  update({ label: '短', placeholder });
  expect(input().props.placeholder).toBe(placeholder);
});

test.each<[string, Partial<AppTextFieldProps>]>([
  ['disabled', { disabled: true }],
  ['read-only', { readOnly: true }],
  ['disabled, in slots', { disabled: true, characterSlots: { count: 4, incorrect: false } }],
  ['read-only, in slots', { readOnly: true, characterSlots: { count: 4, incorrect: false } }],
])('a field that is %s passes no change on', (_state, props) => {
  const onChangeText = jest.fn();
  show({ value: 'ab', ...props, onChangeText });
  // Called directly, because `fireEvent` skips a field that is not editable and the test would
  // then pass without the field's own guard.
  input().props.onChangeText('abc');
  expect(onChangeText).not.toHaveBeenCalled();
});
