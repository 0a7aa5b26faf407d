interface ReferralInstallModule {
  readSource(): unknown;
  dismiss(id: string): boolean;
}

// Loaded with the first call, so that what merely imports this file stays light.
function native(): ReferralInstallModule | null {
  const { optionalNativeModule } = require('./nativeModules') as typeof import('./nativeModules');
  return optionalNativeModule<ReferralInstallModule>('QuorvelinReferralInstall');
}

/** The invitation that came with the installation, as the phone tells it; nobody has checked it. */
export function readInstallSource(): unknown {
  return native()?.readSource() ?? null;
}

/** Never offers that invitation again; false when the phone could not take note of it. */
export function dismissInstallSource(id: string): boolean {
  return native()?.dismiss(id) ?? true;
}
