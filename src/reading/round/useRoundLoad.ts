import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { createLatest } from '../../core/async/latest';

interface Marks {
  readonly loaded: boolean;
  readonly failed: boolean;
}

export type RoundLoad = (isWanted: () => boolean) => Promise<void>;

const UNKNOWN: Marks = { loaded: false, failed: false };

/** Runs `load` at every focus and for every new `load`; an outcome counts only within that focus. */
export function useRoundLoad(load: RoundLoad | null) {
  const focused = useIsFocused();
  const [visits] = useState(createLatest);
  const [marks, setMarks] = useState(UNKNOWN);

  const reload = useCallback(
    async (meanwhile: Partial<Marks> = {}) => {
      if (!load) return;
      const { isCurrent } = visits.current();
      setMarks((before) => ({ ...before, ...meanwhile }));
      try {
        await load(isCurrent);
        if (isCurrent()) setMarks({ loaded: true, failed: false });
      } catch {
        if (isCurrent()) setMarks((before) => ({ ...before, failed: true }));
      }
    },
    [load, visits],
  );

  useEffect(() => {
    setMarks(UNKNOWN);
    if (focused) void reload();
    return visits.cancel;
  }, [focused, reload, visits]);

  return { ...marks, focused, reload };
}
