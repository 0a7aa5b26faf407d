// Fits the phone's script engine to the app. Imported before everything else, since packages look
// at the engine while they load.

const settled = (promise: unknown): Promise<PromiseSettledResult<unknown>> =>
  Promise.resolve(promise).then(
    (value) => ({ status: 'fulfilled', value }),
    (reason: unknown) => ({ status: 'rejected', reason }),
  );

/** What `Promise.allSettled` does, for an engine whose own promises came without it. */
export const allSettled = (promises: Iterable<unknown>) =>
  Promise.all(Array.from(promises, settled));

Promise.allSettled ??= allSettled as typeof Promise.allSettled;

// zod writes a function for each schema and has the engine compile it at the first check. That takes
// the phone longer than thousands of checks without it.
Object.assign(globalThis, { __zod_globalConfig: { jitless: true } });
