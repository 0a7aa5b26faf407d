import { preloadRuntime } from '../../core/http/preloadRuntime';
import { type NetworkSnapshot, networkState } from '../../core/network/networkState';
import { runWhenIdle } from '../../platform/idle';

/** How long a person must have left the app alone. */
const REST_MS = 300;

/** Whether the phone can spare anything for a tab that nobody looks at. */
export const preparationAllowed = ({
  foreground,
  restricted,
  memoryPressure,
  connectivity,
}: NetworkSnapshot): boolean =>
  foreground && !restricted && !memoryPressure && connectivity !== 'offline';

/**
 * Calls back with true once hidden work disturbs nobody, and with false whenever the person acts
 * or the phone runs short. Ends with the returned function.
 */
export function followQuietMoments(
  listener: (quiet: boolean) => void,
  isInputQuiet: () => boolean,
): () => void {
  let cancelStep = () => {};
  let actions = -1;
  let allowed = false;

  function after(ms: number): void {
    const timer = setTimeout(whenIdle, ms);
    cancelStep = () => clearTimeout(timer);
  }

  function whenIdle(): void {
    cancelStep = runWhenIdle(() => {
      if (isInputQuiet()) listener(true);
      else after(REST_MS);
    });
  }

  function update(): void {
    const nowAllowed = preparationAllowed(networkState.getSnapshot());
    const nowActions = preloadRuntime.foregroundActions();
    if (nowAllowed === allowed && nowActions === actions) return;
    allowed = nowAllowed;
    actions = nowActions;
    cancelStep();
    if (!allowed || actions > 0) {
      listener(false);
      return;
    }
    const rested = Date.now() - preloadRuntime.lastForegroundActionAt();
    // Below zero once the clock was set back.
    if (rested < REST_MS) after(REST_MS - Math.max(0, rested));
    else whenIdle();
  }

  const stopActions = preloadRuntime.subscribe(update);
  const stopNetwork = networkState.subscribe(update);
  update();
  return () => {
    cancelStep();
    stopActions();
    stopNetwork();
  };
}
