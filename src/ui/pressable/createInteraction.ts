import { beginForegroundInteraction, type InteractionHandle } from '../../core/http/preloadRuntime';

/** At most one open foreground interaction; background preloading waits until it has ended. */
export function createInteraction() {
  let open: InteractionHandle | undefined;
  return {
    begin() {
      open ??= beginForegroundInteraction();
    },
    end() {
      open?.finish();
      open = undefined;
    },
  };
}
