// What the phone tells about this app and itself. The native modules are loaded with the first
// call, so that what merely imports this file stays light.
const application = () => require('expo-application') as typeof import('expo-application');
const constants = () => (require('expo-constants') as typeof import('expo-constants')).default;
const device = () => require('expo-device') as typeof import('expo-device');
const expo = () => require('expo') as typeof import('expo');

/** Stays the same until the phone is reset; null while it is locked after a start. */
export const androidId = (): string | null => application().getAndroidId() || null;

export const versionName = (): string | null => application().nativeApplicationVersion;
export const buildNumber = (): string | null => application().nativeBuildVersion;

/** The version that the build was configured with. */
export const configuredVersion = (): string | null => constants().expoConfig?.version ?? null;

/** Null also where the system keeps the name to itself, which some versions do with an exception. */
export function deviceName(): string | null {
  try {
    return device().deviceName;
  } catch {
    return null;
  }
}

/** True inside a general-purpose client, whose version and build say nothing about this app. */
export const runsInGenericClient = (): boolean => expo().isRunningInExpoGo();
