import { useEffect, useRef, useState } from 'react';
import { isPromise } from '../../core/async/isPromise';
import { usePlaybackMotion } from '../../design/playback/playbackMotion';
import { useLoadingDelay } from '../../design/playback/useLoadingDelay';
import { FAVORITE_MOTION, type FavoriteFacts } from './favoriteStatus';

interface FavoriteWrite extends FavoriteFacts {
  onPress: () => unknown;
  disabled: boolean;
}

const AT_REST = { busy: false, error: false, uncertain: false };

const isUnknownOutcome = (failure: unknown): boolean =>
  (failure as { code?: unknown } | null | undefined)?.code === 'FAVORITE_RESULT_UNKNOWN';

/** Joins what the caller knows of its writes with the write that a press of the button started. */
export function useFavoriteWrite({ selected, onPress, disabled, ...given }: FavoriteWrite) {
  const still = usePlaybackMotion();
  const [own, setOwn] = useState(AT_REST);
  const busy = given.busy || own.busy;
  const error = given.error || own.error;
  const uncertain = given.uncertain || own.uncertain;
  const troubled = error || uncertain;
  const slow = useLoadingDelay(busy, FAVORITE_MOTION.slow);
  const blocked = disabled || busy || (typeof selected !== 'boolean' && !troubled);

  // Grows with every add that the person asked for and that came true. What arrives from elsewhere
  // is no cause for celebration.
  const [emphasis, setEmphasis] = useState(0);
  const adding = useRef(false);
  const seen = useRef(selected);
  useEffect(() => {
    const changed = seen.current !== selected;
    if (changed && adding.current && selected && !troubled && !still) {
      setEmphasis((count) => count + 1);
    }
    if (changed || troubled || still) adding.current = false;
    seen.current = selected;
  }, [selected, troubled, still]);

  // The rendered state comes too late to refuse the second press of one moment.
  const inFlight = useRef(false);
  const press = async () => {
    if (blocked || inFlight.current) return;
    inFlight.current = true;
    adding.current = selected === false;
    setOwn((before) => ({ ...before, error: false }));
    try {
      const result = onPress();
      if (isPromise(result)) {
        setOwn((before) => ({ ...before, busy: true }));
        await result;
      }
      setOwn(AT_REST);
    } catch (failure) {
      adding.current = false;
      setOwn({ busy: false, error: true, uncertain: isUnknownOutcome(failure) });
    } finally {
      inFlight.current = false;
    }
  };

  return {
    busy,
    error,
    uncertain,
    slow,
    blocked,
    emphasis,
    press: () => {
      void press();
    },
  };
}
