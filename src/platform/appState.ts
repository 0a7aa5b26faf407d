import { AppState, type AppStateStatus } from 'react-native';

/** "active" while the app is in front; Android also reports "background". */
export type AppPhase = AppStateStatus;

export function currentAppState(): AppPhase {
  return AppState.currentState;
}

export function onAppStateChange(listener: (state: AppPhase) => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}
