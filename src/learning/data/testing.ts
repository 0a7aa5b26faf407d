import { createStore } from '../../core/state/store';
import { createAccountScope } from '../../startup/auth/accountScope';
import { INITIAL_SESSION_STATE, type SessionState } from '../../startup/session/sessionState';
import { createLearningScope } from './learningScope';

let accounts = 0;

/** The scope of a signed-in account of its own, and what may happen to its session. */
export function testScope() {
  accounts += 1;
  const account = `account-${accounts}`;
  const become = (status: SessionState['status'], subjectId: string | null = null) =>
    session.set({ ...INITIAL_SESSION_STATE, status, subjectId });
  const session = createStore(INITIAL_SESSION_STATE);
  become('authenticated', account);
  const owner = createAccountScope({ ...session, getGeneration: () => 0 }, account, 0);
  return {
    scope: createLearningScope(owner, true),
    interrupt: () => become('retryable'),
    restore: () => become('authenticated', account),
    signOut: () => become('anonymous'),
  };
}

/** Lets everything run that waits for nothing but promises. */
export const settle = () => new Promise<void>((resolve) => setImmediate(resolve));

/** An answer that comes when the test says so. */
export function later<Value = void>() {
  let resolve!: (value: Value) => void;
  let reject!: (reason: unknown) => void;
  const promise = new Promise<Value>((succeed, fail) => {
    resolve = succeed;
    reject = fail;
  });
  return { promise, resolve, reject };
}
