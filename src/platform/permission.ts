/** How one of the phone's permissions stands. */
export interface PermissionAnswer {
  readonly granted: boolean;
  readonly status: 'granted' | 'denied' | 'undetermined';
  /** False once the phone no longer shows its question; only the settings help then. */
  readonly canAskAgain: boolean;
}

/** The answer of a browser twin whose trial switch stands at `access`. */
export function trialPermission(
  access: 'granted' | 'limited' | 'refused' | 'blocked',
): PermissionAnswer {
  const granted = access === 'granted' || access === 'limited';
  return { granted, status: granted ? 'granted' : 'denied', canAskAgain: access !== 'blocked' };
}
