import { AppState } from 'react-native';

/**
 * Calls the listener when the system asks apps to free memory. React Native passes this on only on
 * iOS today; on Android memory pressure is reported by the app's own preload policy module.
 */
export function onMemoryWarning(listener: () => void): () => void {
  const subscription = AppState.addEventListener('memoryWarning', listener);
  return () => subscription.remove();
}
