import { useEffect, useRef } from 'react';
import { isRecoverableReadError, recoveryDelay } from '../network/readErrors';
import { useNetworkState } from '../network/useNetworkState';
import { useLatest } from '../state/useLatest';
import { useReadVisibility } from './readVisibility';

/**
 * Repeats a read that a screen loads by itself while it fails with what may pass. `retry` typically
 * starts the load again. The error has to stand until that succeeds: by it the pauses grow, at most
 * `growth` times.
 */
export function useAutomaticReadRecovery(
  error: unknown,
  retry: () => unknown,
  enabled = true,
  growth = Number.POSITIVE_INFINITY,
): void {
  const visible = useReadVisibility();
  const { connectivity, revision } = useNetworkState();
  const attempts = useRef(0);
  const last = useRef({ visible, revision });

  const latestRetry = useLatest(retry);

  useEffect(() => {
    const atOnce = revision !== last.current.revision || (visible && !last.current.visible);
    last.current = { visible, revision };
    if (error === null || error === undefined) attempts.current = 0;
    if (!enabled || !visible || connectivity === 'offline' || !isRecoverableReadError(error))
      return;

    let current = true;
    let timer: ReturnType<typeof setTimeout>;
    function schedule(delay: number): void {
      timer = setTimeout(async () => {
        attempts.current = Math.min(attempts.current + 1, growth);
        try {
          await latestRetry.current();
        } catch {
          // The screen's own error tells whether another try follows.
        }
        if (current) schedule(recoveryDelay(attempts.current, error));
      }, delay);
    }
    schedule(atOnce ? 0 : recoveryDelay(attempts.current, error));
    return () => {
      current = false;
      clearTimeout(timer);
    };
  }, [error, enabled, growth, visible, connectivity, revision]);
}
