import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { recoveryDelay } from '../../core/network/readErrors';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useCanSend } from '../../startup/auth/useAccountScope';

/**
 * Calls `recover` with growing delays for as long as `key` names something left to recover. It never
 * fires at once: after every interruption the wait of the current step begins anew.
 */
export function useReadingRecovery(
  key: string | null,
  busy: boolean,
  recover: () => Promise<unknown>,
): void {
  const focused = useIsFocused();
  const { foreground, connectivity, revision } = useNetworkState();
  const canSend = useCanSend();
  const runs = !busy && canSend && focused && foreground && connectivity !== 'offline';
  const counted = useRef({ key, calls: 0 });

  const attempt = useEffectEvent(async () => {
    try {
      await recover();
    } catch {
      // The model's snapshot shows the failure, and the next try follows.
    }
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of the network ends the wait.
  useEffect(() => {
    if (counted.current.key !== key) counted.current = { key, calls: 0 };
    if (key === null || !runs) return undefined;
    const count = counted.current;
    let running = true;
    let timer: ReturnType<typeof setTimeout>;
    function wait(): void {
      timer = setTimeout(async () => {
        count.calls += 1;
        await attempt();
        if (running) wait();
      }, recoveryDelay(count.calls));
    }
    wait();
    return () => {
      running = false;
      clearTimeout(timer);
    };
  }, [key, runs, revision]);
}
