import { type RefObject, useLayoutEffect, useRef } from 'react';

/**
 * The value of the last drawing, for handlers that outlive the drawing that made them. Hooks that any
 * component may use take this and not `useEffectEvent`: React 19.2 never renews the effect events of a
 * component that is itself memoised.
 */
export function useLatest<Value>(value: Value): RefObject<Value> {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}
