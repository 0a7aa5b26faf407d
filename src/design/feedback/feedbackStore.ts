/*
 * Decides which message is on screen, which ones wait and when each goes. Showing, updating and
 * hiding replace parts of one immutable snapshot through `publish`, which tells nobody; `emit`
 * then notifies the subscribers, so several changes can reach them as one. `pump` fills a free
 * screen from the waiting list and `arm` starts the countdown, while `charge` must come before any
 * pause or change that is to keep the time already used. A new route or owner raises an epoch,
 * which makes every scope captured earlier invalid, and clears what belonged to it.
 */
import { createListeners } from '../../core/state/store';
import {
  byPriority,
  dedupeKeyOf,
  durationFor,
  type FeedbackHandle,
  type FeedbackItem,
  type FeedbackOptions,
  type FeedbackScope,
  type FeedbackSnapshot,
  type FeedbackType,
  operationKey,
  priority,
  protectedOpportunity,
  withinLimit,
} from './feedbackRules';

const WAITING_LIMIT = 3;
const WAITING_MS = 10_000;
const DEDUPE_MS = 2000;
const LONGEST_TIMER_MS = 2 ** 31 - 1;

/**
 * Shared by all refused messages, hence frozen. Callers recognise a refusal by the empty id.
 */
const EMPTY_HANDLE: FeedbackHandle = Object.freeze({ id: '', close: () => {}, update: () => {} });

/**
 * The app's one queue of passing messages. One is on screen, a few wait, and they go as soon as the
 * person leaves the screen or the account they belong to.
 *
 * `remaining` is the time the message on screen still has. Only a running countdown spends it, so
 * background, open modals, a running action and a screen reader cost a message nothing.
 */
export class FeedbackStore {
  private snapshot: FeedbackSnapshot = {
    active: null,
    queue: [],
    paused: false,
    modalId: null,
    screenReader: false,
  };
  private readonly listeners = createListeners();
  private readonly scopeListeners = createListeners();
  private scope: FeedbackScope = { ownerEpoch: 0, routeEpoch: 0, routeKey: 'bootstrap' };
  private owner: string | null = null;
  private foreground = true;
  private reader = false;
  /**
   * Ids must differ among modals open at the same time: a set holds a repeated id once, and the
   * first release would remove it.
   */
  private readonly modals = new Set<string>();
  private readonly confirmations = new Set<string>();
  /**
   * Start of the current countdown; it means something only while `timer` is set.
   */
  private visibleAt = 0;
  private remaining = 0;
  private timer: ReturnType<typeof setTimeout> | null = null;
  /**
   * Not reset when the store is emptied, so a handle from an earlier screen can never match a
   * newer message.
   */
  private serial = 0;
  /**
   * Keys of operations that have succeeded; later errors of these are refused until the store is
   * next emptied.
   */
  private readonly confirmed = new Set<string>();
  private readonly dedupe = new Map<string, { id: string; at: number }>();

  readonly getSnapshot = (): FeedbackSnapshot => this.snapshot;
  readonly getScope = (): FeedbackScope => this.scope;
  readonly isForeground = (): boolean => this.foreground;

  readonly subscribe = this.listeners.subscribe;

  readonly subscribeScope = this.scopeListeners.subscribe;

  readonly captureScope = (routeKey?: string): FeedbackScope => ({
    ...this.scope,
    routeKey: routeKey ?? this.scope.routeKey,
  });

  readonly isValid = (scope: FeedbackScope): boolean =>
    scope.ownerEpoch === this.scope.ownerEpoch &&
    scope.routeEpoch === this.scope.routeEpoch &&
    scope.routeKey === this.scope.routeKey;

  readonly show = (
    message: string,
    type: FeedbackType = 'info',
    options: FeedbackOptions = {},
  ): FeedbackHandle => {
    const scope = options.scope ?? this.captureScope();
    if (message.trim() === '' || !this.isValid(scope)) return EMPTY_HANDLE;

    // The key includes the scope, so the same operation name on another visit starts with a clean
    // slate.
    const operation = options.operationId ? operationKey(scope, options.operationId) : null;
    if (operation !== null && type === 'success') {
      // Also in the background, where the success itself is not shown: the error that waits there
      // would otherwise greet the returning person with a failure that has been put right.
      this.confirmed.add(operation);
      this.hideUnfinished(options.operationId);
    }
    // Warnings and errors go on and wait for the return; the other two types are not worth showing
    // late.
    if (!this.foreground && (type === 'success' || type === 'info')) return EMPTY_HANDLE;
    if (operation !== null && type === 'error' && this.confirmed.has(operation)) {
      return EMPTY_HANDLE;
    }

    const now = Date.now();
    const key = dedupeKeyOf(scope, message, type, options);
    const earlier = this.dedupe.get(key);
    if (earlier && isFresh(earlier.at, now)) {
      // Errors, and messages with a test id, may come again as soon as the earlier one is gone.
      // Others stay silent for the whole 2000 ms, and the caller gets a handle to the earlier id.
      const mayRepeat = type === 'error' || options.testID !== undefined;
      if (!mayRepeat || this.find(earlier.id)) return this.handle(earlier.id);
    }
    // Old entries are removed here, on each new message, so the map does not grow for as long as
    // one screen stays open.
    for (const [old, { at }] of this.dedupe) {
      if (!isFresh(at, now)) this.dedupe.delete(old);
    }

    this.serial += 1;
    const item: FeedbackItem = {
      id: `feedback-${this.serial}`,
      message,
      type,
      kind: 'toast',
      scope,
      options,
      createdAt: now,
      duration: durationFor(options, message),
      busy: false,
    };
    // This comes before queueing, so that `pump` finds the screen free. The newcomer passes
    // through the list even when nothing else is waiting.
    this.preempt(item);
    this.publish({ queue: withinLimit([...this.snapshot.queue, item], WAITING_LIMIT) });
    this.dedupe.set(key, { id: item.id, at: now });
    this.pump();
    // The limit may have dropped the newcomer itself, so it is looked up again.
    return this.find(item.id) ? this.handle(item.id) : EMPTY_HANDLE;
  };

  /**
   * With `promote` false the screen stays empty until something else calls `pump`.
   */
  readonly hide = (id: string, promote = true): void => {
    if (!this.find(id)) return;
    if (this.snapshot.active?.id === id) {
      this.stopTimer();
      this.publish({ active: null });
    }
    this.publish({ queue: this.snapshot.queue.filter((item) => item.id !== id) });
    if (promote) this.pump();
    else this.emit();
  };

  readonly update = (id: string, message: string, type?: FeedbackType, busy?: boolean): void => {
    const old = this.find(id);
    if (!old || !this.isValid(old.scope)) return;
    if (type === 'success' && old.options.operationId) {
      this.confirmed.add(operationKey(old.scope, old.options.operationId));
    }
    const item: FeedbackItem = {
      ...old,
      message,
      type: type ?? old.type,
      duration: durationFor(old.options, message),
      busy: busy ?? old.busy,
    };
    if (this.snapshot.active === old) {
      this.charge();
      // A new text keeps the time left unless its duration differs. After 3000 of 4000 ms another
      // short text has 1000 left, while one of more than 80 characters starts again at 6000.
      if (item.duration !== old.duration) this.remaining = item.duration;
      this.publish({ active: item });
      this.arm();
      this.emit();
      return;
    }
    this.publish({ queue: this.snapshot.queue.map((other) => (other === old ? item : other)) });
    // It has just got news to tell, so its age must not cost it the place it takes from another.
    if (this.preempt(item)) this.pump(id);
    else this.emit();
  };

  readonly performAction = async (id: string): Promise<void> => {
    const item = this.snapshot.active;
    const action = item?.options.action;
    // Refuses a press meant for a message that has gone, and a second press while the first is
    // still running.
    if (item?.id !== id || !action || item.busy) return;
    if (!this.isValid(item.scope) || this.snapshot.paused) return;
    // Marking it busy also stops the countdown, so the message cannot expire under its own action.
    this.update(id, item.message, undefined, true);
    try {
      await action.onPress();
    } catch {
      // The action reports its own failure; here it only becomes possible again.
      this.update(id, item.message, undefined, false);
      return;
    }
    // The screen may have changed during the wait. An id that is no longer there is ignored.
    this.hide(id);
  };

  readonly extendTimeout = (id: string, ms: number): void => {
    // Written as a negated comparison so that NaN is refused too.
    if (this.snapshot.active?.id !== id || !(ms > this.remaining)) return;
    this.remaining = ms;
    this.arm();
  };

  readonly setRoute = (routeKey: string): void => {
    if (routeKey === this.scope.routeKey) return;
    this.scope = { ...this.scope, routeEpoch: this.scope.routeEpoch + 1, routeKey };
    const { active, queue } = this.snapshot;
    const lasting = (active ? [active, ...queue] : queue).filter(
      ({ options }) => options.outlastsScreen,
    );
    // They get the new scope because `pump` drops any message whose scope is not current.
    this.boundary(lasting.map((item) => ({ ...item, scope: this.scope })));
  };

  readonly setOwner = (owner: string | null): void => {
    if (owner === this.owner) return;
    this.owner = owner;
    this.scope = { ...this.scope, ownerEpoch: this.scope.ownerEpoch + 1 };
    this.boundary();
  };

  readonly setForeground = (foreground: boolean): void => {
    this.foreground = foreground;
    this.reconcilePause();
    this.emit();
  };

  readonly setScreenReader = (enabled: boolean): void => {
    // The time used so far must be booked before `arm`, which would otherwise restart the
    // countdown with the old remainder.
    this.charge();
    this.reader = enabled;
    this.publish({ screenReader: enabled });
    this.arm();
    this.emit();
  };

  /** Holds all messages back until the returned function is called. */
  readonly blockModal = (id: string, confirmation = false): (() => void) => {
    this.modals.add(id);
    if (confirmation) this.confirmations.add(id);
    this.modalsChanged();
    let released = false;
    return () => {
      // A second call must not lift a block that has since been set again under the same id.
      if (released) return;
      released = true;
      this.modals.delete(id);
      this.confirmations.delete(id);
      this.modalsChanged();
    };
  };

  readonly clear = (): void => {
    this.empty();
    this.emit();
  };

  private empty(): void {
    this.stopTimer();
    this.remaining = 0;
    this.confirmed.clear();
    this.dedupe.clear();
    // Pause and confirmation are worked out from the open modals, not reset: a modal can stay open
    // across a change of screen.
    this.snapshot = {
      active: null,
      queue: [],
      paused: this.shouldPause(),
      modalId: this.firstConfirmation(),
      screenReader: this.reader,
    };
  }

  private boundary(queue: readonly FeedbackItem[] = []): void {
    // The caller has already set the new scope, which `pump` checks against. Scope listeners come
    // last, because a message they show in response would be wiped by an earlier call.
    this.empty();
    this.publish({ queue });
    this.pump();
    this.scopeListeners.notify();
  }

  private emit(): void {
    this.listeners.notify();
  }

  private publish(change: Partial<FeedbackSnapshot>): void {
    this.snapshot = { ...this.snapshot, ...change };
  }

  private find(id: string): FeedbackItem | undefined {
    const { active, queue } = this.snapshot;
    return active?.id === id ? active : queue.find((item) => item.id === id);
  }

  private handle(id: string): FeedbackHandle {
    return {
      id,
      close: () => this.hide(id),
      update: (message, type) => this.update(id, message, type),
    };
  }

  private hideUnfinished(operationId: string | undefined): void {
    const { active, queue } = this.snapshot;
    // The list is taken before the loop, as each `hide` replaces the snapshot and may bring the
    // next message of the same operation on screen. That one is then hidden in its turn.
    for (const item of active ? [active, ...queue] : queue) {
      if (item.options.operationId === operationId && item.type !== 'success') this.hide(item.id);
    }
  }

  /** Takes a less important message off the screen for good. */
  private preempt(item: FeedbackItem): boolean {
    const { active, paused } = this.snapshot;
    if (paused || !active || protectedOpportunity(active)) return false;
    // Equals wait their turn: one error does not push another away.
    if (priority(item) <= priority(active)) return false;
    this.stopTimer();
    this.publish({ active: null });
    return true;
  }

  /** Drops what has waited too long and brings the next message on screen when it is free. */
  private pump(keepId?: string): void {
    const now = Date.now();
    const waiting = this.snapshot.queue.filter(
      (item) =>
        this.isValid(item.scope) &&
        (item.id === keepId ||
          item.options.outlastsScreen ||
          protectedOpportunity(item) ||
          now - item.createdAt < WAITING_MS),
    );
    const [next, ...rest] = byPriority(waiting);
    if (next && !this.snapshot.active && !this.snapshot.paused) {
      this.publish({ active: next, queue: rest });
      this.remaining = next.duration;
      this.arm();
    } else {
      // Expired messages are dropped even when the screen is taken or paused; the rest stay in
      // order of arrival.
      this.publish({ queue: waiting });
    }
    this.emit();
  }

  private arm(): void {
    this.stopTimer();
    const { active, paused } = this.snapshot;
    // In these cases no timer is set, so `charge` does nothing and `remaining` stands until the
    // next call.
    if (!active || paused || this.reader || active.duration === 0 || active.busy) return;
    this.visibleAt = Date.now();
    // A longer delay than timers can hold would fire at once.
    const delay = Math.min(this.remaining, LONGEST_TIMER_MS);
    this.timer = setTimeout(() => this.hide(active.id), delay);
  }

  private stopTimer(): void {
    if (this.timer !== null) clearTimeout(this.timer);
    this.timer = null;
  }

  /** Stops a running countdown and takes the time it has run off what is left. */
  private charge(): void {
    if (this.timer === null) return;
    this.stopTimer();
    // A clock set back would give a negative span and so add time; it counts as zero.
    const spent = Math.max(0, Date.now() - this.visibleAt);
    this.remaining = Math.max(0, this.remaining - spent);
  }

  private shouldPause(): boolean {
    return !this.foreground || this.modals.size > 0;
  }

  private reconcilePause(): void {
    const paused = this.shouldPause();
    // A second modal over the first changes nothing here.
    if (paused === this.snapshot.paused) return;
    if (paused) this.charge();
    this.publish({ paused });
    this.emit();
    if (paused) return;
    this.pump();
    // `pump` starts the countdown only for a message it has just brought up. One that was on
    // screen before the pause needs this call.
    this.arm();
  }

  private firstConfirmation(): string | null {
    // A set iterates in order of insertion, so this is the earliest confirmation still open, or
    // null.
    const [first = null] = this.confirmations;
    return first;
  }

  private modalsChanged(): void {
    this.publish({ modalId: this.firstConfirmation() });
    this.reconcilePause();
    // Needed even when the pause did not change, since `modalId` may have moved to the next
    // confirmation.
    this.emit();
  }
}

// A clock that was set back makes an entry old, not young for hours.
const isFresh = (at: number, now: number): boolean => now >= at && now - at < DEDUPE_MS;

/**
 * The bottom insets and the messages shown on arrival use this instance too; scopes from another
 * store would carry unrelated epochs.
 */
export const feedbackStore = new FeedbackStore();
