import { preloadRuntime } from '../../core/http/preloadRuntime';
import type { PushService } from '../../platform/pushTypes';

const REST_MS = 800;

/** Resolves once the person waits for nothing, and has let the app alone for a moment. */
function rest(signal: AbortSignal): Promise<void> {
  return new Promise((resolve) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = preloadRuntime.subscribe(follow);
    signal.addEventListener('abort', end);
    follow();

    function follow(): void {
      clearTimeout(timer);
      const busy = preloadRuntime.foregroundRequests() + preloadRuntime.foregroundActions();
      if (busy === 0) timer = setTimeout(end, REST_MS);
    }
    function end(): void {
      clearTimeout(timer);
      stop();
      signal.removeEventListener('abort', end);
      resolve();
    }
  });
}

/**
 * Whether notifications may be shown. The phone's question takes the app to the background, which
 * ends what is being read, so it waits until the first screen is there.
 */
export async function askAtRest(
  push: Pick<PushService, 'permission'>,
  signal: AbortSignal,
): Promise<boolean> {
  if (await push.permission(false)) return true;
  await rest(signal);
  return !signal.aborted && push.permission(true);
}
