// One pass of the location manager: permission, the server's state, a withdrawal or a consent that
// is due, and a new fix when the last one is old. It never asks the person anything.
import type { LocationSample, LocationState } from './locationApi';
import { locationOperationIssue } from './locationIssues';
import type { LocationPorts } from './locationPorts';
import type { LocationSnapshot } from './locationSnapshot';
import type { LocationClosure } from './pendingDisableStore';
import { takeFix } from './takeFix';

const FORCED_SAMPLE_AGE_MS = 60_000;
const PERIODIC_SAMPLE_AGE_MS = 300_000;

/** What outlasts a pass. */
export interface Intentions {
  withdrawal: LocationClosure | null;
  /** The person has asked to share and has given the permission. */
  enable: boolean;
}

interface PassHost {
  readonly ports: LocationPorts;
  readonly intentions: Intentions;
  /** Aborted when the pass is given up. */
  readonly signal: AbortSignal;
  readonly isValid: () => boolean;
  readonly getSnapshot: () => LocationSnapshot;
  readonly publish: (patch: Partial<LocationSnapshot>) => void;
  readonly disable: () => Promise<void>;
}

const isShared = ({ enabled, eligible }: LocationState) => enabled && eligible;

export class LocationPass {
  private readonly ports: LocationPorts;

  constructor(private readonly host: PassHost) {
    this.ports = host.ports;
  }

  /** Never fails: a failure becomes the snapshot's issue. */
  async run(forced: boolean, resample: boolean): Promise<void> {
    try {
      await this.work(forced, resample);
    } catch (failure) {
      if (this.host.isValid()) await this.report(failure);
    }
  }

  private async work(forced: boolean, resample: boolean): Promise<void> {
    const { intentions, publish, getSnapshot } = this.host;
    const granted = await this.valid(this.ports.permission());
    publish({
      permissionGranted: granted,
      permissionChecking: false,
      ...(!granted && { hidden: true }),
    });

    // Stored before the server is asked anything, so that it outlives a restart without a network.
    const held = getSnapshot().state;
    if (!granted && held?.enabled && !intentions.withdrawal) {
      this.publishChange({ hidden: true, issue: 'pending-disable', geography: null });
      await this.noteWithdrawal(held);
    }

    let state = await this.readState();
    if (intentions.withdrawal) state = await this.finishWithdrawal(intentions.withdrawal, state);

    const isEnabling = intentions.enable;
    if (isEnabling) {
      intentions.enable = false;
      publish({ issueFromUser: true });
      if (!granted) return publish({ hidden: true, issue: 'permission' });
      if (!state.eligible) {
        return publish({ state, hidden: true, permissionGranted: false, issue: 'eligibility' });
      }
      if (!state.enabled) {
        await this.consent(true, { key: this.ports.key(), version: state.consent_version });
        state = await this.readState();
      }
    }

    this.publishState(state, granted);
    if (!isShared(state)) return publish({ permissionGranted: false });
    if (!granted) return this.withdraw(state);

    const age = this.ports.now() - Date.parse(state.sampled_at ?? '');
    const isYoung = age < (forced ? FORCED_SAMPLE_AGE_MS : PERIODIC_SAMPLE_AGE_MS);
    if (resample || isEnabling || !isYoung) await this.share(state);
  }

  private async noteWithdrawal({ consent_version }: LocationState): Promise<LocationClosure> {
    const closure = { key: this.ports.key(), version: consent_version };
    this.host.intentions.withdrawal = closure;
    await this.valid(this.ports.pending.write(closure));
    return closure;
  }

  private async forgetWithdrawal(): Promise<void> {
    await this.valid(this.ports.pending.write(null));
    this.host.intentions.withdrawal = null;
  }

  /** Resends the withdrawal under its own key, unless the consent has moved on meanwhile. */
  private async finishWithdrawal(closure: LocationClosure, read: LocationState) {
    let state = read;
    if (state.enabled) {
      const isCurrent = closure.version === state.consent_version;
      await this.consent(false, isCurrent ? closure : await this.noteWithdrawal(state));
      state = await this.readState();
    }
    if (state.enabled) throw new Error('The withdrawal is not confirmed');
    await this.forgetWithdrawal();
    return state;
  }

  /** The first pass of a run has found the location shared and the permission gone. */
  private async withdraw(state: LocationState): Promise<void> {
    this.host.publish({ hidden: true, issue: 'pending-disable' });
    await this.consent(false, await this.noteWithdrawal(state));
    await this.forgetWithdrawal();
    this.publishChange({
      issue: 'permission',
      state: {
        ...state,
        enabled: false,
        consent_version: state.consent_version + 1,
        sampled_at: null,
        expires_at: null,
      },
    });
  }

  private publishState(state: LocationState, granted: boolean): void {
    const held = this.host.getSnapshot().state;
    const lasts = isShared(state) && Date.parse(state.expires_at ?? '') > this.ports.now();
    const patch: Partial<LocationSnapshot> = {
      state,
      hidden: !granted || !isShared(state),
      issue: granted ? null : 'permission',
      ...(!lasts && { geography: null }),
    };
    const isSame =
      held?.enabled === state.enabled && held.consent_version === state.consent_version;
    if (isSame) this.host.publish(patch);
    else this.publishChange(patch);
  }

  private async share({ consent_version }: LocationState): Promise<void> {
    const sample = await this.locate();
    if (!sample) return;
    await this.valid(this.ports.upload(sample, consent_version, this.host.signal));
    const state = await this.readState();
    const geography = (isShared(state) && sample.geography) || null;
    this.publishChange({ state, hidden: !isShared(state), geography });
  }

  private async locate(): Promise<LocationSample | null> {
    const { signal, isValid, intentions, publish, disable } = this.host;
    try {
      return await this.valid(takeFix(this.ports, signal));
    } catch (failure) {
      if (!isValid() || locationOperationIssue(failure) !== 'permission') throw failure;
      // This ends the pass's own validity; the withdrawal runs in a pass of its own.
      await disable();
      if (!intentions.withdrawal) publish({ issue: 'permission' });
      return null;
    }
  }

  private async report(failure: unknown): Promise<void> {
    const { intentions, publish } = this.host;
    intentions.enable = false;
    const issue = intentions.withdrawal ? 'pending-disable' : locationOperationIssue(failure);
    if (issue !== 'authorization') return publish({ issue, permissionChecking: false });

    this.publishChange({
      issue,
      permissionChecking: false,
      hidden: true,
      permissionGranted: false,
      geography: null,
    });
    // Only to word the issue more exactly; without an answer it stands as it is.
    const state = await this.readState().catch(() => null);
    if (state) publish({ state, issue: state.eligible ? issue : 'eligibility' });
  }

  private readState(): Promise<LocationState> {
    return this.valid(this.ports.state(this.host.signal));
  }

  private consent(enabled: boolean, { key, version }: LocationClosure): Promise<unknown> {
    return this.valid(this.ports.consent(enabled, version, key, this.host.signal));
  }

  private publishChange(patch: Partial<LocationSnapshot>): void {
    this.host.publish({ ...patch, revision: this.host.getSnapshot().revision + 1 });
  }

  /** Every wait goes through here: a pass that was given up meanwhile ends without a word. */
  private async valid<Result>(call: Promise<Result>): Promise<Result> {
    const result = await call;
    if (!this.host.isValid()) throw new Error('Location cancelled');
    return result;
  }
}
