import type { ExpoConfig } from 'expo/config';
import { version } from './package.json';

type Environment = 'development' | 'staging' | 'production';

const environments: Record<Environment, { name: string; scheme: string; package: string }> = {
  development: {
    name: 'Quorvelin Dev',
    scheme: 'quorvelin-dev',
    package: 'app.quorvelin.mobile.dev',
  },
  staging: {
    name: 'Quorvelin Beta',
    scheme: 'quorvelin-beta',
    package: 'app.quorvelin.mobile.beta',
  },
  production: { name: 'Quorvelin', scheme: 'pivra', package: 'app.quorvelin.mobile' },
};

function environment(): Environment {
  // As the app itself reads it: its links must have the scheme that the system knows it by.
  const value = process.env.EXPO_PUBLIC_APP_ENV?.trim().toLowerCase();
  return value === 'production' || value === 'staging' ? value : 'development';
}

const build = environments[environment()];

/** Web links that open the app instead of the browser, once their sites name it in assetlinks.json. */
function webLinks() {
  const beta = environment() === 'staging' ? process.env.EXPO_PUBLIC_BETA_ORIGIN : undefined;
  const data = [process.env.EXPO_PUBLIC_INVITE_ORIGIN, beta].flatMap((origin) =>
    origin ? [{ scheme: 'https', host: new URL(origin).host }] : [],
  );
  if (data.length === 0) return [];
  return [{ action: 'VIEW', autoVerify: true, data, category: ['BROWSABLE', 'DEFAULT'] }];
}

const config: ExpoConfig = {
  name: build.name,
  slug: 'quorvelin',
  version,
  // Every build also opens links of the released app.
  scheme: [...new Set(['pivra', build.scheme])],
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: './assets/icon.png',
  platforms: ['android', 'web'],
  android: {
    package: build.package,
    versionCode: 1,
    intentFilters: webLinks(),
    adaptiveIcon: {
      foregroundImage: './assets/adaptive-foreground.png',
      monochromeImage: './assets/adaptive-monochrome.png',
      backgroundColor: '#F3FBF8',
    },
    // RECORD_AUDIO: speaking practice, speech translation and voice messages.
    permissions: ['android.permission.RECORD_AUDIO', 'android.permission.INTERNET'],
    blockedPermissions: [
      'android.permission.READ_EXTERNAL_STORAGE',
      'android.permission.WRITE_EXTERNAL_STORAGE',
      'android.permission.SYSTEM_ALERT_WINDOW',
      // Packages ask for these two; what they do with them the app does not use.
      'android.permission.ACCESS_WIFI_STATE',
      'android.permission.VIBRATE',
    ],
    allowBackup: false,
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png' },
  plugins: [
    [
      'expo-splash-screen',
      { image: './assets/splash.png', imageWidth: 160, backgroundColor: '#FFFFFF' },
    ],
    ['expo-audio', { enableBackgroundPlayback: false }],
    ['expo-secure-store', { configureAndroidBackup: true }],
    'expo-sqlite',
    'expo-asset',
    'expo-font',
    'expo-image',
    'expo-status-bar',
    ['expo-build-properties', { android: { minSdkVersion: 24 } }],
  ],
};

export default config;
