import { useLoadingDelay } from '../../design/playback/useLoadingDelay';

/** Nearly every command is answered within a moment. */
const PATIENCE_MS = 1500;

interface Commanded {
  readonly pending: unknown;
  readonly error: unknown;
}

/** Whether to say that a command is unconfirmed: at once when it has failed, else when it takes long. */
export function useUnresolved(...models: readonly Commanded[]): boolean {
  const pending = models.filter((model) => model.pending !== null);
  const isLate = useLoadingDelay(pending.length > 0, PATIENCE_MS);
  return isLate || pending.some(({ error }) => Boolean(error));
}
