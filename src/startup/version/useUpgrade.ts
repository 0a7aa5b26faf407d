import { useEffect, useMemo, useRef, useState } from 'react';
import type { UpgradeTarget } from './upgradeTarget';
import type { ClientPlatform, VersionDecision } from './versionDecision';

export interface UpgradeActions {
  readonly resolveTarget: (platform: ClientPlatform) => UpgradeTarget;
  readonly openTarget: (target: UpgradeTarget) => Promise<unknown>;
}

export interface Upgrade {
  /** Null when the address cannot be trusted. */
  readonly target: UpgradeTarget | null;
  readonly opening: boolean;
  readonly openFailed: boolean;
  readonly open: () => Promise<void>;
}

/** Leads to the build that a decision points to. */
export function useUpgrade(
  decision: VersionDecision | null,
  { resolveTarget, openTarget }: UpgradeActions,
): Upgrade {
  const [opening, setOpening] = useState(false);
  const [openFailed, setOpenFailed] = useState(false);
  const busy = useRef(false);

  const platform = decision?.client_platform;
  const target = useMemo(() => {
    try {
      return platform ? resolveTarget(platform) : null;
    } catch {
      return null;
    }
  }, [platform, resolveTarget]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: every new decision is a fresh start.
  useEffect(() => setOpenFailed(false), [decision]);

  const open = async () => {
    if (!target || busy.current) return;
    busy.current = true;
    setOpening(true);
    setOpenFailed(false);
    try {
      await openTarget(target);
    } catch {
      setOpenFailed(true);
    }
    busy.current = false;
    setOpening(false);
  };
  return { target, opening, openFailed, open };
}
