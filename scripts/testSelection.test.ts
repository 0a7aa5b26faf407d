/*
 * Checks belongsTo against a table of names, paths and expected answers. In the sandbox, "chat"
 * takes chatSocket because a capital follows, while "date" leaves dates alone because a small
 * letter does.
 */
import { belongsTo } from './testSelection';

test.each([
  ['chat', 'src/chat/inbox/rows.test.ts', true],
  ['chat', 'e2e/chat/inbox.journey.ts', true],
  ['chat', 'sandbox/world/chat/Chat.test.ts', true],
  ['chat', 'sandbox/routes/chatSocket.test.ts', true],
  ['chat', 'src/dates/chat/rules.test.ts', false],
  ['date', 'sandbox/dates.test.ts', false],
  ['chat/inbox', 'e2e/chat/inbox.journey.ts', true],
  ['chat/inbox', 'src/chat/voice/rules.test.ts', false],
  ['sandbox', 'sandbox/server.test.ts', true],
  ['phone', 'phone/flows/voice.flow.ts', true],
  ['phone/flows/voice', 'phone/flows/voice.flow.ts', true],
])('%s asks for %s: %s', (name, file, wanted) => {
  expect(belongsTo(name, file)).toBe(wanted);
});
