import type { ForegroundLocationManager } from './ForegroundLocationManager';

const TICK_MS = 60_000;

interface AppStates {
  readonly current: () => string;
  readonly onChange: (listener: (state: string) => void) => () => void;
}

/** Lets a manager follow the app's state, and ticks it while the app is active. Returns how to stop. */
export function keepLocating(manager: ForegroundLocationManager, app: AppStates): () => void {
  let interval: ReturnType<typeof setInterval> | undefined;
  function apply(state: string): void {
    clearInterval(interval);
    manager.setForeground(state === 'active');
    if (state === 'active') interval = setInterval(() => void manager.tick(), TICK_MS);
  }

  apply(app.current());
  void manager.init();
  const stopListening = app.onChange(apply);
  return () => {
    stopListening();
    apply('background');
  };
}
