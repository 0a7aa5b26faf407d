import { createListeners } from '../../core/state/store';
import {
  dismissInstallSource,
  fetchInstallSource,
  readInstallSource,
} from '../../platform/referralInstall';

/** An invitation that reached the phone together with the app. */
export interface InstalledSource {
  readonly code: string;
  readonly id: string;
}

export function createInstalledSource(
  read: () => unknown = readInstallSource,
  saveDismissal: (id: string) => boolean = dismissInstallSource,
  /** The phone's store answers a moment after the start. */
  arrival?: () => Promise<void>,
) {
  const listeners = createListeners();
  let source: InstalledSource | null | undefined;
  /** Also holds for an invitation that is still on its way. */
  let unwanted = false;

  function get(): InstalledSource | null {
    if (source === undefined) {
      source = null;
      try {
        source = parseSource(read());
      } catch {
        // An invitation is a courtesy: without it everything else works.
      }
      if (!source) void awaitArrival();
    }
    return source;
  }

  async function awaitArrival(): Promise<void> {
    if (!arrival) return;
    try {
      await arrival();
      source = parseSource(read());
      if (source && unwanted) dismiss();
    } catch {
      // A phone without the store has no invitation; the next start asks again.
      source = null;
    }
    if (source) listeners.notify();
  }

  function dismiss(): void {
    const known = get();
    unwanted = true;
    if (!known) return;
    if (!saveDismissal(known.id)) throw new Error('Cannot save installation source choice');
    source = null;
    listeners.notify();
  }

  return { get, subscribe: listeners.subscribe, dismiss };
}

export const installedSource = createInstalledSource(
  readInstallSource,
  dismissInstallSource,
  fetchInstallSource,
);

function parseSource(value: unknown): InstalledSource | null {
  const { code, id } = (value ?? {}) as { code?: unknown; id?: unknown };
  if (typeof code !== 'string' || !/^[\w-]{22}$/.test(code)) return null;
  if (typeof id !== 'string' || !/^[0-9a-f]{64}$/.test(id)) return null;
  return { code, id };
}
