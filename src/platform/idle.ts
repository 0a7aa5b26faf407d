/**
 * Runs the task once the JavaScript thread has nothing more urgent to do, at the latest after
 * `timeoutMs` when given. Gives back a function that cancels a task not yet run.
 */
export function runWhenIdle(task: () => void, timeoutMs?: number): () => void {
  if (typeof requestIdleCallback !== 'function') {
    const timer = setTimeout(task, 0);
    return () => clearTimeout(timer);
  }
  // Android's idle callbacks ignore their time limit, and its timers rest in the background: only
  // together do they keep the promise.
  const timer = timeoutMs === undefined ? undefined : setTimeout(run, timeoutMs);
  const handle = requestIdleCallback(run);

  function cancel(): void {
    clearTimeout(timer);
    cancelIdleCallback(handle);
  }
  function run(): void {
    cancel();
    task();
  }
  return cancel;
}
