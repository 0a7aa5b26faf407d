import { z } from 'zod';

const buildNumber = z.int().positive();
const platform = z.enum(['android', 'ios']);
const versionName = z.string().min(1).max(32);

export const installedVersionSchema = z.object({
  client_platform: platform,
  current_version: versionName,
  build_number: buildNumber,
});

export const versionDecisionSchema = z.object({
  client_platform: platform,
  current_version: versionName,
  current_build_number: buildNumber,
  supported: z.boolean(),
  update_required: z.boolean(),
  /** "optional" recommends the update; no other word stands in anybody's way. */
  update_policy: z.string().nullish(),
  latest_version: z.string().min(1),
  latest_build_number: buildNumber,
  latest_release_notes: z.string().nullish(),
});

export type ClientPlatform = z.infer<typeof platform>;
export type InstalledVersion = z.infer<typeof installedVersionSchema>;
export type VersionDecision = z.infer<typeof versionDecisionSchema>;

/** What the server's judgement of this build means for the person holding the phone. */
type DecisionKind = 'required' | 'recommended' | 'supported' | 'unavailable';

export function decisionKind(
  decision: Pick<VersionDecision, 'update_required' | 'supported' | 'update_policy'>,
): DecisionKind {
  if (decision.update_required) return 'required';
  if (!decision.supported) return 'unavailable';
  return decision.update_policy === 'optional' ? 'recommended' : 'supported';
}

/** Names the build that an upgrade leads to. */
export function targetKey(
  decision: Pick<VersionDecision, 'client_platform' | 'latest_build_number'>,
): string {
  return `${decision.client_platform}:${decision.latest_build_number}`;
}
