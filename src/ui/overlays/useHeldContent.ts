import { type ReactNode, useLayoutEffect, useRef } from 'react';

/**
 * What an overlay shows: the current content while it is live, afterwards the last live one, so
 * that it leaves as it was although the screen has moved on. Dropped once it is no longer held.
 */
export function useHeldContent(live: boolean, held: boolean, content: ReactNode): ReactNode {
  const last = useRef<ReactNode>(null);
  useLayoutEffect(() => {
    if (live) last.current = content;
    else if (!held) last.current = null;
  });
  return live ? content : last.current;
}
