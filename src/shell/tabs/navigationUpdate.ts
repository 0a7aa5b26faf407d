import { preloadRuntime } from '../../core/http/preloadRuntime';
import { networkState } from '../../core/network/networkState';
import { runWhenIdle } from '../../platform/idle';

/** The first screens may keep the network to themselves for this long. */
const YIELD_MS = 5000;

/**
 * A check that runs once in the life of the process, as soon as it holds nobody up. The result
 * begins to wait for that moment and gives back a function that stops waiting.
 */
export function createUpdateCheck(check: () => Promise<unknown>): () => () => void {
  let attempted = false;

  return function begin() {
    let yields = true;
    let cancelTask: (() => void) | null = null;

    function isIdle(): boolean {
      const { foreground, connectivity } = networkState.getSnapshot();
      const networkFree = !yields || preloadRuntime.foregroundRequests() === 0;
      return foreground && connectivity !== 'offline' && networkFree;
    }

    function run(): void {
      cancelTask = null;
      if (attempted || !isIdle()) return;
      attempted = true;
      clearTimeout(timer);
      void check();
    }

    function attempt(): void {
      if (!attempted && !cancelTask && isIdle()) cancelTask = runWhenIdle(run);
    }

    const timer = setTimeout(() => {
      yields = false;
      attempt();
    }, YIELD_MS);
    const stopRequests = preloadRuntime.subscribe(attempt);
    const stopNetwork = networkState.subscribe(attempt);
    attempt();

    return () => {
      clearTimeout(timer);
      stopRequests();
      stopNetwork();
      cancelTask?.();
    };
  };
}
