import { httpClient } from '../../core/http/httpClient';
import { readInstalledVersion } from './installedVersion';
import { VersionController } from './VersionController';
import {
  type InstalledVersion,
  installedVersionSchema,
  type VersionDecision,
  versionDecisionSchema,
} from './versionDecision';

/** Asks the server to judge an installed version. */
export async function checkAppVersion(installed: InstalledVersion): Promise<VersionDecision> {
  const sent = installedVersionSchema.parse(installed);
  const { data } = await httpClient.post('/api/v1/platform/app-version/check', sent, {
    skipAuth: true,
    background: true,
  });
  const decision = versionDecisionSchema.parse(data);
  const judged = [
    decision.client_platform === sent.client_platform,
    decision.current_version === sent.current_version,
    decision.current_build_number === sent.build_number,
  ];
  if (!judged.every(Boolean)) {
    throw new Error('Version response does not match installed application');
  }
  return decision;
}

export const versionController = new VersionController(() =>
  checkAppVersion(readInstalledVersion()),
);
