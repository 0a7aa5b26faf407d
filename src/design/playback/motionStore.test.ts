/*
 * Checks when the motion store counts motion as reduced, with hand-driven sources in place of the
 * system. Each test sets the store up with a promise as the system's answer, then sends changes
 * and reads `isReduced`.
 */
import { createMotionStore } from './motionStore';

function setUp(answer: Promise<boolean>) {
  // Does nothing until the store subscribes and puts its own listener here.
  let tellMotion = (_reduced: boolean) => {};
  let tellApp = (_state: string) => {};
  const store = createMotionStore({
    isReduceMotionEnabled: () => answer,
    onReduceMotionChange(listener) {
      tellMotion = listener;
      return () => {};
    },
    currentAppState: () => 'active',
    onAppStateChange(listener) {
      tellApp = listener;
      return () => {};
    },
  });
  // The first listener makes the store follow its sources and ask its question; without one,
  // `setting` and `app` would reach nobody.
  store.subscribe(() => {});
  return {
    store,
    setting: (reduced: boolean) => tellMotion(reduced),
    app: (state: string) => tellApp(state),
  };
}

test('nothing moves before the system has answered, nor in the background', async () => {
  const { store, app } = setUp(Promise.resolve(false));
  expect(store.isReduced()).toBe(true);
  await Promise.resolve();
  expect(store.isReduced()).toBe(false);
  app('background');
  expect(store.isReduced()).toBe(true);
  app('active');
  expect(store.isReduced()).toBe(false);
});

test('a change wins over the answer to an earlier question; without an answer all stays calm', async () => {
  const changed = setUp(Promise.resolve(false));
  // Sent before the promise can call back, so the answer `false` comes second and must be dropped.
  changed.setting(true);
  await Promise.resolve();
  expect(changed.store.isReduced()).toBe(true);

  const unanswered = setUp(Promise.reject(new Error('no answer')));
  await Promise.resolve();
  expect(unanswered.store.isReduced()).toBe(true);
  unanswered.setting(false);
  expect(unanswered.store.isReduced()).toBe(false);
});
