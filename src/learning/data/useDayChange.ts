import { useEffect, useEffectEvent, useRef } from 'react';
import { useReadVisibilitySource } from '../../core/query';
import { shanghaiDate, untilNextDailyDate } from './learningDay';

/**
 * Tells a screen that the learning day has turned: `afterMs` past midnight while it can be seen,
 * else as soon as it is seen again. No timer runs for a hidden screen.
 */
export function useDayChange(afterMs: number, onChange: (day: string) => void): void {
  const source = useReadVisibilitySource();
  const known = useRef(shanghaiDate());
  const tell = useEffectEvent(onChange);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    function check(): void {
      clearTimeout(timer);
      if (!source.getSnapshot()) return;
      timer = setTimeout(check, untilNextDailyDate() + afterMs);
      const day = shanghaiDate();
      if (day === known.current) return;
      known.current = day;
      tell(day);
    }
    check();
    const stop = source.subscribe(check);
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [source, afterMs]);
}
