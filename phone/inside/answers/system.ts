// The phone itself, and what the app knows about its own build.
import { device, outside } from '../outside';
import { live } from './live';
import { askPermission, permission } from './permissions';

const MANIFEST = {
  name: 'Quorvelin',
  slug: 'quorvelin',
  version: '0.1.0',
  android: { package: 'app.quorvelin.mobile.dev' },
  extra: { pushConfigured: true, messageChannel: 'messages' },
};

const fonts: string[] = [];

export function uuid(): string {
  const bytes = new Uint8Array(16);
  outside.random(bytes);
  const hex = [...bytes].map((byte) => byte.toString(16).padStart(2, '0')).join('');
  return hex.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12})$/, '$1-$2-4$3-8$4-$5');
}

const connection = () => ({
  type: device.online ? 'WIFI' : 'NONE',
  isConnected: device.online,
  isInternetReachable: device.online,
});

export const reconnected = () => live('ExpoNetwork').emit('onNetworkStateChanged', connection());

export const systemAnswers = {
  // Modules of an older kind, of which there are none.
  NativeModulesProxy: { exportedMethods: {}, modulesConstants: {} },
  ExponentConstants: {
    manifest: JSON.stringify(MANIFEST),
    appOwnership: null,
    executionEnvironment: 'bare',
    statusBarHeight: 24,
    sessionId: 'phone',
    debugMode: false,
    isHeadless: false,
    systemFonts: ['sans-serif'],
    deviceName: 'Phone',
    platform: { android: {} },
  },
  ExpoApplication: {
    applicationName: MANIFEST.name,
    applicationId: MANIFEST.android.package,
    nativeApplicationVersion: MANIFEST.version,
    nativeBuildVersion: '1',
    androidId: 'abcdef0123456789',
    getInstallReferrerAsync: () => device.installReferrer,
  },
  ExpoSplashScreen: {
    preventAutoHideAsync: () => true,
    hideAsync: () => true,
    hide() {},
    setOptions() {},
  },
  ExpoCrypto: {
    getRandomValues(bytes: Uint8Array) {
      outside.random(bytes);
    },
    randomUUID: uuid,
    digest(_algorithm: string, result: Uint8Array, data: Uint8Array) {
      result.set(outside.sha256(data));
    },
  },
  ExpoNetwork: {
    getNetworkStateAsync: connection,
  },
  ExpoDevice: {
    deviceName: 'Phone',
    brand: 'phone',
    manufacturer: 'phone',
    modelName: 'Phone',
    isDevice: true,
    osName: 'Android',
    osVersion: '14',
    totalMemory: 3e9,
    supportedCpuArchitectures: ['arm64-v8a'],
    getDeviceTypeAsync: () => 1,
  },
  ExpoFontLoader: {
    getLoadedFonts: () => [...fonts],
    loadAsync(name: string) {
      fonts.push(name);
    },
  },
  ExpoClipboard: {
    getStringAsync: () => device.clipboard,
    setStringAsync(text: string) {
      device.clipboard = text;
      return true;
    },
    hasStringAsync: () => device.clipboard !== '',
  },
  ExpoCamera: {
    isModernBarcodeScannerAvailable: true,
    toggleRecordingAsyncAvailable: false,
    getCameraPermissionsAsync: () => permission('camera'),
    requestCameraPermissionsAsync: () => askPermission('camera'),
  },
  ExpoSystemUI: { setBackgroundColorAsync() {} },
};
