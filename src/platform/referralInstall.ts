// An invitation page links to the store with `referrer=invite%3D<code>`. The store is asked once;
// its answer, and later that the invitation is not wanted, are kept between runs.
import { sha256OfText } from './crypto';

const KEY = 'quorvelin.install-source';
const NONE = 'null';

// Loaded with the first call, so that what merely imports this file stays light.
const application = () => require('expo-application') as typeof import('expo-application');
const storage = () =>
  (require('expo-sqlite/kv-store') as typeof import('expo-sqlite/kv-store')).default;

let known = NONE;

async function askStore(): Promise<string> {
  const referrer = await application().getInstallReferrerAsync();
  const code = /(?:^|&)invite=([\w-]+)(?:&|$)/.exec(referrer)?.[1];
  const source = code ? JSON.stringify({ code, id: await sha256OfText(referrer) }) : NONE;
  await storage().setItem(KEY, source);
  return source;
}

/** Makes the invitation known to `readInstallSource`. Rejects on a phone without the store. */
export async function fetchInstallSource(): Promise<void> {
  known = (await storage().getItem(KEY)) ?? (await askStore());
}

/** The invitation that came with the installation, as the phone tells it; nobody has checked it. */
export const readInstallSource = (): unknown => JSON.parse(known);

/** Never offers that invitation again; false when the phone could not take note of it. */
export function dismissInstallSource(_id: string): boolean {
  try {
    storage().setItemSync(KEY, NONE);
  } catch {
    return false;
  }
  known = NONE;
  return true;
}
