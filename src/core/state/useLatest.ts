import { type RefObject, useLayoutEffect, useRef } from 'react';

/** The value of the last drawing, for handlers that outlive the drawing that made them. */
export function useLatest<Value>(value: Value): RefObject<Value> {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}
