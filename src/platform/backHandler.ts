import { BackHandler } from 'react-native';

/**
 * Hears the system's back button or gesture. The newest handler is asked first; one that answers
 * true has used the press up.
 */
export function onBackPress(handler: () => boolean): () => void {
  // A closure of its own per call: the system keeps a function it knows already only once.
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => handler());
  return () => subscription.remove();
}
