// One value that the server versions: the inbox or a conversation. It is loaded one load at a time,
// and nothing older than what was held is ever shown again. The generation counts the events that
// make work under way worthless; whatever was awaited compares it before it is applied.

import { within } from '../../core/async/within';
import { endsAccess } from '../../core/errors/appError';
import { ownTransfer, type TransferOwner } from '../../core/http/preloadRuntime';
import { logFailure } from '../../core/logging/logger';
import { isRecoverableReadError, recoveryDelay } from '../../core/network/readErrors';
import { createStore } from '../../core/state/store';
import { parseDecimal } from '../api/decimal';

export interface Versioned {
  readonly sync_version: string;
}

export interface Persistence<Value> {
  read(): Promise<
    { readonly status: 'ready'; readonly value: Value } | { readonly status: 'missing' }
  >;
  write(value: Value): Promise<void>;
  /** Removes all that is stored of the account's chats. */
  clear(): Promise<void>;
}

export type ConnectionState = 'connecting' | 'connected' | 'disconnected';

export interface PreloadTask extends TransferOwner {
  readonly signal: AbortSignal;
}

export interface ResourceState<Value> {
  readonly value: Value | null;
  readonly error: unknown;
  readonly restoring: boolean;
  /** The value is a stored copy that no load has confirmed. */
  readonly fromCache: boolean;
  readonly cacheStatus: 'missing' | 'ready' | 'unavailable';
  /** Null while nobody has told. */
  readonly connectionState: ConnectionState | null;
  /** The value may be behind the server. */
  readonly recoveryPending: boolean;
  readonly generation: number;
  /** Which load brought the value, counted as `loadsBegun` counts; 0 before the first. */
  readonly acceptedLoad: number;
}

type Merge<Value> = (base: Value, page: Value) => Value;
type Timer = ReturnType<typeof setTimeout>;

const FRESH_MS = 30_000;
const RESTORE_LIMIT_MS = 1500;
const CATCH_UP_MS = 100;
const PRESENTATION_MS = 500;

const max = (one: bigint, other: bigint) => (one > other ? one : other);

export class VersionedResource<Value extends Versioned> {
  private readonly store;
  private readonly readers = new Set<object>();
  private readable = true;
  private stopped = false;
  /** Writes under way, whose result the next load has to show. */
  private barriers = 0;
  private dirty = false;
  /** The highest version announced. */
  private wanted = 0n;
  /** Nothing below it may be shown, since something was taken back. */
  private safeFloor = 0n;
  private attempts = 0;
  private acceptedAt = 0;
  private loads = 0;
  private lastReadError: unknown = null;
  private controller: AbortController | null = null;
  private inflight: Promise<void> | null = null;
  private restoreFlight: Promise<void> | null = null;
  private warmOwner: PreloadTask | null = null;
  private warmed = false;
  private timer: Timer | undefined;
  private presentationTimer: Timer | undefined;

  constructor(
    private readonly load: (signal: AbortSignal) => Promise<Value>,
    private readonly persistence?: Persistence<Value>,
  ) {
    this.store = createStore<ResourceState<Value>>({
      value: null,
      error: null,
      restoring: persistence !== undefined,
      fromCache: false,
      cacheStatus: 'missing',
      connectionState: null,
      recoveryPending: false,
      generation: 0,
      acceptedLoad: 0,
    });
  }

  readonly getSnapshot = (): ResourceState<Value> => this.store.getSnapshot();
  readonly subscribe = (listener: () => void): (() => void) => this.store.subscribe(listener);

  get value(): Value | null {
    return this.getSnapshot().value;
  }

  get error(): unknown {
    return this.getSnapshot().error;
  }

  get fromCache(): boolean {
    return this.getSnapshot().fromCache;
  }

  get generation(): number {
    return this.getSnapshot().generation;
  }

  get fetching(): boolean {
    return this.controller !== null;
  }

  /** Noted after a write: once `acceptedLoad` is higher, the value was read after that write. */
  get loadsBegun(): number {
    return this.loads;
  }

  fresh(maxAgeMs = FRESH_MS): boolean {
    const { value, recoveryPending } = this.getSnapshot();
    const isSettled = value !== null && !this.dirty && !recoveryPending;
    return isSettled && Date.now() - this.acceptedAt < maxAgeMs;
  }

  setConnectionState(state: ConnectionState): void {
    const { connectionState: former, value, recoveryPending } = this.getSnapshot();
    if (this.stopped || state === former) return;
    const mayMiss = state !== 'connected' && (former === 'connected' || value !== null);
    this.store.update({ connectionState: state, recoveryPending: recoveryPending || mayMiss });
  }

  /** For a resource that several screens show: it is readable while any of them may read. */
  setReader(token: object, active: boolean): void {
    if (active) this.readers.add(token);
    else this.readers.delete(token);
    this.setReadable(this.readers.size > 0);
  }

  setReadable(readable: boolean): void {
    if (readable === this.readable) return;
    this.readable = readable;
    if (!readable) {
      this.dirty = true;
      this.cancelTimer();
      this.abandonLoad();
      return;
    }
    const wasWarmed = this.warmed;
    this.warmed = false;
    if (this.fetching) return;
    if (wasWarmed && !this.fresh()) {
      this.dirty = true;
      this.store.update({ recoveryPending: this.value !== null });
    }
    if (this.dirty || this.getSnapshot().recoveryPending || !this.value) this.invalidate();
  }

  /** Asks for a newer value. A hard invalidation also takes the held one off the screen at once. */
  invalidate(hard = false, version = '0'): void {
    if (this.stopped) return;
    const announced = parseDecimal(version);
    const held = this.heldVersion();
    if (announced > 0n && announced <= held) return;
    this.wanted = max(this.wanted, announced);
    if (hard) {
      this.safeFloor = max(this.safeFloor, max(announced, held));
      this.dropValue();
    }
    this.dirty = true;
    this.schedule(0);
  }

  /** Drops the value and holds loads back until the returned function is called. */
  beginMutation(): () => void {
    // Offline, say: what is dropped now, with its stored copy, could not be read again.
    if (!this.readable) return () => this.invalidate();
    let released = false;
    this.barriers += 1;
    this.invalidate(true);
    return () => {
      if (released) return;
      released = true;
      this.barriers -= 1;
      this.invalidate(true);
    };
  }

  /** Adds a page that was read for `base` in `generation`, unless either has gone since. */
  appendPage(base: Value, generation: number, page: Value, merge: Merge<Value>): boolean {
    const isSame = generation === this.generation && base === this.value;
    if (this.isHeldBack() || !isSame || page.sync_version !== base.sync_version) return false;
    const value = merge(base, page);
    this.persist(value);
    this.store.update({ value });
    return true;
  }

  /** Stores the value once the person has stopped scrolling, since the stored part follows them. */
  savePresentation(): void {
    clearTimeout(this.presentationTimer);
    this.presentationTimer = setTimeout(() => {
      if (this.value) this.persist(this.value);
    }, PRESENTATION_MS);
  }

  /** Loads the value before any screen shows it. */
  async prefetch(owner: PreloadTask): Promise<Value | undefined> {
    if (!this.mayWarm(owner)) return undefined;
    if (this.fresh()) return this.value ?? undefined;
    const isGivenUp = () => owner.signal.aborted && !this.readable && !owner.claimed;
    const giveUp = () => {
      if (isGivenUp()) this.abandonLoad();
    };
    this.warmOwner = owner;
    this.warmed = true;
    owner.signal.addEventListener('abort', giveUp);
    try {
      if (this.persistence) await this.restore();
      if (!isGivenUp()) await this.run(true);
      if (!this.value && this.lastReadError) throw this.lastReadError;
      return this.value ?? undefined;
    } finally {
      owner.signal.removeEventListener('abort', giveUp);
      this.warmOwner = null;
    }
  }

  /** Adds one page to a value that no screen shows yet. */
  async extendPrefetch(
    owner: PreloadTask,
    loadPage: (signal: AbortSignal) => Promise<Value>,
    merge: Merge<Value>,
  ): Promise<Value | undefined> {
    const { value: base, generation } = this.getSnapshot();
    if (!base || !this.mayWarm(owner)) return undefined;
    const release = ownTransfer(owner.signal, owner);
    try {
      const page = await loadPage(owner.signal);
      const isAdded = this.mayWarm(owner) && this.appendPage(base, generation, page, merge);
      return isAdded ? (this.value ?? undefined) : undefined;
    } finally {
      release();
    }
  }

  /** Shows the stored copy until a load arrives; the cache is read once in the resource's life. */
  restore(): Promise<void> {
    this.restoreFlight ??= this.restoreOnce();
    return this.restoreFlight;
  }

  /** Starts a load now, or joins the one under way. Only a preload forces an unreadable resource. */
  run(force = false): Promise<void> {
    if (this.inflight) return this.inflight;
    this.cancelTimer();
    this.inflight = this.execute(force).finally(() => {
      this.inflight = null;
    });
    return this.inflight;
  }

  activate(): void {
    this.stopped = false;
  }

  dispose(): void {
    this.stopped = true;
    this.cancelTimer();
    clearTimeout(this.presentationTimer);
    this.abandonLoad();
    this.store.update({ value: null, error: null, recoveryPending: false });
  }

  private async restoreOnce(): Promise<void> {
    if (!this.persistence) return;
    const { generation } = this;
    const stored = await within(RESTORE_LIMIT_MS, this.persistence.read()).catch(() => null);
    if (this.stopped) return;
    if (generation !== this.generation || this.value) {
      this.store.update({ restoring: false });
      return;
    }
    const isUsable =
      stored?.status === 'ready' && parseDecimal(stored.value.sync_version) >= this.safeFloor;
    this.store.update({
      restoring: false,
      cacheStatus: stored?.status ?? 'unavailable',
      ...(isUsable && { value: stored.value, fromCache: true, recoveryPending: true }),
    });
  }

  private async execute(force: boolean): Promise<void> {
    if (!(this.mayLoad() || force) || this.isHeldBack() || this.fetching) return;
    const { generation, warmOwner } = this;
    const controller = new AbortController();
    const release = warmOwner && ownTransfer(controller.signal, warmOwner);
    this.controller = controller;
    this.dirty = false;
    this.loads += 1;
    try {
      const value = await this.load(controller.signal);
      if (this.stopped) return;
      const version = parseDecimal(value.sync_version);
      const isNewest = version >= max(this.safeFloor, this.heldVersion());
      if (generation === this.generation && isNewest) this.accept(value, version >= this.wanted);
      else this.dirty = true;
    } catch (error) {
      if (!this.stopped && generation === this.generation) this.fail(error);
    } finally {
      release?.();
      this.controller = null;
      const isFailing = this.error !== null;
      if (this.dirty) {
        const tried = Math.max(0, this.attempts - 1);
        this.schedule(isFailing ? recoveryDelay(tried, this.error) : CATCH_UP_MS);
      }
    }
  }

  private accept(value: Value, isCaughtUp: boolean): void {
    const { connectionState, recoveryPending } = this.getSnapshot();
    const isLive = connectionState === null || connectionState === 'connected';
    this.acceptedAt = Date.now();
    this.attempts = 0;
    this.lastReadError = null;
    if (!isCaughtUp) this.dirty = true;
    this.persist(value);
    this.store.update({
      value,
      error: null,
      fromCache: false,
      cacheStatus: 'ready',
      recoveryPending: recoveryPending && !(isCaughtUp && isLive),
      acceptedLoad: this.loads,
    });
  }

  private fail(error: unknown): void {
    this.lastReadError = error;
    this.dirty = isRecoverableReadError(error);
    if (endsAccess(error)) this.dropValue();
    if (!this.readable) return;
    this.attempts += 1;
    this.store.update({ error, recoveryPending: true });
  }

  /** A waiting timer is never shortened: that would undo the back-off. */
  private schedule(delayMs: number): void {
    if (!this.mayLoad() || this.isHeldBack() || this.fetching || this.timer !== undefined) return;
    this.timer = setTimeout(() => {
      this.timer = undefined;
      void this.run();
    }, delayMs);
  }

  private cancelTimer(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
  }

  private abandonLoad(): void {
    this.store.update({ generation: this.generation + 1 });
    this.controller?.abort();
  }

  private dropValue(): void {
    this.persistence?.clear().catch(logFailure);
    this.store.update({ value: null, fromCache: false, generation: this.generation + 1 });
  }

  private persist(value: Value): void {
    this.persistence?.write(value).catch(logFailure);
  }

  private heldVersion(): bigint {
    return this.value ? parseDecimal(this.value.sync_version) : 0n;
  }

  /**
   * Unseen it rests, unless what it held was taken back: whoever looked at it offline would find
   * neither the value nor its stored copy.
   */
  private mayLoad(): boolean {
    const isEmptied = this.safeFloor > 0n && !this.value && !this.lastReadError;
    return this.readable || isEmptied;
  }

  private isHeldBack(): boolean {
    return this.stopped || this.barriers > 0;
  }

  private mayWarm(owner: PreloadTask): boolean {
    return !this.isHeldBack() && !this.readable && !owner.signal.aborted;
  }
}
