import type { ReactNode } from 'react';

interface KeyboardReachProps {
  readonly children: ReactNode;
}

/** A phone leaves the keys to the screen in front by itself. */
export const KeyboardReach = ({ children }: KeyboardReachProps): ReactNode => children;
