import { createContext, use } from 'react';

/** What the cards of a screen lie on; each is also the name of a background colour. */
export type CardSurface = 'page' | 'subtle' | 'canvas';

export const CardSurfaceContext = createContext<CardSurface | undefined>(undefined);

export const useCardSurface = (): CardSurface | undefined => use(CardSurfaceContext);
