import * as SplashScreen from 'expo-splash-screen';

/** Keeps the system's first picture until `hideSplash`, and lets it go without a fade. */
export function holdSplash(): void {
  SplashScreen.setOptions({ duration: 0, fade: false });
  SplashScreen.preventAutoHideAsync().catch(() => {});
}

export function hideSplash(): void {
  SplashScreen.hideAsync().catch(() => {});
}
