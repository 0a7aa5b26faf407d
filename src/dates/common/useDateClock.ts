import { useEffect, useState } from 'react';
import { onPhoneClock, onServerClock } from '../../core/http/serverClock';
import { isInFront } from '../../platform/appPhase';
import { currentAppState, onAppStateChange } from '../../platform/appState';

const LONGEST_TIMER_MS = 2 ** 31 - 1;

/**
 * The phone's time, read anew whenever one of the instants passes and, while one is still ahead,
 * after `maxStepMs` at the latest. Instants are on the phone's clock: take the server offset off.
 */
export function useDateClock(
  instants: readonly (number | null | undefined)[],
  maxStepMs?: number,
): number {
  const [now, setNow] = useState(Date.now);
  const schedule = instants
    .filter((instant): instant is number => Number.isFinite(instant))
    .sort((a, b) => a - b)
    .join(',');

  useEffect(() => {
    const due = schedule ? schedule.split(',').map(Number) : [];
    const step = maxStepMs !== undefined && maxStepMs > 0 ? maxStepMs : LONGEST_TIMER_MS;
    let timer: ReturnType<typeof setTimeout> | undefined;

    function update(phase = currentAppState()) {
      clearTimeout(timer);
      const time = Date.now();
      setNow(time);
      const next = due.find((instant) => instant > time);
      if (next === undefined || !isInFront(phase)) return;
      timer = setTimeout(() => update(), Math.min(next - time, step, LONGEST_TIMER_MS));
    }

    update();
    const stopListening = onAppStateChange((phase) =>
      phase === 'active' ? update(phase) : clearTimeout(timer),
    );
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [schedule, maxStepMs]);

  return now;
}

/** The same by the server's clock, for instants that came from the server. */
export const useServerClock = (instants: readonly number[], maxStepMs?: number): number =>
  onServerClock(useDateClock(instants.map(onPhoneClock), maxStepMs));
