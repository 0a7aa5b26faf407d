import * as SplashScreen from 'expo-splash-screen';

let covers = false;
const watchers = new Set<() => void>();

/** Keeps the system's first picture until `hideSplash`, and lets it go without a fade. */
export function holdSplash(): void {
  covers = true;
  SplashScreen.setOptions({ duration: 0, fade: false });
  SplashScreen.preventAutoHideAsync().catch(() => {});
}

/** Whoever draws nothing beneath it draws first, and then it goes. */
export function hideSplash(): void {
  covers = false;
  for (const tell of watchers) tell();
  setTimeout(() => SplashScreen.hideAsync().catch(() => {}), 0);
}

/** Whether the splash screen hides all that the app draws. */
export const splashCovers = (): boolean => covers;

export function watchSplash(tell: () => void): () => void {
  watchers.add(tell);
  return () => watchers.delete(tell);
}
