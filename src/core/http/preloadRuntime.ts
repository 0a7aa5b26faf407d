// Tells background work whether the user is busy: how many of the user's own transfers and actions
// are under way. Transfers made for a background owner are charged to that owner instead.
import { createListeners } from '../state/store';

/** The party a transfer is made for. */
export interface TransferOwner {
  /** True once the user wants what the owner fetches; read when a transfer begins. */
  readonly claimed: boolean;
  /** Takes the bytes that arrived since the last report. */
  bytes(count: number, estimated: boolean): void;
}

export interface TransferHandle {
  /** True when an owner listens to the progress; without one, progress need not be reported. */
  readonly owned: boolean;
  /** Reports the bytes loaded so far. */
  progress(loaded: number, estimated?: boolean): void;
  /** Reports the whole size, if no progress came. A function is called only when it is needed. */
  fallback(total: number | (() => number), estimated: boolean): void;
  finish(): void;
}

export interface InteractionHandle {
  finish(): void;
}

export interface PreloadEvent {
  readonly at: number;
  readonly event: string;
  readonly [field: string]: unknown;
}

const MAX_EVENTS = 200;

let requests = 0;
let actions = 0;
let interactions = 0;
let lastActionAt = 0;
const listeners = createListeners();
const ring: PreloadEvent[] = [];
const owners = new WeakMap<AbortSignal, TransferOwner>();

export const preloadRuntime = {
  foregroundRequests: () => requests,
  foregroundActions: () => actions,
  foregroundInteractions: () => interactions,
  /** When an action or touch last began or ended; 0 before the first. */
  lastForegroundActionAt: () => lastActionAt,

  subscribe: listeners.subscribe,

  changed(): void {
    listeners.notify();
  },

  record(event: { readonly event: string; readonly [field: string]: unknown }): void {
    ring.push({ at: Date.now(), ...event });
    if (ring.length > MAX_EVENTS) ring.shift();
  },

  events: (): PreloadEvent[] => [...ring],
};

function countAction(step: 1 | -1): void {
  actions += step;
  lastActionAt = Date.now();
}

export function beginTransfer(signal?: AbortSignal | null, isAction = false): TransferHandle {
  const owner = signal ? owners.get(signal) : undefined;
  const counted = !owner || owner.claimed;
  let reported = 0;
  let finished = false;

  if (counted) {
    requests += 1;
    if (isAction) countAction(1);
    preloadRuntime.changed();
  }

  function progress(loaded: number, estimated = false): void {
    if (!Number.isFinite(loaded) || loaded <= reported) return;
    const added = loaded - reported;
    reported = loaded;
    owner?.bytes(added, estimated);
  }

  return {
    owned: owner !== undefined,
    progress,
    fallback(total, estimated) {
      if (!owner || reported > 0) return;
      progress(typeof total === 'function' ? total() : total, estimated);
    },
    finish() {
      if (finished) return;
      finished = true;
      if (!counted) return;
      requests -= 1;
      if (isAction) countAction(-1);
      preloadRuntime.changed();
    },
  };
}

/** Charges the transfers of a signal to an owner until the returned function is called. */
export function ownTransfer(signal: AbortSignal, owner: TransferOwner): () => void {
  owners.set(signal, owner);
  return () => {
    owners.delete(signal);
  };
}

export function beginForegroundInteraction(): InteractionHandle {
  let finished = false;

  function count(step: 1 | -1, event: string): void {
    interactions += step;
    countAction(step);
    preloadRuntime.record({ event });
    preloadRuntime.changed();
  }

  count(1, 'foreground-interaction-start');
  return {
    finish() {
      if (finished) return;
      finished = true;
      count(-1, 'foreground-interaction-end');
    },
  };
}

/** The size of a value's JSON text in UTF-8 bytes, or 0 when it has none. */
export function jsonBytes(value: unknown): number {
  try {
    const text = JSON.stringify(value) as string | undefined;
    return text === undefined ? 0 : new TextEncoder().encode(text).length;
  } catch {
    return 0;
  }
}

const WRITE_CATEGORIES = [
  [/\/impressions$/, 'exposure'],
  [/\/chat\/conversations\/[^/]+\/(read|delivery)-position$/, 'receipt'],
  [/\/greeting$/, 'greeting'],
  [/\/start$/, 'start'],
  [/\/applications$/, 'application'],
] as const;

type BusinessWriteCategory = (typeof WRITE_CATEGORIES)[number][1];

export function businessWriteCategory(path: string): BusinessWriteCategory | null {
  return WRITE_CATEGORIES.find(([ending]) => ending.test(path))?.[1] ?? null;
}
