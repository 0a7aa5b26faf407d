import { buildNumber, runsInGenericClient, versionName } from '../../platform/appInfo';
import { type InstalledVersion, installedVersionSchema } from './versionDecision';

/** The installed version cannot be read, so nobody can judge it. */
export class VersionMetadataError extends Error {
  override readonly name = 'VersionMetadataError';
}

export function parseNativeVersion(
  platform: string,
  version: string | null | undefined,
  build: string | null | undefined,
): InstalledVersion {
  if (!version?.trim() || !build || !/^[0-9]+$/.test(build)) {
    throw new VersionMetadataError('Installed application metadata unavailable');
  }
  const installed = installedVersionSchema.safeParse({
    client_platform: platform,
    current_version: version,
    build_number: Number(build),
  });
  if (!installed.success) {
    throw new VersionMetadataError('Installed application metadata invalid');
  }
  return installed.data;
}

export function readInstalledVersion(): InstalledVersion {
  if (runsInGenericClient()) {
    throw new VersionMetadataError('A Quorvelin native build is required');
  }
  return parseNativeVersion('android', versionName(), buildNumber());
}
