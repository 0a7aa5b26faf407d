import type { ComponentType } from 'react';

export interface CatalogPageProps {
  /** Closes the page. It stays the same function for as long as the page is open. */
  onBack: () => void;
}

/**
 * A page of the catalog: a whole screen with a state of its own, which begins afresh at every
 * opening. Its back arrow and the phone's back button (`useBackStep`) both leave by `onBack`.
 */
export type CatalogPage = ComponentType<CatalogPageProps>;
