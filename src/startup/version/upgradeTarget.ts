import { canOpenUrl, openUrl } from '../../platform/links';
import type { ClientPlatform } from './versionDecision';

export interface UpgradeTarget {
  readonly url: string;
  /** The address only stands in for a real download. */
  readonly simulated: boolean;
}

/** Where the app's web host keeps the newest installation package. */
const ANDROID_DOWNLOAD_URL =
  process.env.EXPO_PUBLIC_ANDROID_DOWNLOAD_URL ||
  'https://beta.quorvelin.example/downloads/android/latest.apk';

export function resolveUpgradeTarget(
  platform: ClientPlatform,
  androidUrl = ANDROID_DOWNLOAD_URL,
): UpgradeTarget {
  if (platform !== 'android') {
    return { url: `https://upgrade.example/pivra/${platform}`, simulated: true };
  }
  const url = new URL(androidUrl);
  // What is downloaded there gets installed, so nobody on the way may change it.
  if (url.protocol !== 'https:' || url.username || url.password) {
    throw new Error('Invalid upgrade URL');
  }
  return { url: url.href, simulated: false };
}

export async function openUpgradeTarget({ url }: UpgradeTarget): Promise<void> {
  if (!(await canOpenUrl(url))) throw new Error('Upgrade URL unavailable');
  await openUrl(url);
}
