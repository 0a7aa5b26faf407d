import { createStore } from '../../core/state/store';
import type { SessionState } from '../../startup/session/sessionState';
import { createLearningScope } from './learningScope';

let accounts = 0;

/** The scope of a signed-in account of its own, and what may happen to its session. */
export function testScope() {
  const session = createStore<Pick<SessionState, 'status'>>({ status: 'authenticated' });
  const is = (status: SessionState['status']) => session.getSnapshot().status === status;
  accounts += 1;
  const owner = {
    key: `account-${accounts}:0`,
    isCurrent: () => !is('anonymous'),
    canSend: () => is('authenticated'),
  };
  return {
    scope: createLearningScope(owner, session, true),
    interrupt: () => session.set({ status: 'retryable' }),
    restore: () => session.set({ status: 'authenticated' }),
    signOut: () => session.set({ status: 'anonymous' }),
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
