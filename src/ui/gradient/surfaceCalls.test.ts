/*
 * Gives `createSurfaceCalls` a range of native answers, from no module to a throw, and checks that
 * each becomes a plain boolean and never an error for the caller. `done` is what preparing and
 * presenting should resolve to, `quiet` what `isInputQuiet` should return.
 */
import { createSurfaceCalls, type PreparedTabsModule } from './surfaceCalls';

/**
 * The cast lets one answer serve all the calls, even where it does not fit their types.
 */
const answering = (result: unknown) => {
  const call = () => result as never;
  return {
    prepareSurface: call,
    presentViews: call,
    releaseSurface: call,
    releaseAll: call,
    isInputQuiet: call,
  };
};
const throwing = () => {
  throw new Error('native');
};

// No answer and a failure differ for `quiet`: a missing call or `undefined` counts as quiet, a
// throw does not.
test.each<[string, PreparedTabsModule | null, { done: boolean; quiet: boolean }]>([
  ['no module', null, { done: false, quiet: true }],
  ['a module without the calls', {}, { done: false, quiet: true }],
  [
    'yes',
    { ...answering(Promise.resolve(true)), isInputQuiet: () => true },
    { done: true, quiet: true },
  ],
  [
    'no',
    { ...answering(Promise.resolve(false)), isInputQuiet: () => false },
    { done: false, quiet: false },
  ],
  ['nothing', answering(undefined), { done: false, quiet: true }],
  [
    'a rejection',
    { ...answering(Promise.reject(new Error('native'))), isInputQuiet: throwing },
    { done: false, quiet: false },
  ],
  [
    'a throw',
    {
      prepareSurface: throwing,
      presentViews: throwing,
      releaseSurface: throwing,
      releaseAll: throwing,
      isInputQuiet: throwing,
    },
    { done: false, quiet: false },
  ],
])('with %s for an answer', async (_answer, native, { done, quiet }) => {
  const calls = createSurfaceCalls(native);
  expect(await calls.prepare(7)).toBe(done);
  expect(await calls.present([[7, 1]])).toBe(done);
  expect(calls.isInputQuiet()).toBe(quiet);
  expect(() => {
    calls.release(7);
    calls.releaseAll();
  }).not.toThrow();
});
