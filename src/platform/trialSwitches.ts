// What a phone decides for itself, a browser twin is told by a switch. A person sets them in the
// address (`/?trial=camera:refused,network:lowData`; `?trial=` clears all), a journey with
// `setTrial`. They are session cookies, so they can be set before the page exists and outlive a reload.

const ACCESS = ['granted', 'refused', 'blocked'] as const;

/** The first value is the normal one. "blocked" is a refusal that the phone would not ask about again. */
const SWITCHES = {
  camera: ACCESS,
  photos: [...ACCESS, 'limited'],
  notifications: ACCESS,
  location: ['browser', ...ACCESS],
  position: ['found', 'servicesOff', 'unavailable', 'silent', 'inaccurate'],
  map: ['ready', 'notConfigured', 'silent'],
  network: ['normal', 'lowData'],
  power: ['normal', 'low'],
  memory: ['normal', 'short'],
  recogniser: ['whole', 'absent', 'photoOnly', 'failing'],
} as const;

export type TrialSwitches = { [Name in keyof typeof SWITCHES]: (typeof SWITCHES)[Name][number] };

export const TRIAL_COOKIE_PREFIX = 'trial.';
export const TRIAL_CHANGE_EVENT = 'trialchange';

let addressRead = false;

function readAddress(): void {
  addressRead = true;
  // The address that the page was opened with: navigation may have changed the shown one already.
  const opened = performance.getEntriesByType('navigation')[0]?.name ?? window.location.href;
  const wishes = new URL(opened).searchParams.get('trial')?.split(',');
  if (!wishes) return;
  for (const [name, values] of Object.entries(SWITCHES)) {
    const value = values.find((each) => wishes.includes(`${name}:${each}`)) ?? values[0];
    // biome-ignore lint/suspicious/noDocumentCookie: the cookie store answers too late for a switch.
    document.cookie = `${TRIAL_COOKIE_PREFIX}${name}=${value};path=/;samesite=strict`;
  }
}

/** Whether this is a build to try the app out with, where twins may make things up. */
export const isTrialBuild = (): boolean =>
  process.env.EXPO_PUBLIC_APP_ENV?.trim().toLowerCase() !== 'production';

/** How a switch stands now. For browser twins only; a released app knows the normal value alone. */
export function trialSwitch<Name extends keyof TrialSwitches>(name: Name): TrialSwitches[Name] {
  const values: readonly string[] = SWITCHES[name];
  if (!isTrialBuild()) return values[0] as TrialSwitches[Name];
  if (!addressRead) readAddress();
  const cookies = document.cookie.split('; ');
  const chosen = values.find((value) => cookies.includes(`${TRIAL_COOKIE_PREFIX}${name}=${value}`));
  return (chosen ?? values[0]) as TrialSwitches[Name];
}

export function onTrialSwitchChange(listener: () => void): () => void {
  const changed = () => listener();
  window.addEventListener(TRIAL_CHANGE_EVENT, changed);
  return () => window.removeEventListener(TRIAL_CHANGE_EVENT, changed);
}
