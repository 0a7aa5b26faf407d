import { dismissInstallSource, readInstallSource } from '../../platform/referralInstall';

/** An invitation that reached the phone together with the app. */
export interface InstalledSource {
  readonly code: string;
  readonly id: string;
}

export function createInstalledSource(
  read: () => unknown = readInstallSource,
  saveDismissal: (id: string) => boolean = dismissInstallSource,
) {
  const listeners = new Set<() => void>();
  let source: InstalledSource | null | undefined;

  function get(): InstalledSource | null {
    if (source === undefined) {
      source = null;
      try {
        source = parseSource(read());
      } catch {
        // An invitation is a courtesy: without it everything else works.
      }
    }
    return source;
  }

  return {
    get,
    subscribe(listener: () => void): () => void {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    dismiss(): void {
      const known = get();
      if (!known) return;
      if (!saveDismissal(known.id)) throw new Error('Cannot save installation source choice');
      source = null;
      for (const listener of listeners) listener();
    },
  };
}

export const installedSource = createInstalledSource();

function parseSource(value: unknown): InstalledSource | null {
  const { code, id } = (value ?? {}) as { code?: unknown; id?: unknown };
  if (typeof code !== 'string' || !/^[\w-]{22}$/.test(code)) return null;
  if (typeof id !== 'string' || !/^[0-9a-f]{64}$/.test(id)) return null;
  return { code, id };
}
