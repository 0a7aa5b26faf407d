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
  const value = process.env.EXPO_PUBLIC_APP_ENV;
  return value === 'production' || value === 'development' ? value : 'staging';
}

const build = environments[environment()];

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
