/*
 * Runs the greeting against the sandbox backend, with switches that make chosen requests fail, and
 * checks what is sent again, which error is kept and when a chat is opened.
 */
import { accountOf } from '../../../sandbox/backend';
import { connectSandbox } from '../../../sandbox/testing';
import { chatApi } from '../../chat/api/chatApi';
import { failureReason } from '../../core/errors/outcome';
import { socialApi } from '../../social/api/socialApi';
import { createGreeting } from './greeting';

const DIRECT = '/api/v1/chat/conversations/direct';

/**
 * Each call connects a new sandbox and creates a new greeting, so keys and a remembered peer do
 * not carry over between tests.
 */
function greet(who: string) {
  const { sandbox } = connectSandbox();
  const peer = accountOf(sandbox, who).id;
  const profileId = sandbox.world.social.profiles.of(peer)?.id ?? '';
  const path = `/api/v1/social/profiles/${profileId}/greeting`;
  const greeting = createGreeting(profileId, { greet: socialApi.greeting, direct: chatApi.direct });
  const attempt = { canChat: true, isWanted: () => true, open: jest.fn(() => true) };
  return { switches: sandbox.switches, peer, path, greeting, attempt };
}

// The first run loses the greeting, the second repeats it but fails to open the chat, and the
// third goes straight to the chat with the remembered peer.
test('a lost greeting keeps its key, and a chat that fails costs no further greeting', async () => {
  const { switches, peer, path, greeting, attempt } = greet('ruoxi');
  switches.add({ path, times: 1, drop: 'after' });
  switches.add({ path: DIRECT, times: 1, answer: { status: 500 } });
  for (const fails of [true, true, false]) {
    await greeting.run(attempt);
    expect(Boolean(greeting.getSnapshot().error)).toBe(fails);
  }
  // Comparing the rest with a list of one key proves two things: there were exactly two greeting
  // calls, and both used the same key.
  const [first, ...later] = switches.callsOf(path).map(({ idempotencyKey }) => idempotencyKey);
  expect(later).toEqual([first]);
  expect(attempt.open.mock.calls).toEqual([[expect.any(String), peer]]);
});

test('a refusal carries its reason', async () => {
  const { greeting, attempt } = greet('siyuan');
  await greeting.run(attempt);
  expect(failureReason(greeting.getSnapshot().error)).toBe('awaiting_reply');
});

// One person accepts the greeting and the other refuses it, so both the early return and the
// swallowed error are covered.
test.each(['ruoxi', 'siyuan'])('once the card has gone, greeting %s shows nothing', async (who) => {
  const { greeting, attempt } = greet(who);
  await greeting.run({ ...attempt, isWanted: () => false });
  expect(greeting.getSnapshot()).toEqual({ running: false, error: null });
  expect(attempt.open).not.toHaveBeenCalled();
});
