import { canEnterBusiness, type VersionSnapshot } from './VersionController';
import { decisionKind } from './versionDecision';

/** What stands between a person and the app. "read-only" shows stored content until it is known. */
type GateOutcome = 'entered' | 'read-only' | 'checking' | 'failed' | 'required' | 'recommended';

export function gateOutcome(
  version: Pick<VersionSnapshot, 'phase' | 'decision' | 'dismissedTarget'>,
  startup: { readonly restored: boolean; readonly account: string | null },
): GateOutcome {
  const { phase, decision } = version;
  if (canEnterBusiness(version)) return 'entered';
  if (!decision && startup.restored && startup.account) return 'read-only';
  const kind = decision && decisionKind(decision);
  if (kind === 'required') return 'required';
  if (phase === 'idle' || phase === 'checking') return 'checking';
  return phase === 'failed' || kind === 'unavailable' ? 'failed' : 'recommended';
}
