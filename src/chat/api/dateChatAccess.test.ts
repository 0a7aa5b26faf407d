import { dateChatAccess } from './dateChatAccess';
import type { DateChatSnapshot } from './records';

const qa = {
  policy_version: '01',
  max_messages: 3,
  max_characters: 100,
  used_messages: 1,
  remaining_messages: 2,
  expires_at: '2026-04-14T10:00:00Z',
};
const asking = {
  read_only: false,
  can_send_text: true,
  can_send_images: true,
  server_now: '2026-04-14T09:00:00Z',
  application_status: 'accepted',
  date_status: 'awaiting_confirm',
  qa,
};
const confirmed = { application_status: 'confirmed', date_status: 'confirmed' };
const usedUp = { qa: { ...qa, used_messages: 4, remaining_messages: 0 } };
const locked = { text: false, images: false, readOnly: true };

test.each([
  ['asking', {}, { text: true, images: false, maxCharacters: 100, remainingMs: 3_600_000 }],
  ['asking, with no quota', { qa: null }, { ...locked, maxCharacters: 1000 }],
  ['asking, used up', usedUp, { ...locked, qa: usedUp.qa }],
  ['asking, at the deadline', { server_now: qa.expires_at }, { ...locked, expired: true }],
  [
    'confirmed, used up',
    { ...confirmed, ...usedUp },
    { text: true, images: true, maxCharacters: 1000 },
  ],
  [
    'confirmed, pictures only',
    { ...confirmed, can_send_text: false },
    { text: false, readOnly: false },
  ],
  ['cancelled', { ...confirmed, date_status: 'cancelled' }, locked],
  ['contradicting itself', { ...confirmed, read_only: true }, { ...locked, full: true }],
  ['without the field of the quota', { ...confirmed, qa: undefined }, locked],
  ['with too long a limit', { qa: { ...qa, max_characters: 1001 } }, { ...locked, qa: null }],
  ['with no policy', { qa: { ...qa, policy_version: '0' } }, locked],
  ['miscounted', { qa: { ...qa, remaining_messages: 3 } }, locked],
])('a conversation %s', (_, change, access) => {
  expect(dateChatAccess({ ...asking, ...change } as DateChatSnapshot)).toMatchObject(access);
});

test('nothing may be sent before a snapshot, or after the own timer ran out', () => {
  expect(dateChatAccess(null)).toMatchObject(locked);
  expect(dateChatAccess(asking as DateChatSnapshot, true)).toMatchObject({
    ...locked,
    expired: true,
  });
});
