import { useCallback, useEffect, useState } from 'react';

export interface VerificationCooldown {
  /** Whole seconds until the next code may be asked for. */
  readonly remaining: number;
  /** Begins a wait for the current key. */
  readonly start: (seconds: number) => void;
}

/** Spaces out requests for codes; every target has its own wait, so the key names the target. */
export function useVerificationCooldown(key: string): VerificationCooldown {
  const [deadlines, setDeadlines] = useState<ReadonlyMap<string, number>>(() => new Map());
  const [now, setNow] = useState(Date.now);

  const waiting = Math.max(0, ...deadlines.values()) > now;
  useEffect(() => {
    if (!waiting) return undefined;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [waiting]);

  const start = useCallback(
    (seconds: number) => {
      if (!Number.isFinite(seconds) || seconds <= 0) return;
      const started = Date.now();
      setNow(started);
      setDeadlines((before) => new Map(before).set(key, started + seconds * 1000));
    },
    [key],
  );

  const remaining = Math.max(0, Math.ceil(((deadlines.get(key) ?? 0) - now) / 1000));
  return { remaining, start };
}
