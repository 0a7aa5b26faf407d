import type { TransferHandle } from '../http/preloadRuntime';
import { isRemote } from './imageServices';

/**
 * Counts one view's network load as the user's own traffic while its screen is visible, so that
 * background work makes way for it.
 */
export function createImageLoadActivity(
  uri: string | undefined,
  isVisible: () => boolean,
  begin: () => TransferHandle,
) {
  let loading = false;
  let transfer: TransferHandle | null = null;

  function finish() {
    transfer?.finish();
    transfer = null;
  }

  function follow() {
    if (!isVisible()) finish();
    else if (loading && !transfer && uri && isRemote(uri)) transfer = begin();
  }

  return {
    loadStarted() {
      finish();
      loading = true;
      follow();
    },
    loadEnded() {
      loading = false;
      finish();
    },
    visibilityChanged: follow,
  };
}
