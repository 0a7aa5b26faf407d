// What follows a save in the editor when a blocked action has led there: may the person go on now?
import { createStore } from '../../core/state/store';
import type {
  ProfileAction,
  SocialCapabilities,
  SocialMeRecord,
  SocialProfileRecord,
} from '../api/profileRecords';

export interface CompletionState {
  readonly checking: boolean;
  readonly error: unknown;
  /** The profile that did not pass. */
  readonly unmet: SocialProfileRecord | null;
}

interface CompletionPorts {
  readonly source: string;
  /** False when the editor was opened for another account. */
  readonly isOwnErrand: boolean;
  readonly canSend: () => boolean;
  readonly isFocused: () => boolean;
  readonly readAfresh: () => Promise<readonly [SocialMeRecord, SocialCapabilities]>;
  readonly changeState: (action: ProfileAction, version: number) => Promise<unknown>;
  readonly onEligible: () => void;
}

interface RouteNode {
  readonly key?: string | undefined;
  readonly state?: { readonly routes: readonly RouteNode[] } | undefined;
}

/** Whether a route with this key is among these, or in any navigator below them. */
export function containsProfileOrigin(
  routes: readonly RouteNode[],
  key: string | undefined,
): boolean {
  return routes.some(
    (route) =>
      (key !== undefined && route.key === key) ||
      containsProfileOrigin(route.state?.routes ?? [], key),
  );
}

/** The change of state that would help a profile which did not pass. */
export function remedyFor({ profile_status }: SocialProfileRecord, source: string) {
  if (profile_status === 'closed') return 'reopen';
  return source === 'discovery' && profile_status === 'paused' ? 'resume' : null;
}

function lacksOnlyPublication({ profile_status, eligibility }: SocialProfileRecord): boolean {
  const reasons = eligibility?.reasons ?? [];
  return (
    profile_status === 'draft' &&
    reasons.length > 0 &&
    reasons.every((reason) => reason === 'profile_unpublished')
  );
}

export function createCompletionCheck(ports: CompletionPorts) {
  const { getSnapshot, subscribe, update } = createStore<CompletionState>({
    checking: false,
    error: null,
    unmet: null,
  });
  /** Raised by whatever makes a running check pointless. */
  let generation = 0;

  function watch(): () => boolean {
    const started = generation;
    return () => generation === started && ports.canSend() && ports.isFocused();
  }

  async function read() {
    const [{ profile }, capabilities] = await ports.readAfresh();
    if (!profile) throw new Error('Profile check unavailable');
    return { profile, mayPublish: capabilities.profile };
  }

  /** The profile as it stands, published if that was all it lacked; null once nobody waits. */
  async function settledProfile(isLive: () => boolean): Promise<SocialProfileRecord | null> {
    const { profile, mayPublish } = await read();
    if (!isLive()) return null;
    const { version } = profile;
    if (!mayPublish || version === undefined || !lacksOnlyPublication(profile)) return profile;
    await ports.changeState('publish', version);
    return isLive() ? (await read()).profile : null;
  }

  async function check(): Promise<void> {
    if (getSnapshot().checking || !ports.canSend()) return;
    if (!ports.isOwnErrand) return update({ error: new Error('Session superseded') });
    const isLive = watch();
    update({ checking: true, error: null, unmet: null });
    try {
      const profile = await settledProfile(isLive);
      if (!profile || !isLive()) return;
      const needed = ports.source === 'discovery' ? 'discover' : 'interact';
      if (profile.eligibility?.[needed]) ports.onEligible();
      else update({ unmet: profile });
    } catch (error) {
      if (isLive()) update({ error });
    } finally {
      update({ checking: false });
    }
  }

  let isRemedying = false;
  async function applyRemedy(): Promise<void> {
    const { unmet } = getSnapshot();
    const action = unmet && remedyFor(unmet, ports.source);
    if (!action || unmet.version === undefined || isRemedying || !ports.canSend()) return;
    const isLive = watch();
    isRemedying = true;
    // A failure shows through the write's own error.
    const isApplied = await ports.changeState(action, unmet.version).then(
      () => true,
      () => false,
    );
    isRemedying = false;
    if (isApplied && isLive()) await check();
  }

  function forget(): void {
    generation += 1;
    const { error, unmet } = getSnapshot();
    if (error || unmet) update({ error: null, unmet: null });
  }

  return { getSnapshot, subscribe, check, applyRemedy, onChanged: forget, dispose: forget };
}
