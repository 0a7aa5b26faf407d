import type { NetworkState } from '../network/networkState';
import { createListeners } from '../state/store';

/** Tells whether a part of a screen can be seen and so may read. */
export interface ReadVisibilitySource {
  getSnapshot(): boolean;
  /** The listener is called whenever the answer may have changed. */
  subscribe(listener: () => void): () => void;
}

/** What visibility needs of a navigation screen. */
interface FocusSource {
  isFocused(): boolean;
  addListener(event: 'focus' | 'blur', listener: () => void): () => void;
}

/** Visible while the app is in front and the screen, if there is one, has focus. */
export function screenVisibility(
  network: Pick<NetworkState, 'getSnapshot' | 'subscribe'>,
  screen?: FocusSource,
): ReadVisibilitySource {
  const { subscribe, notify, count } = createListeners();
  let detach: (() => void)[] = [];

  return {
    getSnapshot: () => network.getSnapshot().foreground && (screen?.isFocused() ?? true),
    subscribe(listener) {
      if (count() === 0) {
        detach = [network.subscribe(notify)];
        if (screen) {
          detach.push(screen.addListener('focus', notify), screen.addListener('blur', notify));
        }
      }
      const leave = subscribe(listener);
      return () => {
        leave();
        if (count() > 0) return;
        for (const stop of detach) stop();
        detach = [];
      };
    },
  };
}

/** A part of what the outer source stands for: visible only while both are. */
export function narrowedVisibility(
  outer: ReadVisibilitySource,
  enabled: boolean,
): ReadVisibilitySource {
  return { getSnapshot: () => enabled && outer.getSnapshot(), subscribe: outer.subscribe };
}
