// One tap plays a sound, while two taps or a long press open. So a single tap acts only once the time
// for a second one has passed.
export const DECOMPOSITION_DOUBLE_PRESS_MS = 300;

export interface PressTracker {
  /** A touch begins on the target with this key. */
  readonly pressIn: (key: string) => void;
  /** The touch ends as a tap. */
  readonly press: (key: string, onDouble: () => void, onSingle?: () => void) => void;
  readonly longPress: (action: () => void) => void;
  /** Drops a tap that still waits for a second one. */
  readonly cancel: () => void;
}

export function createPressTracker(isEnabled: () => boolean): PressTracker {
  let pending: { key: string; until: number; timer: ReturnType<typeof setTimeout> } | null = null;
  let armedKey: string | null = null;
  let longPressed = false;

  const awaits = (key: string) => pending?.key === key && Date.now() <= pending.until;

  function cancel(): void {
    if (pending) clearTimeout(pending.timer);
    pending = null;
    armedKey = null;
  }

  return {
    cancel,

    pressIn(key) {
      const isSecond = awaits(key);
      longPressed = false;
      cancel();
      if (isSecond) armedKey = key;
    },

    press(key, onDouble, onSingle) {
      const swallowed = longPressed || !isEnabled();
      longPressed = false;
      if (swallowed) return;
      const isDouble = armedKey === key || awaits(key);
      cancel();
      if (isDouble) return onDouble();
      const timer = setTimeout(() => {
        pending = null;
        onSingle?.();
      }, DECOMPOSITION_DOUBLE_PRESS_MS);
      pending = { key, until: Date.now() + DECOMPOSITION_DOUBLE_PRESS_MS, timer };
    },

    longPress(action) {
      cancel();
      longPressed = true;
      if (isEnabled()) action();
    },
  };
}
