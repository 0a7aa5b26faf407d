import { createContext } from 'react';

/** The trailing edge of a top app bar, for the control that ends there. */
export interface TopAppBarEdge {
  /** The bar's own background. */
  surface: string;
  /** How far the control reaches into the page gutter. */
  inset: number;
}

export const TopAppBarEdgeContext = createContext<TopAppBarEdge | null>(null);
