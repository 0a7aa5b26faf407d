import { canEnterBusiness, type VersionSnapshot } from './VersionController';
import { decisionKind } from './versionDecision';

/**
 * What stands between a person and the app. "read-only" shows stored content until it is known;
 * "recommended" lies over the app, which goes on beneath.
 */
type GateOutcome = 'entered' | 'read-only' | 'checking' | 'failed' | 'required' | 'recommended';

export function gateOutcome(
  version: Pick<VersionSnapshot, 'phase' | 'decision' | 'dismissedTarget'>,
  startup: { readonly restored: boolean; readonly account: string | null },
): GateOutcome {
  const { phase, decision } = version;
  if (canEnterBusiness(version)) return 'entered';
  if (!decision && startup.restored && startup.account) return 'read-only';
  const kind = decision && decisionKind(decision);
  if (kind === 'required' || kind === 'recommended') return kind;
  return phase === 'idle' || phase === 'checking' ? 'checking' : 'failed';
}
