/**
 * Runs the task once the JavaScript thread has nothing more urgent to do, at the latest after
 * `timeoutMs` when given. Gives back a function that cancels a task not yet run.
 */
export function runWhenIdle(task: () => void, timeoutMs?: number): () => void {
  if (typeof requestIdleCallback !== 'function') {
    const timer = setTimeout(task, 0);
    return () => clearTimeout(timer);
  }
  const handle = requestIdleCallback(
    () => task(),
    timeoutMs === undefined ? undefined : { timeout: timeoutMs },
  );
  return () => cancelIdleCallback(handle);
}
