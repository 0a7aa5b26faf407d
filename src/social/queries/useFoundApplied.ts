import { useEffect, useEffectEvent } from 'react';

interface Write {
  readonly isError: boolean;
  readonly reset: () => void;
}

/**
 * For a write whose answer may be lost: when what is read afterwards shows that it was applied, its
 * failure is forgotten, and `then` does what follows a success.
 */
export function useFoundApplied(write: Write, isApplied: boolean, then?: () => void): void {
  const isFound = write.isError && isApplied;
  const accept = useEffectEvent(() => {
    write.reset();
    then?.();
  });
  useEffect(() => {
    if (isFound) accept();
  }, [isFound]);
}
