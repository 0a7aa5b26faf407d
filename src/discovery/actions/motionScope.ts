import { createContext, use } from 'react';
import type { CardAction } from './cardMotion';

export interface MotionScope {
  /** An action holds the card. */
  readonly locked: boolean;
  readonly active: boolean;
  readonly begin: () => CardAction | undefined;
}

export const DiscoveryMotionContext = createContext<MotionScope | null>(null);

/** Null outside a card. */
export const useDiscoveryAction = () => use(DiscoveryMotionContext);
