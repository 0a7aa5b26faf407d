// Saves settings that are guarded by a version. While nobody knows what became of a save, its body is
// held and nothing else may be sent: the same body keeps the same idempotency key.
import { createScopedAction } from '../../core/async/scopedAction';
import { isOutcomeUnknown } from '../../core/errors/outcome';
import { createStore } from '../../core/state/store';

interface HeldSaveState {
  /** A save or a refresh of the version runs. */
  readonly busy: boolean;
  readonly outcomeUnknown: boolean;
  /** Of the last save; it stays until the next one starts. */
  readonly error: unknown;
  readonly refreshError: unknown;
}

interface HeldSavePorts<Settings, Version> {
  readonly write: (body: Settings & { expected_version: Version }) => Promise<unknown>;
  readonly readVersion: (signal: AbortSignal) => Promise<Version>;
}

/** The draft must not be edited, nor its sheet closed. */
export const isLocked = ({ busy, outcomeUnknown }: HeldSaveState): boolean =>
  busy || outcomeUnknown;

export function createHeldSave<Settings extends object, Version>(
  firstVersion: Version,
  { write, readVersion }: HeldSavePorts<Settings, Version>,
) {
  const { getSnapshot, subscribe, update } = createStore<HeldSaveState>({
    busy: false,
    outcomeUnknown: false,
    error: null,
    refreshError: null,
  });
  const action = createScopedAction();
  let version = firstVersion;
  let held: (Settings & { expected_version: Version }) | null = null;

  return {
    getSnapshot,
    subscribe,
    dispose: action.cancel,

    /** Answers whether the settings are saved and the sheet is still there to hear it. */
    async save(settings: Settings): Promise<boolean> {
      if (action.isRunning()) return false;
      const body = held ?? { ...settings, expected_version: version };
      held = body;
      update({ busy: true, error: null });
      try {
        const saved = await action.run(async () => {
          await write(body);
        });
        held = null;
        update({ busy: false, outcomeUnknown: false });
        return saved;
      } catch (error) {
        const outcomeUnknown = isOutcomeUnknown(error);
        if (!outcomeUnknown) held = null;
        update({ busy: false, outcomeUnknown, error });
        return false;
      }
    },

    /** The next save then puts the draft over whatever is stored now. */
    async refreshVersion(): Promise<void> {
      if (isLocked(getSnapshot())) return;
      update({ busy: true });
      try {
        await action.run(async ({ signal }) => {
          version = await readVersion(signal);
        });
        update({ busy: false, refreshError: null });
      } catch (refreshError) {
        update({ busy: false, refreshError });
      }
    },
  };
}
