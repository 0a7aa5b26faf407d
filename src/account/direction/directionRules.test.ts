/*
 * Checks, table by table, the plain functions behind the choice: which language is preselected,
 * what is offered and what the confirm button says. Nothing is rendered, and the locale is passed
 * in where it matters, so the results do not depend on the machine.
 */
import { confirmTitle, firstSelection, offeredLanguages } from './directionRules';
import { preselectedLearningLanguage } from './preselection';

// Case and the separator do not matter, but the first part must match as a whole: 'zhuang' begins
// with 'zh' and still gives nothing. The null is an argument like the others, so the phone is not
// asked.
test.each([
  ['zh-Hant-TW', 'lo'],
  ['zh_CN', 'lo'],
  ['LO', 'zh'],
  ['en-US', null],
  ['zhuang', null],
  [null, null],
])('a phone in %p preselects %p', (locale, expected) => {
  expect(preselectedLearningLanguage(locale)).toBe(expected);
});

test('a phone that tells no language preselects nothing', () => {
  // Calling without an argument makes the function ask `Intl`, whose error has to end as null and
  // not reach the screen.
  const format = jest.spyOn(Intl, 'DateTimeFormat').mockImplementation(() => {
    throw new RangeError('no locale');
  });
  expect(preselectedLearningLanguage()).toBeNull();
  format.mockRestore();
});

// A given language wins in each mode listed with one; the phone is consulted only without it, and
// not for read-only.
test.each([
  ['register', 'zh', 'zh-CN', 'zh'],
  ['register', null, 'zh-CN', 'lo'],
  ['switch', null, 'lo-LA', 'zh'],
  ['readOnly', null, 'zh-CN', null],
  ['readOnly', 'lo', 'lo-LA', 'lo'],
] as const)(
  '%s with %p given, on a phone in %s, begins with %p',
  (mode, initial, locale, first) => {
    expect(firstSelection(mode, initial, locale)).toBe(first);
  },
);

test.each([
  ['register', null, ['zh', 'lo']],
  ['readOnly', 'zh', ['zh', 'lo']],
  ['switch', null, ['zh', 'lo']],
  ['switch', 'zh', ['zh']],
  ['switch', 'lo', ['lo']],
] as const)('%s with %p as the learning language offers %p', (mode, current, offered) => {
  expect(offeredLanguages(mode, current)).toEqual(offered);
});

const idle = { busy: false, expired: false, failed: false };
// The rows with several flags fix the order for a registration: busy before expired, expired
// before failed. A failed switch keeps its normal title.
test.each([
  ['register', idle, '确认方向并完成注册'],
  ['register', { ...idle, failed: true }, '重试完成注册'],
  ['register', { ...idle, failed: true, expired: true }, '重新验证'],
  ['register', { busy: true, failed: true, expired: true }, '正在完成注册…'],
  ['switch', { ...idle, failed: true }, '切换学习语言'],
  ['switch', { ...idle, busy: true }, '正在切换…'],
] as const)('in %s mode with %p the button says %p', (mode, state, title) => {
  expect(confirmTitle({ mode, ...state }, 'zh')).toBe(title);
});
