/*
 * Checks the rules a text field rests on: which hint it shows, whether it can be edited, and how
 * tall its outline is. They are plain functions, so nothing is rendered.
 */
import { fieldAccess, fieldHint } from './textField';
import { outlineHeight, typedTextStyle } from './textFieldTypography';

const facts = {
  value: '',
  copied: false,
  language: 'zh',
  helper: '提示',
  characterLimit: 40,
} as const;

// Each emoji is two UTF-16 units, so 40 of them pass only because characters are counted by code
// point. The field's own error outranks the length fault, and "copied" replaces the helper without
// being a fault.
test.each<[string, Partial<Parameters<typeof fieldHint>[0]>, string | undefined, boolean]>([
  ['at the limit', { value: '😀'.repeat(40) }, '提示', false],
  ['over it', { value: '😀'.repeat(41) }, '请缩短至 40 个字符以内', true],
  ['over it, in Lao', { value: 'a'.repeat(41), language: 'lo' }, 'ກະລຸນາຫຼຸດເຫຼືອ 40 ຕົວອັກສອນ', true],
  ['with a fault of its own', { value: 'a'.repeat(41), error: '已被占用' }, '已被占用', true],
  ['copied', { value: 'a', copied: true }, '已复制', false],
])('a field %s', (_state, change, hint, faulty) => {
  const result = fieldHint({ ...facts, ...change });
  expect(result.hint).toBe(hint);
  expect(result.fault !== undefined).toBe(faulty);
});

// `editable: false` alone counts as disabled. Together with `readOnly` it doesn't, so the field
// can't be typed in but isn't announced as disabled.
test.each([
  [{}, false, true],
  [{ disabled: true, readOnly: true }, true, false],
  [{ editable: false }, true, false],
  [{ editable: false, readOnly: true }, false, false],
])('%j: disabled %s, editable %s', (props, disabled, editable) => {
  expect(fieldAccess(props)).toEqual({ disabled, editable });
});

// A line of 24 plus 32 gives 56, and at size 2 it gives 80. Lao anywhere in the text raises the
// line to 27, hence 59. A multiline field starts at 112.
test.each([
  ['ສະບາຍດີ', 1, false, 59],
  ['Mix ສະບາຍ', 1, false, 59],
  ['你好', 1, false, 56],
  ['你好', 2, false, 80],
  ['你好', 1, true, 112],
])(
  '%s at text size %d fits a field (multiline: %s) of %d',
  (shown, fontScale, multiline, height) => {
    const { style, lineHeight } = typedTextStyle({
      shown,
      isLao: false,
      inputStyle: {},
      allowed: true,
      maximum: 0,
      fontScale,
      // Returning nothing leaves scaling to the platform. The line height would then be dropped
      // for Lao text above size 1, a pairing that no row has, so it can be compared below.
      scale: () => undefined,
    });
    expect(style.lineHeight).toBe(lineHeight);
    expect(outlineHeight(multiline, lineHeight, fontScale)).toBe(height);
  },
);
