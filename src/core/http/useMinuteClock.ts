import { useEffect, useState } from 'react';
import { serverNow } from './serverClock';

const TICK_MS = 60_000;

/** The server's time, for texts that tell a distance from now: renewed every minute while it runs. */
export function useMinuteClock(running: boolean): number {
  const [now, setNow] = useState(serverNow);
  useEffect(() => {
    if (!running) return undefined;
    const tick = () => setNow(serverNow());
    tick();
    const timer = setInterval(tick, TICK_MS);
    return () => clearInterval(timer);
  }, [running]);
  return now;
}
