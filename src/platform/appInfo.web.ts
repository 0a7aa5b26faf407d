import { randomBytes } from './crypto';

const ID_KEY = 'quorvelin.device-id';

/** A browser has no such id; a random one that is kept takes its place. */
export function androidId(): string | null {
  const stored = localStorage.getItem(ID_KEY);
  if (stored) return stored;
  const id = Array.from(randomBytes(8), (byte) => byte.toString(16).padStart(2, '0')).join('');
  localStorage.setItem(ID_KEY, id);
  return id;
}

// The build writes the app's configuration here. Read through `expo-constants`, it would cost every
// start the two dozen modules of the bridge to the phone.
export const configuredVersion = (): string | null =>
  JSON.parse(process.env.APP_MANIFEST ?? '{}').version ?? null;

// The browser build counts as the first build of the configured version.
export const versionName = (): string | null => configuredVersion() ?? '0.1.0';
export const buildNumber = (): string | null => '1';

export const deviceName = (): string | null => null;
export const runsInGenericClient = (): boolean => false;
