/*
 * Checks the email row's text and hint for different states of the credentials read, and the
 * masking of an unusual address.
 */
import { maskedAddress, type SecurityFacts, securitySections } from './securityRows';

const SUMMARY = {
  email: 'noy@mail.example.com',
  email_verified: true,
  has_password: true,
  can_set_password: true,
};

test.each([
  ['verified', { data: SUMMARY, error: null }, '已绑定', 'n***@mail.example.com'],
  [
    'not verified',
    { data: { ...SUMMARY, email_verified: false }, error: null },
    '未绑定',
    undefined,
  ],
  ['not read yet', { data: undefined, error: null }, '加载中…', undefined],
  ['outdated and unreadable', { data: SUMMARY, error: new Error() }, '暂时无法读取', undefined],
])('the row of an address that is %s', (_, credentials, value, hint) => {
  const facts: SecurityFacts = {
    lang: 'zh',
    number: { data: null, error: null },
    contacts: { data: null, error: null },
    credentials,
    isSigningOut: false,
  };
  // The row is found by its key across all sections, so moving it to another section leaves the
  // test valid.
  const rows = securitySections(facts, jest.fn(), jest.fn()).flatMap((section) => section.rows);
  const row = rows.find(({ key }) => key === 'email');
  expect([row?.value, row?.hint]).toEqual([value, hint]);
});

test('a quoted at sign does not show more of the address', () => {
  expect(maskedAddress('"a@b"@example.com')).toBe('"***@example.com');
});
