// Keeps one account's shared location current, only in the foreground and only with consent. This
// file decides when a pass may run and what ends it; `LocationPass` is what a pass does. Nothing
// here fails to its caller: outcomes arrive in the snapshot.
import { logFailure } from '../../core/logging/logger';
import { createStore } from '../../core/state/store';
import { type Intentions, LocationPass } from './LocationPass';
import { locationOperationIssue } from './locationIssues';
import type { LocationPorts } from './locationPorts';
import { INITIAL_LOCATION, type LocationSnapshot } from './locationSnapshot';

export class ForegroundLocationManager {
  private readonly store = createStore(INITIAL_LOCATION);
  private readonly intentions: Intentions = { withdrawal: null, enable: false };
  private foreground = false;
  private stopped = false;
  /** Work is valid for as long as the signal that it started under is not aborted. */
  private abort = new AbortController();
  private initialization: Promise<void> | null = null;
  private initializing = false;
  private permissionRequest: object | null = null;
  private runningPass: LocationPass | null = null;

  readonly getSnapshot = this.store.getSnapshot;
  readonly subscribe = this.store.subscribe;

  constructor(private readonly ports: LocationPorts) {}

  /** Reads the stored withdrawal once; on a ready manager it is a forced pass. */
  init(): Promise<void> {
    if (this.getSnapshot().ready) return this.tick(true);
    this.initialization ??= this.initialize().finally(() => {
      this.initialization = null;
    });
    return this.initialization;
  }

  setForeground(foreground: boolean): void {
    if (foreground === this.foreground) return;
    this.foreground = foreground;
    if (foreground) {
      const { ready, issue } = this.getSnapshot();
      if (ready || issue === 'storage') void this.tick(true);
    } else {
      this.publish({ permissionGranted: false, permissionChecking: true });
      this.invalidate();
    }
  }

  /**
   * The person asks to share. The permission dialog may send the app to the background: the
   * intention outlasts that, and the pass at the return completes it.
   */
  async enable(): Promise<void> {
    const { ready, busy } = this.getSnapshot();
    if (!this.foreground || !this.isLive() || !ready || busy || this.intentions.withdrawal) return;
    const request = {};
    const { signal } = this.abort;
    this.permissionRequest = request;
    this.publish({ issue: null, issueFromUser: true });
    try {
      const answer = await this.ports.requestPermission(signal);
      if (this.permissionRequest === request && this.isLive()) {
        const { granted, canAskAgain } =
          typeof answer === 'boolean' ? { granted: answer, canAskAgain: true } : answer;
        this.intentions.enable = granted;
        this.publish({
          permissionGranted: granted,
          permissionChecking: !this.foreground,
          canAskAgain,
          ...(!granted && { issue: 'permission' }),
        });
      }
    } catch (failure) {
      if (!signal.aborted) this.publish({ issue: locationOperationIssue(failure) });
    }
    if (this.permissionRequest !== request) return;
    this.permissionRequest = null;
    this.publish({});
    if (this.intentions.enable) await this.tick(true, true, true);
  }

  async disable(): Promise<void> {
    if (!this.isLive()) return;
    const { state, revision } = this.getSnapshot();
    this.permissionRequest = null;
    this.intentions.enable = false;
    this.invalidate();
    this.intentions.withdrawal ??= { key: this.ports.key(), version: state?.consent_version ?? 0 };
    this.publish({
      hidden: true,
      permissionGranted: false,
      issue: 'pending-disable',
      geography: null,
      revision: revision + 1,
    });
    // A store that fails must not hold the withdrawal back: it is still sent from memory.
    await this.ports.pending.write(this.intentions.withdrawal).catch(logFailure);
    await this.tick();
  }

  /**
   * One pass; dropped, not queued, while another runs. `forced` accepts only a younger sample,
   * `resample` none at all.
   */
  async tick(forced = false, resample = false, fromUser = false): Promise<void> {
    const { signal } = this.abort;
    const isValid = () => this.isLive() && this.foreground && !signal.aborted;
    if (this.runningPass || this.permissionRequest || !isValid()) return;
    if (!this.getSnapshot().ready) return this.init();

    const pass = new LocationPass({
      ports: this.ports,
      intentions: this.intentions,
      signal,
      isValid,
      getSnapshot: this.getSnapshot,
      publish: (patch) => this.publish(patch),
      disable: () => this.disable(),
    });
    this.runningPass = pass;
    this.publish({ issueFromUser: fromUser || this.intentions.enable });
    await pass.run(forced, resample);
    if (this.runningPass !== pass) return;
    this.runningPass = null;
    this.publish({});
  }

  dispose(): void {
    this.stopped = true;
    this.permissionRequest = null;
    this.abort.abort();
  }

  private async initialize(): Promise<void> {
    if (!this.isLive()) return;
    this.initializing = true;
    this.publish({ issue: null, issueFromUser: false });
    try {
      const stored = await this.ports.pending.read();
      // A withdrawal that was made meanwhile wins.
      this.intentions.withdrawal ??= stored;
      const issue = this.intentions.withdrawal && 'pending-disable';
      this.publish({ ready: true, hidden: true, issue });
    } catch {
      this.publish({
        hidden: true,
        permissionGranted: false,
        permissionChecking: false,
        issue: 'storage',
      });
    }
    this.initializing = false;
    this.publish({});
    if (this.getSnapshot().ready) await this.tick(true);
  }

  private isLive(): boolean {
    return !this.stopped && this.ports.alive();
  }

  /** Ends all work in flight: calls and captures are aborted, and publish nothing more. */
  private invalidate(): void {
    this.abort.abort();
    this.abort = new AbortController();
    this.runningPass = null;
    this.publish({});
  }

  private publish(patch: Partial<LocationSnapshot>): void {
    if (!this.isLive()) return;
    const isWorking = this.permissionRequest !== null || this.runningPass !== null;
    this.store.update({ ...patch, busy: isWorking || this.initializing || this.intentions.enable });
  }
}
