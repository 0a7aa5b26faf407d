import { createStore } from '../../core/state/store';
import { versionHold } from '../presentation/readOnly';
import { INITIAL_SESSION_STATE, type SessionState } from '../session/sessionState';
import { createAccountScope } from './accountScope';

const state = (change: Partial<SessionState>): SessionState => ({
  ...INITIAL_SESSION_STATE,
  ...change,
});
const SIGNED_IN = state({ status: 'authenticated', subjectId: 'noy' });
const SOMEBODY_ELSE = state({ status: 'authenticated', subjectId: 'kham' });
const RESTORING = state({ status: 'retryable', interruptedSubjectId: 'noy' });
const SIGNED_OUT = state({ status: 'anonymous' });

function setUp(first: SessionState) {
  const session = createStore(first);
  const scope = createAccountScope({ ...session, getGeneration: () => 1 }, 'noy', 1);
  let isRestored = false;
  scope.whenRestored().then(() => {
    isRestored = true;
  });
  return {
    session,
    async look() {
      await Promise.resolve();
      return [isRestored, scope.canSend(), scope.isCurrent()];
    },
  };
}

afterEach(() => versionHold.set(false));

test.each([
  ['the same person comes back', SIGNED_IN, [true, true, true]],
  ['somebody else does', SOMEBODY_ELSE, [true, false, false]],
  ['it ends in a sign-out', SIGNED_OUT, [true, false, false]],
])('a wait for the session ends when %s', async (_, next, expected) => {
  const { session, look } = setUp(RESTORING);
  expect(await look()).toEqual([false, false, true]);
  session.set(next);
  expect(await look()).toEqual(expected);
});

test('nothing is sent before the version is confirmed, though the person is signed in', async () => {
  versionHold.set(true);
  const { look } = setUp(SIGNED_IN);
  expect(await look()).toEqual([false, false, true]);
  versionHold.set(false);
  expect(await look()).toEqual([true, true, true]);
});
