/*
 * Checks the form schema by the messages it gives, and the address test on its own. Each row
 * changes a valid form in one place and lists the complete messages, so a surplus one fails as
 * well.
 */
import { isCompleteAddress, type Submission, submissionSchema } from './submissionSchema';

const valid: Submission = { name: 'ນ້ອຍ', email: 'noy@example.com', note: '', accepted: true };

// Forty of these emoji have a string length of 80 and still pass, which holds the limit to
// characters as the user sees them.
test.each<[string, Partial<Submission>, string[]]>([
  ['a full form', {}, []],
  ['a name of blanks', { name: '  \n' }, ['请填写名称']],
  ['40 characters between blanks', { name: ` ${'名'.repeat(40)} ` }, []],
  ['40 emoji', { name: '🐘'.repeat(40) }, []],
  ['41 characters', { name: '名'.repeat(41) }, ['名称请缩短至 40 个字符以内']],
  ['no address', { email: '' }, ['请输入完整的邮箱地址，例如 noy@example.com']],
  ['half an address', { email: 'noy@example' }, ['请输入完整的邮箱地址，例如 noy@example.com']],
  ['a long note', { note: '注'.repeat(201) }, ['备注请缩短至 200 个字符以内']],
  ['no consent', { accepted: false }, ['请勾选确认后保存']],
])('%s', (_what, change, messages) => {
  // The chooser picks the Chinese text, which is why the rows are in Chinese.
  const { error, data } = submissionSchema((chinese) => chinese).safeParse({ ...valid, ...change });
  expect(error?.issues.map((issue) => issue.message) ?? []).toEqual(messages);
  // There is data only when parsing succeeded.
  if (data) expect(data.name).toBe(data.name.trim());
});

test.each([
  ['name@', false],
  ['name@host', false],
  ['name@.la', false],
  ['name@host.', false],
  ['na me@host.la', false],
  ['a@b@c.la', false],
  ['name@mail.host.la', true],
  ['ນ້ອຍ@host.la', true],
])('%p is complete: %p', (address, complete) => {
  expect(isCompleteAddress(address)).toBe(complete);
});
